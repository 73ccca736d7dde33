/*
 * Fetches the rows for `request` and shows each as a panel, with the question as its header and
 * the answer, which may hold markup, inside. While a new request is under way the list is empty,
 * as `contentOf` starts each one with no rows.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { MatExpansionModule } from '@angular/material/expansion';
import { ServerTextComponent } from '../../../core/markup/server-text.component';
import { textsOf } from '../../../core/request/answer';
import { ContentRequest, contentOf } from '../content';

/** Questions that open one at a time. */
@Component({
  selector: 'app-questions',
  imports: [MatExpansionModule, ServerTextComponent],
  template: `
    <mat-accordion displayMode="flat">
      @for (entry of entries(); track $index) {
        <mat-expansion-panel>
          <mat-expansion-panel-header>{{ entry.entry_sub_category }}</mat-expansion-panel-header>
          <app-server-text [text]="entry.entry_value" />
        </mat-expansion-panel>
      }
    </mat-accordion>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class QuestionsComponent {
  readonly request = input.required<ContentRequest>();

  private readonly rows = contentOf(this.request);
  /**
   * Rows without a question are dropped, since their panel would have a blank header: of three
   * rows with one such, two panels remain.
   */
  protected readonly entries = computed(() =>
    this.rows()
      .map((row) => textsOf(row, 'entry_sub_category', 'entry_value'))
      .filter(({ entry_sub_category }) => entry_sub_category),
  );
}
