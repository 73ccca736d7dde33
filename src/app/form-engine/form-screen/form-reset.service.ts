/*
 * Empties a form once the user has agreed, then brings what depends on its values into line. The
 * values are emptied before the validation and the list calls at the end, so that both start from
 * the emptied form.
 */
import { Injectable, inject } from '@angular/core';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { CHECKED } from '../form/field';
import { MOBILE, OpenForm } from './open-form';
import { P2GenericFormService } from './p2-generic-form.service';
import { FormSearch } from './search/form-search.service';

const QUESTION = 'All currently entered data will be erased.<br><br>Are you sure you want to reset the form details?';

@Injectable()
export class FormReset {
  private readonly dialogs = inject(P2DialogsService);
  private readonly services = inject(P2GenericFormService);
  private readonly search = inject(FormSearch);

  async ask({ scope, rules }: OpenForm): Promise<void> {
    // With nothing entered there is no question. A false or a 0 counts as an entry here, so a form
    // that holds one does ask.
    if (Object.values(scope.record.toModel()).every((value) => value === '' || value === null)) return;
    if (!(await this.dialogs.confirm('Alert', QUESTION, 'Ok', 'Cancel'))) return;

    // Switches and lists of several choices stay as they are.
    const emptied = scope.shownFields().filter(({ field }) => CHECKED.has(field.type) && field.id !== MOBILE);
    scope.apply(emptied.map(({ field: { id } }) => ({ id, value: '', description: '' })));
    for (const { field } of emptied) scope.record.control(field.id).markAsUntouched();
    this.services.proofs.renew('reset');
    this.search.forget();
    rules.checkValidation();
    rules.callLovAuto({ keepsValues: true });
  }
}
