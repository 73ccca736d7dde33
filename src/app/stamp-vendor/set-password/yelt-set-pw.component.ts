/*
 * Takes a new password and a code from a vendor and hands both on for the change. The number and
 * the mode are read from the URL's query when the screen is created; the mode decides the title,
 * whether the current password is needed and what the request carries. A code is requested on
 * opening. The button needs a valid form, a complete code and no step under way; PasswordChange
 * does the rest.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { ActivatedRoute, Router } from '@angular/router';
import { mdiAccountOutline } from '@mdi/js';
import { IconComponent } from '../../core/icon/icon.component';
import { controlState } from '../../core/inputs/control-state';
import { FieldModule } from '../../core/inputs/field.module';
import { OneAtATime } from '../../core/request/one-at-a-time';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { P2CryptographyService } from '../../receipt/core/cryptography/p2-cryptography.service';
import { newSecretForm } from '../../receipt/core/widgets/new-secret/new-secret-form';
import { NEW_SECRET } from '../../receipt/core/widgets/new-secret/new-secret-settings';
import { NewSecretComponent } from '../../receipt/core/widgets/new-secret/new-secret.component';
import { VendorCode } from '../sign-in/vendor-code.service';
import { YeltOtpComponent } from '../sign-in/yelt-otp.component';
import { PasswordChange } from './password-change.service';
import { TITLES, modeFrom, passwordRequest } from './password-request';

const CODE_LENGTH = 6;

/** Where vendors set their first password, recover a forgotten one or change the current one. */
@Component({
  selector: 'app-yelt-set-pw',
  imports: [FieldModule, IconComponent, MatButton, NewSecretComponent, YeltOtpComponent],
  templateUrl: './yelt-set-pw.component.html',
  styleUrl: './yelt-set-pw.component.scss',
  providers: [PasswordChange, VendorCode],
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class YeltSetPwComponent {
  /**
   * A snapshot: changes of the query while the screen is open aren't noticed.
   */
  private readonly query = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly cryptography = inject(P2CryptographyService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly change = inject(PasswordChange);
  private readonly router = inject(Router);
  protected readonly code = inject(VendorCode);

  protected readonly mobileNo = this.query.get('mob') ?? '';
  /**
   * Field initialisers run from top to bottom, so this must stay below `query` and above `title`.
   */
  private readonly mode = modeFrom(this.query.get('mode'));
  protected readonly title = TITLES[this.mode];

  protected readonly settings = NEW_SECRET.vendor;
  protected readonly secret = newSecretForm(this.settings, false);
  protected readonly typedCode = signal('');
  /**
   * Looks at the length alone: five characters or seven keep the button disabled.
   */
  protected readonly hasCode = computed(() => this.typedCode().length === CODE_LENGTH);
  /**
   * The form's validity is no signal, and a computed that read it directly wouldn't run again when
   * it changed.
   */
  private readonly hasPassword = controlState(
    () => this.secret,
    () => this.secret.valid,
  );
  protected readonly steps = new OneAtATime();
  protected readonly isSetPwButtonEnabled = computed(
    () => this.hasPassword() && this.hasCode() && !this.steps.isBusy(),
  );
  protected readonly accountIcon = mdiAccountOutline;

  constructor() {
    // A disabled control doesn't count towards the form's validity, so the empty field can't block
    // the other modes. getRawValue still returns it, and passwordRequest leaves it out unless the
    // mode is 'RESET'.
    if (this.mode !== 'RESET') this.secret.controls.existing.disable();
    // Without a number there is nowhere to send a code. Replacing the URL keeps the back button
    // from returning here.
    if (this.mobileNo) this.generateOtp();
    else void this.router.navigateByUrl('/yelt-dashboard', { replaceUrl: true });
  }

  protected generateOtp(): void {
    this.code.generateOtp(this.mobileNo);
  }

  protected setPw(): void {
    // Holds also for calls that don't come from the button.
    if (!this.isSetPwButtonEnabled()) return;
    // The passwords are digested at the press, whereas the typed code is read when the step runs.
    // The arrow function keeps `this` for the cryptography service.
    const request = passwordRequest(this.mode, this.mobileNo, this.secret.getRawValue(), (text) =>
      this.cryptography.convertStringToSha512String(text),
    );
    void this.steps.run(() => this.change.setPw(request, this.typedCode()));
  }

  protected async cancel(): Promise<void> {
    const isSure = await this.dialogs.infoConfirm(
      'Are you sure?',
      'Cancelling will take you back to the login page.',
      'Press OK to continue.',
      'OK',
      'Cancel',
      { type: 'W' },
    );
    if (isSure) await this.router.navigateByUrl('/yelt-login');
  }
}
