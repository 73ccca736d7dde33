import { ChangeDetectionStrategy, Component } from '@angular/core';
import { MatSlideToggle } from '@angular/material/slide-toggle';
import { FORM_PROFILE } from '../../../form-engine/form/form-profile';
import { FormFrameComponent } from '../../../receipt/forms/form-screen/form-frame/form-frame.component';
import {
  P2GenericFormSaveComponent,
  RECORD_SCREEN_PROVIDERS,
} from '../../../receipt/forms/record/p2-generic-form-save.component';
import { VENDOR_FORM_PROVIDERS } from '../vendor-form-providers';
import { VENDOR_RECORD } from '../vendor-profiles';

/** One record of the vendor servers, new or stored. */
@Component({
  selector: 'app-generic-master-save',
  imports: [FormFrameComponent, MatSlideToggle],
  templateUrl: '../../../receipt/forms/record/p2-generic-form-save.component.html',
  styleUrl: '../../../receipt/forms/record/p2-generic-form-save.component.scss',
  providers: [RECORD_SCREEN_PROVIDERS, VENDOR_FORM_PROVIDERS, { provide: FORM_PROFILE, useValue: VENDOR_RECORD }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class YeltGenericFormSaveComponent extends P2GenericFormSaveComponent {}
