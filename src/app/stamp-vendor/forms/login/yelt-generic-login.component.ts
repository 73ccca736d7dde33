import { ChangeDetectionStrategy, Component } from '@angular/core';
import { FormFrameComponent } from '../../../receipt/forms/form-screen/form-frame/form-frame.component';
import { LOGIN_PROVIDERS, P2GenericLoginComponent } from '../../../receipt/forms/login/p2-generic-login.component';
import { APPLICATION_STATE } from '../../../receipt/core/portal-services';
import { P2ImgComponent } from '../../../receipt/core/widgets/asset-image/p2-img.component';
import { P2LoginFormLoadingComponent } from '../../../receipt/core/widgets/p2-login-form-loading.component';
import { YeltConfigService } from '../../../receipt/core/vendor-servers/yelt-config.service';
import { VENDOR_FORM_PROVIDERS } from '../vendor-form-providers';

/** Signs in to what the vendor servers describe. Whoever comes this way is no user of the vendor's dashboard. */
@Component({
  selector: 'app-p2-generic-login',
  imports: [FormFrameComponent, P2ImgComponent, P2LoginFormLoadingComponent],
  templateUrl: '../../../receipt/forms/login/p2-generic-login.component.html',
  styleUrl: '../../../receipt/forms/login/p2-generic-login.component.scss',
  providers: [LOGIN_PROVIDERS, VENDOR_FORM_PROVIDERS, { provide: APPLICATION_STATE, useExisting: YeltConfigService }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class YeltGenericLoginComponent extends P2GenericLoginComponent {}
