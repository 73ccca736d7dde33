/*
 * Lets the user choose a password or a PIN in a form that the host owns, and derives from form and
 * settings what the template shows. `pin` settles first which of the two is meant; texts, messages
 * and policy follow from it. The strength of a password is shown only once `loadMeter` has fetched
 * the code that measures it.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { MatTooltip } from '@angular/material/tooltip';
import { mdiInformationOutline } from '@mdi/js';
import { ENVIRONMENT } from '../../../../core/environment/environment';
import { IconComponent } from '../../../../core/icon/icon.component';
import { controlState } from '../../../../core/inputs/control-state';
import { followControl } from '../../../../core/inputs/follow-control';
import { P2DialogsService } from '../../dialogs/p2-dialogs.service';
import type { NewSecretForm } from './new-secret-form';
import type { NewSecretSettings, PolicyName } from './new-secret-settings';
import { passwordMessage } from './password-message';
import { SecretFieldComponent } from './secret-field.component';

const POLICIES: Readonly<Record<PolicyName, { title: string; secret: string; rules: readonly string[] }>> = {
  password: {
    title: 'Password Policy',
    secret: 'password',
    rules: [
      'Be at least 8 characters long.',
      'Be at most 20 characters long.',
      'Contain at least 1 number.',
      'Contain at least 1 Letter in Capital Case.',
      'Contain at least 1 Letter in Small Case.',
      'Contain at least 1 Special Character.',
    ],
  },
  pin: {
    title: 'Q-PIN Policy',
    secret: 'Q-PIN',
    rules: ['Be at least 4 characters long.', 'Be all number character.'],
  },
};
/**
 * Indexed by the meter's score: 0 is 'Very weak', 4 is 'Strong'. The order therefore matters.
 */
const STRENGTHS = ['Very weak', 'Weak', 'Fair', 'Good', 'Strong'];

/** Has a password chosen, or a QPIN in the phone app, and typed once more. The host makes the form (`newSecretForm`). */
@Component({
  selector: 'p2-new-secret',
  imports: [IconComponent, MatButton, MatTooltip, SecretFieldComponent],
  templateUrl: './new-secret.component.html',
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }

    .policy,
    .strength {
      display: flex;
      flex-wrap: wrap;
      gap: 0 8px;
      align-items: center;
      justify-content: space-between;
    }

    .strength {
      font: var(--mat-sys-body-small);
    }

    meter {
      width: 96px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NewSecretComponent {
  private readonly dialogs = inject(P2DialogsService);
  private readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;

  readonly form = input.required<NewSecretForm>();
  readonly settings = input.required<NewSecretSettings>();

  protected readonly infoIcon = mdiInformationOutline;

  /**
   * Undefined in the web build, and also in the phone app where the settings have no `pin`. Both
   * cases mean a password.
   */
  private readonly pin = computed(() => (this.isMobileApp ? this.settings().pin : undefined));
  protected readonly isPin = computed(() => this.pin() !== undefined);
  protected readonly texts = computed(() => this.pin() ?? this.settings().password);
  /** Whether the fields are masked. */
  protected readonly masks = computed(() => {
    // Made inside the computed, so that other settings start with every field masked again.
    const first = signal(true);
    // With `unmasksTogether` one signal stands in all three places, and a change through one field
    // shows in the others.
    return this.settings().unmasksTogether ? [first, first, first] : [first, signal(true), signal(true)];
  });
  /**
   * Undefined while the host has the control disabled, even if the texts describe an existing
   * secret.
   */
  protected readonly existing = controlState(this.form, () =>
    this.form().controls.existing.enabled ? this.texts().existing : undefined,
  );
  protected readonly message = controlState(this.form, () => {
    const { errors, value } = this.form().controls.secret;
    if (!errors) return '';
    // On the profile '12' gives the text of `tooShort`. Settings without that text show no message
    // here, and an empty PIN gives an empty one.
    if (this.isPin()) return value && this.texts().tooShort;
    // An empty password is in error where it is required, but is told the rules only with
    // `tellsEmpty`. Without `signs` there are no rules to tell, so the message stays empty.
    return this.settings().signs && (value || this.settings().tellsEmpty) ? passwordMessage(errors) : '';
  });

  private readonly meter = signal<((password: string) => number) | undefined>(undefined);
  protected readonly typed = controlState(this.form, () => this.form().controls.secret.value);
  protected readonly strength = computed(() => {
    // The first call reads the signal, the second runs the function kept in it, if it has been
    // loaded.
    const score = this.typed() ? this.meter()?.(this.typed()) : undefined;
    // Compared with undefined because 0 is a real score and must still get its name.
    return score === undefined ? undefined : { score, name: STRENGTHS[score] };
  });

  constructor() {
    followControl(this.form);
  }

  /** Nobody has to wait for it, or to do without a new password when it can't be had. */
  protected loadMeter(): void {
    // PINs and passwords without `signs` get no meter, and one that is there already isn't fetched
    // again. After a failure `meter` is still unset, so a later call passes this line once more.
    if (this.isPin() || !this.settings().signs || this.meter()) return;
    void import('./password-strength').then(
      ({ strengthOf }) => this.meter.set(strengthOf),
      () => undefined,
    );
  }

  /** A new one needs both of the others. Who has thought better of it needs neither. */
  protected leave(): void {
    if (!this.settings().isOptional) return;
    // Touched fields show their errors, so an empty old secret or repetition is pointed out even
    // if the user never went there.
    if (this.form().controls.secret.value) this.form().markAllAsTouched();
    else this.form().reset();
  }

  protected showPolicy(): void {
    const { portal, forPin, close } = this.settings().policy;
    // `forPin` counts only while a PIN is being chosen. The vendor settings have no `pin`, so
    // their users see the password rules in the phone app, too.
    const { title, secret, rules } = POLICIES[this.isPin() ? forPin : 'password'];
    const list = rules.map((rule) => `<li>${rule}</li>`).join('');
    // Without a `portal` the sentence closes up to 'Your password must:'.
    void this.dialogs.alert(title, `Your ${secret}${portal ? ` for ${portal}` : ''} must:<ol>${list}</ol>`, close);
  }
}
