/*
 * Draws each given row as a card with its labels and values, and its actions beneath. It keeps no
 * state: a press in the actions goes out together with the index of the row it came from.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { ListBlock } from '../block';
import { CellActionsComponent } from '../cell-actions/cell-actions.component';
import { RowPress } from '../cells';

/** Some rows of a list: a card each, with lines of name and value. */
@Component({
  selector: 'app-result-records',
  imports: [CellActionsComponent],
  template: `
    @for (row of rows(); track row.index) {
      <div class="card">
        <dl>
          @for (entry of row.entries; track $index) {
            <div>
              <dt>{{ entry.label }}</dt>
              <dd>{{ entry.val }}</dd>
            </div>
          }
        </dl>
        <app-cell-actions
          [actions]="row.actions"
          [busy]="busy()"
          (pressed)="pressed.emit({ action: $event, index: row.index })"
        />
      </div>
    }
  `,
  styleUrl: './result-records.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ResultRecordsComponent {
  /**
   * The index comes from the row, not from its place here, so a part of a list that starts at 12
   * reports 12 for its first card. It must be unique, since the cards are tracked by it.
   */
  readonly rows = input.required<ListBlock['rows']>();
  readonly busy = input<unknown>();

  readonly pressed = output<RowPress>();
}
