/*
 * Opens vendor forms like the base class, but removing the first child record asks the user and
 * then starts the form over. The same form is fetched again, takes over values from the old scope,
 * and runs its onload action once more.
 */
import { Injectable, inject } from '@angular/core';
import { FormOpening } from '../../receipt/forms/form-screen/form-opening.service';
import { isFree } from '../../receipt/forms/form-screen/handed-values';
import { inherited } from '../../receipt/forms/form-screen/kept-values';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { p2Session } from '../../receipt/core/state/storage-keys';

@Injectable()
export class VendorFormOpening extends FormOpening {
  private readonly dialogs = inject(P2DialogsService);

  constructor() {
    super();
    this.services.children.removesFirst = () => void this.startOver();
  }

  /** The vendor portal has no trail. */
  protected override markCrumb(): void {
    p2Session.remove('Type');
  }

  /** What follows from the first record is not known any more: all of them go, and the form's own values stay. */
  private async startOver(): Promise<void> {
    // Taken before the dialog, since the open form could change during the wait.
    const before = this.form();
    const isSure = await this.dialogs.infoConfirm(
      'Warning',
      'Are you sure to delete this denomination . ',
      'Deleting this will reset the requisition details.',
      'Ok',
      'Cancel',
      { type: 'F' },
    );
    if (!isSure || !before) return;
    this.fetch(before.id, (form) => {
      const { handed } = before.scope;
      const open = this.bring(before.id, form, { handed, valuesOf: (scope) => inherited(scope, before.scope) });
      // Has to follow bring, whose new scope decides what is kept: a corrected email stays
      // although the service answers with the old one.
      this.runOnload(open, { keeps: (id) => isFree(id, open.scope) });
    });
  }
}
