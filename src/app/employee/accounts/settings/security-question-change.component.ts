/*
 * Changes the security question and its answer from within the settings page. A submit hands
 * AccountActions a digest to compute, a request that takes this digest, and the steps that follow
 * a success; the typed answer itself stays out of the request. The request carries the rest of the
 * profile as well, so name, email and designation are read from the session and sent back as they
 * are. After a success the form is emptied and the parent hears of it through changed.
 */
import { ChangeDetectionStrategy, Component, inject, output } from '@angular/core';
import { FormGroupDirective, NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { Config } from '../../../core/employee-configuration/config';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { User } from '../../../core/employee-session/user';
import { AccountActions } from '../../account-forms/account-actions.service';
import { AccountDigests } from '../../account-forms/account-digests.service';
import { AccountFieldComponent } from '../../account-forms/account-field/account-field.component';
import { AccountRequests } from '../../account-forms/account-requests.service';
import { QuestionFieldComponent } from '../../account-forms/question-field/question-field.component';
import { SubmitButtonComponent } from '../../account-forms/submit-button/submit-button.component';

@Component({
  selector: 'app-security-question-change',
  imports: [AccountFieldComponent, QuestionFieldComponent, ReactiveFormsModule, SubmitButtonComponent],
  template: `
    <form #view="ngForm" [formGroup]="form" (ngSubmit)="updateSecurityQs(view)">
      <app-question-field label="SECURITY_QUES" [control]="form.controls.securityQ" />
      <app-account-field field="newAnswer" [control]="form.controls.securityA" />
      <app-submit-button label="UPDATE_BTN" />
    </form>
  `,
  styleUrl: './settings-form.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SecurityQuestionChangeComponent {
  /**
   * SettingsComponent provides this, so the form shares one instance with the page around it.
   */
  private readonly actions = inject(AccountActions);
  private readonly config = inject(Config);
  private readonly controller = inject(ReqResControllerService);
  private readonly digests = inject(AccountDigests);
  private readonly requests = inject(AccountRequests);
  private readonly user = inject(User);

  readonly changed = output();

  /**
   * Has to stay below config and user: field initializers run from top to bottom, and
   * currentQuestion() reads both.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    securityQ: [this.currentQuestion(), Validators.required],
    securityA: ['', Validators.required],
  });

  protected updateSecurityQs(view: FormGroupDirective): void {
    if (this.form.invalid) return;
    // The typed text becomes answer, which leaves the name securityA free for its digest in send.
    const { securityQ, securityA: answer } = this.form.getRawValue();
    const profile = this.user.getProfile();
    // Without a profile these go out as empty strings.
    const unchanged = {
      name: profile?.getName() ?? '',
      email: profile?.getEmail() ?? '',
      desig: profile?.getDesig() ?? '',
    };
    this.actions.run({
      digests: [this.digests.securityAnswer(answer)],
      // The digests arrive in the order in which they were asked for; here there is one.
      send: ([securityA]) =>
        this.controller.updateProfile(this.requests.updateProfile({ ...unchanged, securityQ, securityA })),
      done: () => {
        // Unlike a reset of the group alone, resetForm also takes back the submitted state, so the
        // emptied required fields don't count as errors of a submitted form.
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
