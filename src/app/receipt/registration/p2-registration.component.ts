import { ChangeDetectionStrategy, Component, inject, linkedSignal } from '@angular/core';
import { StepDirective } from '../core/widgets/steps/step.directive';
import { StepsComponent } from '../core/widgets/steps/steps.component';
import { P2RegistrationStep1Component } from './p2-registration-step1.component';
import { P2RegistrationStep2Component } from './p2-registration-step2.component';
import { Registration } from './registration.service';

/** Where members of the public get an account, or what theirs lacks in this build of the app. */
@Component({
  selector: 'app-registration',
  imports: [P2RegistrationStep1Component, P2RegistrationStep2Component, StepDirective, StepsComponent],
  template: `
    <h1>User Registration</h1>
    <div class="columns">
      <img src="assets/p2-images/registration.svg" alt="" width="240" height="240" />
      <p2-steps class="card" [current]="registration.step()">
        <ng-template p2Step="Verification"><app-registration-step1 [regForm]="registration.form" /></ng-template>
        <ng-template p2Step="Personal Details">
          @if (hasDetails()) {
            <app-registration-step2 [regForm]="registration.form" />
          }
        </ng-template>
      </p2-steps>
    </div>
  `,
  styleUrl: './p2-registration.component.scss',
  providers: [Registration],
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2RegistrationComponent {
  protected readonly registration = inject(Registration);
  /** Its lists are asked for once somebody gets there; then it stays. */
  protected readonly hasDetails = linkedSignal<number, boolean>({
    source: this.registration.step,
    computation: (step, previous) => step > 0 || previous?.value === true,
  });
}
