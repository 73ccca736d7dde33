import { ChangeDetectionStrategy, Component, inject, input, linkedSignal, output } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { MatDialogModule } from '@angular/material/dialog';
import { MatRadioModule } from '@angular/material/radio';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { DialogsService } from '../../../core/dialogs/dialogs.service';

export interface ChoiceColumn<Row> {
  /** A translation key. */
  title: string;
  field: keyof Row & string;
}

/**
 * The content of a dialog in which one row of a table is chosen. Fields that decide on the rows go above the table, as
 * the element's content.
 */
@Component({
  selector: 'app-row-choice',
  imports: [MatButton, MatDialogModule, MatRadioModule, TranslatePipe],
  templateUrl: './row-choice.component.html',
  styleUrl: './row-choice.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RowChoiceComponent<Row extends object> {
  private readonly dialogs = inject(DialogsService);
  private readonly translate = inject(TranslateService);

  readonly columns = input.required<readonly ChoiceColumn<Row>[]>();
  readonly rows = input.required<readonly Row[]>();
  readonly closeName = input<'CANCEL_BTN' | 'CLOSE_BTN'>('CANCEL_BTN');
  /** The toast that asks for a choice; without one, SUBMIT closes the dialog with nothing. */
  readonly required = input<string>();
  /** Stands in place of an empty table. */
  readonly noRows = input<string>();

  readonly submitted = output<Row | undefined>();

  /** Another list is another question: an earlier answer doesn't count for it. */
  protected readonly chosen = linkedSignal<readonly Row[], Row | undefined>({
    source: this.rows,
    computation: () => undefined,
  });

  protected submit(): void {
    const required = this.required();
    if (!this.chosen() && required) this.dialogs.showToast(this.translate.instant(required) as string);
    else this.submitted.emit(this.chosen());
  }
}
