/*
 * Puts a list of rows before the user in a dialog and resolves to the row picked there, or to
 * undefined. One way in loads the list through the session first and then joins the other, which
 * takes rows that are at hand.
 */
import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Observable, firstValueFrom, map } from 'rxjs';
import { DialogOpener } from '../../../core/dialogs/dialog-opener.service';
import { ApplicationMessages } from '../application-messages.service';
import { ApplicationSession } from '../application-session';
import { ChoiceDialog } from './choice-dialogs';
import { RowChoiceData, RowChoiceDialogComponent } from './row-choice-dialog.component';

/** Lets the user choose one row of a list, such as the authority that an application goes to. */
@Injectable()
export class RowChooser {
  private readonly session = inject(ApplicationSession);
  private readonly messages = inject(ApplicationMessages);
  private readonly opener = inject(DialogOpener);
  private readonly translate = inject(TranslateService);

  /** Asks for the list first. Its failure is told; nothing is chosen then. */
  async chooseFrom<Row extends object>(
    dialog: ChoiceDialog<Row>,
    source: Observable<readonly Row[]>,
  ): Promise<Row | undefined> {
    const rows = await this.session.askOrTell(source, 'LOAD_LOADER');
    // An empty list is truthy and still goes on to the dialog; a falsy answer ends here, without
    // one.
    return rows && this.choose(dialog, rows);
  }

  choose<Row extends object>(dialog: ChoiceDialog<Row>, rows: readonly Row[]): Promise<Row | undefined> {
    // Without a text for this case, the dialog opens even over an empty list.
    if (!rows.length && dialog.none) {
      this.messages.toast(dialog.none);
      return Promise.resolve(undefined);
    }
    const opened = this.opener.open<RowChoiceDialogComponent<Row>, Row>(
      RowChoiceDialogComponent,
      { dialog, rows } satisfies RowChoiceData<Row>,
      { locked: dialog.locked },
      { ariaLabel: this.translate.instant(dialog.columns[0]!.title) as string },
    );
    // A falsy result becomes undefined, so callers have one value to test for. The promise settles
    // at the first emission.
    return firstValueFrom(opened.afterClosed().pipe(map((row) => row || undefined)));
  }
}
