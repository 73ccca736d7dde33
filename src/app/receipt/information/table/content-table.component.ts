/*
 * Fetches the rows for `request` and lays them out by `columns`, which decide both the headings
 * and the order of the cells. Members of a row that no column names aren't shown.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { text } from '../../../core/request/answer';
import { ContentRequest, contentOf } from '../content';
import { TableColumn } from '../pages';

/**
 * The running number stands outside `columns`, so four columns make five cells in a line. Within
 * the inner loop `$index` counts cells, not rows, and so finds the heading that belongs to the
 * cell.
 */
@Component({
  selector: 'app-content-table',
  template: `
    <div class="card frame" tabindex="0" role="region" [attr.aria-label]="title()">
      <table>
        <thead>
          <tr>
            <th scope="col">Sl No.</th>
            @for (column of columns(); track column) {
              <th scope="col">{{ column.heading }}</th>
            }
          </tr>
        </thead>
        <tbody>
          @for (cells of rows(); track $index) {
            <tr>
              <td data-name="Sl No.">{{ $index + 1 }}.</td>
              @for (cell of cells; track $index) {
                <td [attr.data-name]="columns()[$index]?.heading">{{ cell }}</td>
              }
            </tr>
          }
        </tbody>
      </table>
    </div>
  `,
  styleUrls: ['../../../form-engine/results/table.scss', './content-table.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ContentTableComponent {
  readonly request = input.required<ContentRequest>();
  readonly columns = input.required<readonly TableColumn[]>();
  readonly title = input.required<string>();

  private readonly content = contentOf(this.request);
  /**
   * Each row becomes a list of texts parallel to `columns`; the template's lookup of headings by
   * position depends on that.
   */
  protected readonly rows = computed(() =>
    this.content().map((row) => this.columns().map(({ field }) => text(row[field]))),
  );
}
