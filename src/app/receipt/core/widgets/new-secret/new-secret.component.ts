import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { MatTooltip } from '@angular/material/tooltip';
import { mdiInformationOutline } from '@mdi/js';
import { ENVIRONMENT } from '../../../../core/environment/environment';
import { IconComponent } from '../../../../core/icon/icon.component';
import { controlState } from '../../../../core/inputs/control-state';
import { EqualValidator } from '../../../../core/inputs/equal-validator.directive';
import { FieldModule } from '../../../../core/inputs/field.module';
import { followControl } from '../../../../core/inputs/follow-control';
import { NumbersOnlyDirective } from '../../../../core/inputs/numbers-only.directive';
import { PasswordVisibilityComponent } from '../../../../core/inputs/password-visibility/password-visibility.component';
import { P2DialogsService } from '../../dialogs/p2-dialogs.service';
import { NewSecretForm, NewSecretSettings } from './new-secret-form';
import { passwordMessage } from './password-message';

const POLICY =
  'The password must be at least 8 characters long,can be maximum 20 characters long,must contain at least 1 number,' +
  '1 in Capital Case,1 Letter in Small Case,1 Special Character';
const RULES = [
  'Be at least 8 characters long.',
  'Be at most 20 characters long.',
  'Contain at least 1 number.',
  'Contain at least 1 Letter in Capital Case.',
  'Contain at least 1 Letter in Small Case.',
  'Contain at least 1 Special Character.',
];
const STRENGTHS = ['Very weak', 'Weak', 'Fair', 'Good', 'Strong'];

/** Has a password chosen, or a QPIN in the phone app, and typed once more. The host makes the form (`newSecretForm`). */
@Component({
  selector: 'p2-new-secret',
  imports: [
    EqualValidator,
    FieldModule,
    IconComponent,
    MatButton,
    MatTooltip,
    NumbersOnlyDirective,
    PasswordVisibilityComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './new-secret.component.html',
  styles: `
    :host {
      display: grid;
      gap: 8px;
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
  protected readonly isPin = inject(ENVIRONMENT).isMobileApp;

  readonly form = input.required<NewSecretForm>();
  readonly settings = input.required<NewSecretSettings>();

  protected readonly hide = signal(true);
  protected readonly hideRepetition = signal(true);
  protected readonly policy = POLICY;
  protected readonly infoIcon = mdiInformationOutline;

  protected readonly message = controlState(this.form, () => {
    const { errors } = this.form().controls.secret;
    return errors && !this.isPin && this.settings().tellsRules ? passwordMessage(errors) : '';
  });

  private readonly meter = signal<((password: string) => number) | undefined>(undefined);
  private readonly typed = controlState(this.form, () => this.form().controls.secret.value);
  protected readonly strength = computed(() => {
    const score = this.typed() ? this.meter()?.(this.typed()) : undefined;
    return score === undefined ? undefined : { score, name: STRENGTHS[score] };
  });

  constructor() {
    followControl(this.form);
  }

  /** Nobody has to wait for it, or to do without a new password when it can't be had. */
  protected loadMeter(): void {
    if (this.meter()) return;
    void import('./password-strength').then(
      ({ strengthOf }) => this.meter.set(strengthOf),
      () => undefined,
    );
  }

  protected showPolicy(): void {
    const rules = RULES.map((rule) => `<li>${rule}</li>`).join('');
    void this.dialogs.alert('Password Policy', `Your password for Pavex2.0 must:<ol>${rules}</ol>`, 'Ok');
  }
}
