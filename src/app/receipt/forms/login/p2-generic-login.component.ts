/*
 * Shows the sign-in form that the address names. The providers put `LoginOpening` and `SignInFlow`
 * in the place of the general `FormHolder` and `FormFlow`, so the shared form frame opens and
 * submits in the way of a sign-in. The component itself just tells the holder when to open; the
 * form that arrives in the holder's signal also yields the picture.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { P2AuthService } from '../../core/session/p2-auth.service';
import { SessionWriter } from '../../core/session/session-writer.service';
import { P2ImgComponent } from '../../core/widgets/asset-image/p2-img.component';
import { P2LoginFormLoadingComponent } from '../../core/widgets/p2-login-form-loading.component';
import { FormFlow } from '../actions/form-flow';
import { FIELD_KINDS } from '../../../form-engine/fields/field-kinds';
import { FORM_PROFILE, LOGIN } from '../../../form-engine/form/form-profile';
import { FormFrameComponent } from '../form-screen/form-frame/form-frame.component';
import { FormHolder } from '../form-screen/form-holder';
import { DESCRIBED_SCREEN } from '../form-screen/screen-providers';
import { LOGIN_KINDS } from './login-kinds';
import { LoginOpening } from './login-opening.service';
import { SignInFlow } from './sign-in-flow.service';

/** What every sign-in screen of the portals provides for itself. */
export const LOGIN_PROVIDERS = [
  DESCRIBED_SCREEN,
  { provide: FORM_PROFILE, useValue: LOGIN },
  { provide: FIELD_KINDS, useValue: LOGIN_KINDS },
  { provide: FormHolder, useClass: LoginOpening },
  { provide: FormFlow, useClass: SignInFlow },
  SessionWriter,
];

/** Where the department's users sign in. The servers describe the form. */
@Component({
  selector: 'app-p2-generic-login',
  imports: [FormFrameComponent, P2ImgComponent, P2LoginFormLoadingComponent],
  templateUrl: './p2-generic-login.component.html',
  styleUrl: './p2-generic-login.component.scss',
  providers: LOGIN_PROVIDERS,
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2GenericLoginComponent {
  /**
   * Asked for by its general name, it is the `LoginOpening` of this very screen, which lives and
   * ends with the component.
   */
  private readonly holder = inject(FormHolder);
  /** At most one. A list, since another form may have another. */
  protected readonly pictures = computed(() => [this.holder.form()?.scope.form.menuIcon].filter(Boolean) as string[]);

  /**
   * The query parameters are handed over as soon as they are subscribed to, so the first form is
   * asked for right here, after `endUnfinished`. `takeUntilDestroyed` without an argument needs an
   * injection context, which the constructor is.
   */
  constructor() {
    inject(P2AuthService).endUnfinished();
    // Another form in the address keeps what both ask for.
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe(() => this.holder.open());
  }
}
