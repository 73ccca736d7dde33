/*
 * Puts the vendor's version of the form screen together: the class adds nothing to its base, and
 * all differences come from the providers. Where two of them name the same token, Angular takes
 * the later one, so the vendor's entries have to stand after the shared lists. The profiles set
 * the rules of form and steps, while the replaced services handle opening, row actions and file
 * transfer. StampPayment is provided here too, because the row actions inject it; each screen thus
 * has its own, which ends with the screen.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { RowActions } from '../../receipt/forms/actions/row-actions.service';
import { SAVE_HABITS, SaveHabits } from '../../receipt/forms/actions/save-habits';
import { STEP_COMPONENT } from '../../receipt/forms/child-step/p2-generic-form-child.component';
import { DATA_TABLE } from '../../receipt/forms/form-screen/search/p2-generic-data-table.component';
import { FIELD_KINDS, FieldKinds, PLAIN_KINDS } from '../../form-engine/fields/field-kinds';
import { FORM_PROFILE, STEP_PROFILE } from '../../form-engine/form/form-profile';
import { FormFrameComponent } from '../../receipt/forms/form-screen/form-frame/form-frame.component';
import { FormOpening } from '../../receipt/forms/form-screen/form-opening.service';
import {
  FORM_SCREEN_PROVIDERS,
  P2GenericFormComponent,
} from '../../receipt/forms/form-screen/p2-generic-form.component';
import { SearchResultsComponent } from '../../receipt/forms/form-screen/search/search-results.component';
import { RECEIPT_KINDS } from '../../receipt/forms/form-screen/kinds/receipt-kinds';
import { FILE_TRANSFER } from '../../receipt/core/portal-services';
import { YELTFileUploadDownloadService } from '../../receipt/core/vendor-servers/yelt-file-upload-download.service';
import { StampPayment } from '../payment/stamp-payment.service';
import { DocumentTextComponent } from './fields/document-text.component';
import { PictureFieldComponent } from './fields/picture-field.component';
import { VENDOR_FORM_PROVIDERS } from './vendor-form-providers';
import { VendorFormOpening } from './vendor-form-opening.service';
import { VENDOR_FORM, VENDOR_STEP } from './vendor-profiles';
import { VendorRowActions } from './vendor-row-actions.service';
import { YeltGenericDataTableComponent } from './yelt-generic-data-table.component';
import { YeltGenericFormChildComponent } from './yelt-generic-form-child.component';

/** From their review the vendor goes back to ask for more. */
const REQUISITIONS = ['pvx.stamp.requisition.parent.screen', 'yelt.stamp.requisition.screen'];

/**
 * Passed as a plain value through SAVE_HABITS, so these functions get all they know from their
 * arguments.
 */
const HABITS: SaveHabits = {
  reply: 'save',
  // True for any form, so a vendor sees his entries before they are sent.
  isReviewed: () => true,
  leadsOn: false,
  // The id has to match exactly: yelt.stamp.requisition.screen gives "Add More Denomination",
  // while a form called a.form gives "Cancel".
  closeText: ({ id }) => (REQUISITIONS.includes(id) ? 'Add More Denomination' : 'Cancel'),
};

/**
 * Later entries win, so text and image have to come after the two spreads to replace any kinds of
 * the same name there. A text takes half a row, a picture a full one.
 */
const VENDOR_KINDS: FieldKinds = {
  ...PLAIN_KINDS,
  ...RECEIPT_KINDS,
  text: { component: DocumentTextComponent, row: 'half' },
  image: { component: PictureFieldComponent, row: 'full' },
};

/** A screen that the vendor servers describe. */
@Component({
  selector: 'app-generic-form',
  imports: [FormFrameComponent, SearchResultsComponent],
  templateUrl: '../../receipt/forms/form-screen/p2-generic-form.component.html',
  styleUrl: '../../receipt/forms/form-screen/p2-generic-form.component.scss',
  providers: [
    FORM_SCREEN_PROVIDERS,
    VENDOR_FORM_PROVIDERS,
    { provide: FORM_PROFILE, useValue: VENDOR_FORM },
    { provide: STEP_PROFILE, useValue: VENDOR_STEP },
    { provide: STEP_COMPONENT, useValue: YeltGenericFormChildComponent },
    { provide: DATA_TABLE, useValue: YeltGenericDataTableComponent },
    { provide: SAVE_HABITS, useValue: HABITS },
    { provide: FILE_TRANSFER, useExisting: YELTFileUploadDownloadService },
    { provide: FormOpening, useClass: VendorFormOpening },
    { provide: RowActions, useClass: VendorRowActions },
    { provide: FIELD_KINDS, useValue: VENDOR_KINDS },
    StampPayment,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class YeltGenericFormComponent extends P2GenericFormComponent {}
