import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  afterRenderEffect,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { Router, RouterLink } from '@angular/router';
import { mdiAccountOutline, mdiCreditCardOutline, mdiLockOutline } from '@mdi/js';
import { ENVIRONMENT } from '../../core/environment/environment';
import { IconComponent } from '../../core/icon/icon.component';
import { controlState } from '../../core/inputs/control-state';
import { FieldModule } from '../../core/inputs/field.module';
import { NumberOnlyDirective } from '../../core/inputs/number-only.directive';
import { PasswordVisibilityComponent } from '../../core/inputs/password-visibility/password-visibility.component';
import { P2Role } from '../core/state/session-user';
import { P2AuthService } from '../core/session/p2-auth.service';
import { SessionWriter } from '../core/session/session-writer.service';
import { p2Session } from '../core/state/storage-keys';
import { P2CaptchaBoxComponent } from '../core/widgets/captcha-box/p2-captcha-box.component';
import { ModuleTileComponent } from '../core/widgets/module-tile/module-tile.component';
import { Elevation } from './elevation.service';
import { NumberCheck } from './number-check.service';
import { SecurityAdviceComponent } from './security-advice.component';
import { SignIn } from './sign-in.service';

const exactly = (length: number) => ({
  nonNullable: true as const,
  validators: [Validators.required, Validators.minLength(length), Validators.maxLength(length)],
});

/** Where the public signs in, on the web with a password, in the phone app with a QPIN. */
@Component({
  selector: 'app-login',
  imports: [
    FieldModule,
    IconComponent,
    MatButton,
    ModuleTileComponent,
    NumberOnlyDirective,
    P2CaptchaBoxComponent,
    PasswordVisibilityComponent,
    ReactiveFormsModule,
    RouterLink,
    SecurityAdviceComponent,
  ],
  templateUrl: './p2-login.component.html',
  styleUrl: './p2-login.component.scss',
  providers: [Elevation, NumberCheck, SessionWriter, SignIn],
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2LoginComponent {
  protected readonly signIn = inject(SignIn);
  protected readonly numbers = inject(NumberCheck);

  protected readonly mobileLogin = inject(ENVIRONMENT).isMobileApp;
  protected readonly loginFormGroup = new FormGroup({
    mobileNo: new FormControl('', exactly(10)),
    password: new FormControl('', { nonNullable: true, validators: Validators.required }),
    qPin: new FormControl('', exactly(4)),
  });
  protected readonly controls = this.loginFormGroup.controls;
  private readonly secret = this.mobileLogin ? this.controls.qPin : this.controls.password;

  protected readonly hide = signal(true);
  private readonly captcha = viewChild(P2CaptchaBoxComponent);
  protected readonly canSubmit = controlState(
    () => this.loginFormGroup,
    () => Boolean(this.captcha()?.isAnswered()) && this.controls.mobileNo.valid && this.secret.valid,
  );

  private readonly heading = viewChild.required<ElementRef<HTMLElement>>('heading');
  protected readonly icons = { mdiAccountOutline, mdiCreditCardOutline, mdiLockOutline };

  constructor() {
    inject(P2AuthService).endUnfinished();
    if (p2Session.get('loginInFlag') === 'true')
      void inject(Router).navigateByUrl('/p2-dashboard', { replaceUrl: true });
    this.numbers.editWanted.pipe(takeUntilDestroyed()).subscribe(() => this.resetClicked());
    // What had the focus goes when the roles come.
    afterRenderEffect(() => {
      if (this.signIn.roles()) this.heading().nativeElement.focus();
    });
  }

  protected validateMobNo(): void {
    this.numbers.check(this.controls.mobileNo.value);
  }

  protected loginSubmit(): void {
    if (!this.canSubmit()) return;
    void this.signIn.steps.run(async () => {
      if (!(await this.numbers.mayGoOn()) || !this.canSubmit()) return;
      const isTaken = await this.signIn.submit(this.controls.mobileNo.value, this.secret.value);
      if (isTaken) return;
      this.captcha()?.loadNewCaptcha();
      this.numbers.refused();
    });
  }

  protected gotoLogin(role: P2Role): void {
    void this.signIn.steps.run(() => this.signIn.enter(role));
  }

  private resetClicked(): void {
    this.loginFormGroup.reset();
    this.captcha()?.loadNewCaptcha();
  }
}
