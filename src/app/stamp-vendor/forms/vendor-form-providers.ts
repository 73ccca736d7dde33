import { Provider } from '@angular/core';
import { P2GenericFormService } from '../../receipt/forms/form-screen/p2-generic-form.service';
import { REQUEST_CONTROLLER } from '../../receipt/core/portal-services';
import { YELTReqResControllerService } from '../../receipt/core/vendor-servers/yelt-reqres.controller.service';
import { YeltGenericFormService } from './yelt-generic-form.service';

/**
 * Binds a described screen to the vendor servers. Stands after the providers of the kind of screen. Captchas, pictures and
 * codes stay with the receipt portal's servers.
 */
export const VENDOR_FORM_PROVIDERS: Provider[] = [
  YeltGenericFormService,
  { provide: P2GenericFormService, useExisting: YeltGenericFormService },
  { provide: REQUEST_CONTROLLER, useExisting: YELTReqResControllerService },
];
