/*
 * Lets a vendor or an individual enter a mobile number, choose between a one-time code and a
 * password, and sign in or go on to registration. The number goes to VendorNumber, whose answer,
 * held in known, drives the later steps: they take the number from there, not from the field.
 * Signing in runs through VendorSignIn, and once the session has set isLoggedIn, an effect opens
 * the dashboard.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  linkedSignal,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { MatButtonToggleModule } from '@angular/material/button-toggle';
import { Router, RouterLink } from '@angular/router';
import { mdiAccountOutline, mdiLockOutline } from '@mdi/js';
import { ENVIRONMENT } from '../../core/environment/environment';
import { IconComponent } from '../../core/icon/icon.component';
import { controlState } from '../../core/inputs/control-state';
import { FieldModule } from '../../core/inputs/field.module';
import { NumberOnlyDirective } from '../../core/inputs/number-only.directive';
import { PasswordVisibilityComponent } from '../../core/inputs/password-visibility/password-visibility.component';
import { OutsideAddress } from '../../receipt/core/navigation/outside-address.service';
import { VENDOR_SESSION } from './vendor-session.service';
import { YeltConfigService } from '../../receipt/core/vendor-servers/yelt-config.service';
import { VendorKind } from './number-offers';
import { VendorCode } from './vendor-code.service';
import { VendorNumber } from './vendor-number.service';
import { VendorSignIn } from './vendor-sign-in.service';
import { YeltOtpComponent } from './yelt-otp.component';

type AuthMethod = 'OTP' | 'PASSWORD';

/** Where stamp vendors and individuals sign in. Everything offered follows from what the servers say of the number. */
@Component({
  selector: 'app-yelt-login',
  imports: [
    FieldModule,
    IconComponent,
    MatButton,
    MatButtonToggleModule,
    NumberOnlyDirective,
    PasswordVisibilityComponent,
    ReactiveFormsModule,
    RouterLink,
    YeltOtpComponent,
  ],
  templateUrl: './yelt-login.component.html',
  styleUrl: './yelt-login.component.scss',
  providers: [VENDOR_SESSION, VendorCode, VendorNumber, VendorSignIn],
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class YeltLoginComponent {
  private readonly environment = inject(ENVIRONMENT);
  private readonly outside = inject(OutsideAddress);
  private readonly router = inject(Router);
  private readonly isLoggedIn = inject(YeltConfigService).isLoggedIn;
  private readonly signIn = inject(VendorSignIn);
  private readonly numbers = inject(VendorNumber);
  protected readonly code = inject(VendorCode);

  protected readonly loginAs = signal<VendorKind>('V');
  /**
   * Ten characters exactly are valid. nonNullable makes reset go back to an empty string instead
   * of null.
   */
  protected readonly mobileNo = new FormControl('', {
    nonNullable: true,
    validators: [Validators.required, Validators.minLength(10), Validators.maxLength(10)],
  });
  protected readonly password = new FormControl('', { nonNullable: true, validators: Validators.required });
  protected readonly hide = signal(true);

  protected readonly known = this.numbers.answer;
  /**
   * Can be set by hand, yet falls back to undefined whenever known changes, so a method picked for
   * one number is not kept for the next.
   */
  protected readonly authMethod = linkedSignal<unknown, AuthMethod | undefined>({
    source: this.known,
    computation: () => undefined,
  });

  /**
   * Undefined while no code entry is on the page, which makes isReady false for OTP.
   */
  private readonly entry = viewChild(YeltOtpComponent);
  private readonly hasPassword = controlState(
    () => this.password,
    () => this.password.valid,
  );
  /**
   * With OTP the code must be complete, with PASSWORD the field must be filled, and with no method
   * chosen the result is false.
   */
  protected readonly isReady = computed(() =>
    this.authMethod() === 'OTP' ? Boolean(this.entry()?.complete()) : !!this.authMethod() && this.hasPassword(),
  );

  /** Also while the dashboard is on its way. */
  protected readonly isBusy = computed(() => this.signIn.steps.isBusy() || this.isLoggedIn());
  protected readonly icons = { mdiAccountOutline, mdiLockOutline };

  constructor() {
    this.numbers.editWanted.pipe(takeUntilDestroyed()).subscribe(() => this.clearMob());
    effect(() => {
      // In its place: the way back must not lead to where it leads forward again.
      if (this.isLoggedIn()) untracked(() => void this.router.navigateByUrl('/yelt-dashboard', { replaceUrl: true }));
    });
  }

  /** A number belongs to one kind of account. */
  protected chooseKind(kind: VendorKind): void {
    // Set before clearMob, because the check that follows reads loginAs.
    this.loginAs.set(kind);
    this.clearMob();
  }

  protected validateMob(): void {
    // A code or password entered for the earlier number must not count for the one now checked.
    this.code.drop();
    this.password.reset();
    this.numbers.check(this.mobileNo.value, this.loginAs());
  }

  protected loginMethodSelected(method: AuthMethod): void {
    // Must come first: generateOtp does nothing unless the method is already OTP.
    this.authMethod.set(method);
    if (method === 'OTP') this.generateOtp();
    else this.code.drop();
  }

  protected generateOtp(): void {
    const { mobileNo } = this.known() ?? {};
    if (mobileNo && this.authMethod() === 'OTP') this.code.generateOtp(mobileNo);
  }

  protected login(): void {
    const { mobileNo } = this.known() ?? {};
    // Stops a second sign-in while one runs or the dashboard is opening, and one for which known
    // holds no number.
    if (!mobileNo || !this.isReady() || this.isBusy()) return;
    void this.signIn.steps.run(async () => {
      // A refusal has used the code up, so a new one is requested at once. After a refused
      // password nothing further is requested.
      if (this.authMethod() === 'PASSWORD') await this.signIn.loginWithPassword(mobileNo, this.password.value);
      else if (await this.signIn.loginWithOtp(mobileNo)) this.generateOtp();
    });
  }

  protected register(): void {
    const { kind, mobileNo } = this.known() ?? {};
    const form =
      kind === 'I' ? `yelt.individual.registration.screen&mob=${mobileNo}` : 'yelt.vendor.registration.screen';
    const address = `/ui?id=${form}`;
    if (this.environment.isMobileApp) this.outside.openOverApp(`${this.environment.yeltUrl}/#${address}`);
    else void this.router.navigateByUrl(address);
  }

  private clearMob(): void {
    // The emptied field then goes through the same check as a new number, which also drops the
    // code and the password.
    this.mobileNo.reset();
    this.validateMob();
  }
}
