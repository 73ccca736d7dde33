import { ChangeDetectionStrategy, Component, inject, output } from '@angular/core';
import { FormGroupDirective, NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { MatFormFieldModule } from '@angular/material/form-field';
import { MatSelectModule } from '@angular/material/select';
import { TranslatePipe } from '@ngx-translate/core';
import { Config } from '../../../core/configuration/config';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { User } from '../../../core/session/user';
import { AccountActions } from '../../account-forms/account-actions.service';
import { AccountDigests } from '../../account-forms/account-digests.service';
import { AccountFieldComponent } from '../../account-forms/account-field/account-field.component';
import { AccountRequests } from '../../account-forms/account-requests.service';
import { SubmitButtonComponent } from '../../account-forms/submit-button/submit-button.component';

@Component({
  selector: 'app-security-question-change',
  imports: [
    AccountFieldComponent,
    MatFormFieldModule,
    MatSelectModule,
    ReactiveFormsModule,
    SubmitButtonComponent,
    TranslatePipe,
  ],
  template: `
    <form #view="ngForm" [formGroup]="form" (ngSubmit)="updateSecurityQs(view)">
      <mat-form-field>
        <mat-label>{{ 'SECURITY_QUES' | translate }}</mat-label>
        <mat-select formControlName="securityQ">
          @for (question of questions; track question.questionId) {
            <mat-option [value]="question.questionId">{{ question.question }}</mat-option>
          }
        </mat-select>
        <mat-error>{{ 'REQUIRED' | translate }}</mat-error>
      </mat-form-field>
      <app-account-field field="newAnswer" [control]="form.controls.securityA" />
      <app-submit-button label="UPDATE_BTN" />
    </form>
  `,
  styleUrl: './settings-form.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SecurityQuestionChangeComponent {
  private readonly actions = inject(AccountActions);
  private readonly controller = inject(ReqResControllerService);
  private readonly digests = inject(AccountDigests);
  private readonly requests = inject(AccountRequests);
  private readonly user = inject(User);

  readonly changed = output();

  private readonly config = inject(Config);
  protected readonly questions = this.config.getSecurityQuestions();
  protected readonly form = inject(NonNullableFormBuilder).group({
    securityQ: [this.currentQuestion(), Validators.required],
    securityA: ['', Validators.required],
  });

  protected updateSecurityQs(view: FormGroupDirective): void {
    if (this.form.invalid) return;
    const { securityQ, securityA: answer } = this.form.getRawValue();
    const profile = this.user.getProfile();
    const unchanged = {
      name: profile?.getName() ?? '',
      email: profile?.getEmail() ?? '',
      desig: profile?.getDesig() ?? '',
    };
    this.actions.run({
      digests: [this.digests.securityAnswer(answer)],
      send: ([securityA]) =>
        this.controller.updateProfile(this.requests.updateProfile({ ...unchanged, securityQ, securityA })),
      done: () => {
        view.resetForm({ securityQ: '', securityA: '' });
        this.changed.emit();
        void this.actions.reportSuccess('INFO_UPDATED_SECURITY_STATUSTXT', 'INFO_MSG_SECURITYQ_UPDATED');
      },
    });
  }

  /** None when it is no longer among those to choose from. */
  private currentQuestion(): string {
    const id = this.user.getProfile()?.getSecurityQ() ?? '';
    return this.config.getSecurityQuestion(id)?.questionId ?? '';
  }
}
