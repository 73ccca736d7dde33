import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { MatTooltip } from '@angular/material/tooltip';
import { controlState } from '../../core/inputs/control-state';
import { PersonalChoices } from '../personal-fields/personal-choices.service';
import { PersonalFieldsComponent } from '../personal-fields/personal-fields.component';
import type { RegistrationForm } from './registration-form';
import { Registration } from './registration.service';

/** Who registers. What was entered stays for the next attempt. */
@Component({
  selector: 'app-registration-step2',
  imports: [MatButton, MatTooltip, PersonalFieldsComponent],
  template: `
    <form (submit)="step2Submitted($event)">
      <app-personal-fields screen="registration" [form]="details()" />
      <div class="buttons">
        <button
          matButton="outlined"
          type="button"
          matTooltip="Return to verification details"
          [disabled]="registration.work.isBusy()"
          (click)="registration.back()"
        >
          BACK
        </button>
        <button
          matButton="filled"
          type="submit"
          matTooltip="Save the registration details"
          [disabled]="!isValid() || registration.work.isBusy()"
        >
          SUBMIT
        </button>
      </div>
    </form>
  `,
  styleUrl: './step.scss',
  providers: [PersonalChoices],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2RegistrationStep2Component {
  protected readonly registration = inject(Registration);
  private readonly choices = inject(PersonalChoices);

  readonly regForm = input.required<RegistrationForm>();
  protected readonly details = computed(() => this.regForm().controls.personalDetails);
  protected readonly isValid = controlState(this.details, () => this.details().valid);

  protected step2Submitted(event: Event): void {
    event.preventDefault();
    if (!this.isValid()) return;
    const keys = this.choices.keysOf(this.details().getRawValue());
    void this.registration.work.run(() => this.registration.register(keys));
  }
}
