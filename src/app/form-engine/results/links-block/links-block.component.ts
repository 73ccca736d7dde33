/*
 * Shows groups of links as cards under a search field. Each input event writes the field's text
 * into a signal, and the groups on screen are computed from that text and the given block. A click
 * passes the link to the injected opener, so how a link is followed stays outside the component.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, TemplateRef, computed, inject, input, signal } from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { mdiMagnify } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { FieldModule } from '../../../core/inputs/field.module';
import { LinkGroup, LinksBlock } from '../block';
import { LinkOpener } from './link-opener';
import { foundGroups } from './found-groups';

/** Groups of links that lead to other screens, with a search over them. */
@Component({
  selector: 'app-links-block',
  imports: [FieldModule, IconComponent, MatButtonModule, NgTemplateOutlet],
  template: `
    <mat-form-field>
      <mat-label>Search</mat-label>
      <input matInput type="search" #field (input)="sought.set(field.value)" />
      <app-icon matSuffix [path]="searchIcon" />
    </mat-form-field>
    @for (group of groups(); track group) {
      <section class="card">
        <h2>
          @if (group.asset && picture(); as template) {
            <ng-container *ngTemplateOutlet="template; context: { $implicit: group.asset }" />
          }
          {{ group.label }}
        </h2>
        @for (link of group.links; track $index) {
          <button matButton type="button" (click)="opener.open(link)">{{ link.label }}</button>
        }
      </section>
    }
  `,
  styles: `
    mat-form-field {
      margin-bottom: 16px;
    }

    mat-form-field app-icon {
      margin-inline: 8px;
    }

    section {
      margin-bottom: 12px;
      padding: 16px;
    }

    h2 {
      display: flex;
      gap: 12px;
      align-items: center;
      margin: 0 0 8px;
    }

    section button {
      max-width: 100%;
      overflow-wrap: anywhere;
      text-align: start;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LinksBlockComponent {
  readonly block = input.required<LinksBlock>();
  /**
   * Without it a group shows its label alone. With it, the template is drawn before the label and
   * gets the group's asset as its implicit value, but not where the asset is empty.
   */
  readonly picture = input<TemplateRef<{ $implicit: string }>>();

  protected readonly opener = inject(LinkOpener);
  protected readonly searchIcon = mdiMagnify;
  /**
   * Starts empty, which keeps all groups on screen until something is typed.
   */
  protected readonly sought = signal('');
  /**
   * If "pay" fits a link in both Tax and Bills, Bills alone is shown, as the later one. If "bills"
   * fits nothing but that group's own label, all groups stay.
   */
  protected readonly groups = computed<readonly LinkGroup[]>(() => foundGroups(this.block().groups, this.sought()));
}
