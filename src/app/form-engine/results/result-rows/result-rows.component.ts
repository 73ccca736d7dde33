/*
 * Stands as the body of a table. The selector matches a tbody with the attribute, so no foreign
 * element comes between the table and its body, and the host carries the rowgroup role itself.
 */
import { ChangeDetectionStrategy, Component, TemplateRef, input, output } from '@angular/core';
import { mdiOpenInNew } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { ResultRow, TableBlock } from '../block';
import { CellActionsComponent } from '../cell-actions/cell-actions.component';
import { RowPress } from '../cells';

/** Some rows of a table. */
@Component({
  selector: 'tbody[app-result-rows]',
  imports: [CellActionsComponent, IconComponent],
  templateUrl: './result-rows.component.html',
  styleUrls: ['../table.scss', './result-rows.component.scss'],
  host: { role: 'rowgroup' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ResultRowsComponent {
  readonly block = input.required<TableBlock>();
  /**
   * Given apart from the block, so that a caller can pass some of the rows while the block still
   * describes the whole table.
   */
  readonly rows = input.required<readonly ResultRow[]>();
  readonly icon = input<TemplateRef<{ $implicit: string }>>();
  readonly busy = input<unknown>();

  readonly pressed = output<RowPress>();
  /**
   * Carries a bare number, as no action goes with it.
   */
  readonly asked = output<number>();

  protected readonly moreIcon = mdiOpenInNew;
}
