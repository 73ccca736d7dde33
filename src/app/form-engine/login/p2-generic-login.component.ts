/*
 * Runs a sign-in form on the generic form machinery, with some providers replaced. In Angular the
 * last provider of a token wins, so the entries after FORM_SCREEN_PROVIDERS take precedence over
 * any it holds for the same token. The useExisting entries make FormHolder and LoginOpening one
 * instance, and FormActions and SignInFlow another, so state set through one token is seen through
 * the other. The component keeps no form state: it only tells the holder when to open.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MatButton } from '@angular/material/button';
import { ActivatedRoute } from '@angular/router';
import { SessionWriter } from '../../receipt/core/state/session-writer.service';
import { P2ImgComponent } from '../../receipt/core/widgets/asset-image/p2-img.component';
import { P2LoginFormLoadingComponent } from '../../receipt/core/widgets/p2-login-form-loading.component';
import { CodeRequest } from '../actions/code-request.service';
import { FormActions } from '../actions/form-actions.service';
import { FieldGridComponent } from '../fields/field-grid/field-grid.component';
import { FIELD_KINDS } from '../fields/field-kinds';
import { FORM_PROFILE, LOGIN } from '../form/form-profile';
import { ButtonBarComponent } from '../form-screen/button-bar/button-bar.component';
import { FormHolder } from '../form-screen/form-holder';
import { FORM_SCREEN_PROVIDERS } from '../form-screen/p2-generic-form.component';
import { ScreenOperations } from '../form-screen/screen-operations.service';
import { LOGIN_KINDS } from './login-kinds';
import { LoginOpening } from './login-opening.service';
import { SignInFlow } from './sign-in-flow.service';

/** What every sign-in screen of the portals provides for itself. */
export const LOGIN_PROVIDERS = [
  FORM_SCREEN_PROVIDERS,
  { provide: FORM_PROFILE, useValue: LOGIN },
  { provide: FIELD_KINDS, useValue: LOGIN_KINDS },
  LoginOpening,
  { provide: FormHolder, useExisting: LoginOpening },
  SessionWriter,
  SignInFlow,
  { provide: FormActions, useExisting: SignInFlow },
];

/** Where the department's users sign in. The servers describe the form. */
@Component({
  selector: 'app-p2-generic-login',
  imports: [ButtonBarComponent, FieldGridComponent, MatButton, P2ImgComponent, P2LoginFormLoadingComponent],
  templateUrl: './p2-generic-login.component.html',
  styleUrl: './p2-generic-login.component.scss',
  providers: LOGIN_PROVIDERS,
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2GenericLoginComponent {
  /**
   * Resolves to LoginOpening here. Fields are set before the constructor body runs, which needs
   * the holder at once.
   */
  protected readonly holder = inject(FormHolder);
  protected readonly operations = inject(ScreenOperations);
  protected readonly codes = inject(CodeRequest);

  /**
   * The route replays its current parameters to a new subscriber, so the first open() comes during
   * construction. Without an argument, takeUntilDestroyed() needs an injection context such as
   * this one.
   */
  constructor() {
    // Another form in the address keeps what both ask for.
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe(() => this.holder.open());
  }
}
