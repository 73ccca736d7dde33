/*
 * Shows the reports that the server sends as a page of charts, each in an open panel. The
 * constructor asks for the data once; chartsFrom turns the reply into the charts signal, from
 * which the template draws one app-chart per entry. When a chart emits opened, navigate passes its
 * link to the EntryOpener.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MatExpansionModule } from '@angular/material/expansion';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { EntryOpener } from '../core/navigation/entry-opener.service';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { ChartComponent } from './chart/chart.component';
import { ReportChart, chartsFrom } from './report-chart';

/** The portal's figures as charts. The servers say which. */
@Component({
  selector: 'app-p2-graph-dashboard',
  imports: [ChartComponent, MatExpansionModule],
  template: `
    <h1>Graphical Report Dashboard</h1>
    <div class="card">
      @for (chart of charts(); track chart) {
        <mat-accordion displayMode="flat">
          <mat-expansion-panel expanded>
            <mat-expansion-panel-header>{{ chart.header }}</mat-expansion-panel-header>
            <app-chart [chart]="chart" (opened)="navigate(chart)" />
          </mat-expansion-panel>
        </mat-accordion>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      max-width: 1280px;
      margin-inline: auto;
      padding: 16px;
    }

    h1 {
      margin-block: 8px 16px;
    }

    .card {
      display: flex;
      flex-wrap: wrap;
      align-items: start;
      justify-content: space-around;
      gap: 16px 0;
      min-height: 200px;
      padding: 16px;
    }

    mat-accordion {
      flex: 0 0 45%;
      min-width: 0;
    }

    @media (max-width: 599.98px) {
      .card {
        padding: 0;
        background: none;
        box-shadow: none;
      }

      mat-accordion {
        flex-basis: 100%;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2GraphDashboardComponent {
  private readonly entries = inject(EntryOpener);

  /**
   * Empty until the reply comes, and still so after a failure: the page then shows its heading and
   * an empty card. The template tracks the charts by identity, so new objects get new panels even
   * if their figures are the same.
   */
  protected readonly charts = signal<readonly ReportChart[]>([]);

  constructor() {
    // Injected here, as the error callback runs too late for inject. Leaving the page ends the
    // subscription, so a late failure shows no toast.
    const dialogs = inject(P2DialogsService);
    inject(P2ReqResControllerService)
      .getGraphicalReportData()
      .pipe(takeUntilDestroyed())
      .subscribe({
        // A reply without resp or data hands undefined to chartsFrom.
        next: (reply) => this.charts.set(chartsFrom(reply?.resp?.data)),
        error: (text: string) => dialogs.showToast(text),
      });
  }

  protected navigate({ reportLink, header }: ReportChart): void {
    // A chart without a link stays where it is when opened.
    if (reportLink) this.entries.openEntry({ route: reportLink }, header);
  }
}
