import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FormGroupDirective, NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { MpinMode } from '../../../core/employee-requests/envelope';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { User } from '../../../core/employee-session/user';
import { AccountActions } from '../../account-forms/account-actions.service';
import { AccountDigests } from '../../account-forms/account-digests.service';
import { AccountFieldComponent } from '../../account-forms/account-field/account-field.component';
import { AccountRequests } from '../../account-forms/account-requests.service';
import { SubmitButtonComponent } from '../../account-forms/submit-button/submit-button.component';

@Component({
  selector: 'app-mpin-change',
  imports: [AccountFieldComponent, ReactiveFormsModule, SubmitButtonComponent],
  template: `
    <form #view="ngForm" [formGroup]="form" (ngSubmit)="updateMPIN(view)">
      <app-account-field field="oldMpin" [control]="form.controls.oldMpin" />
      <app-account-field field="newMpin" [control]="form.controls.newMpin" />
      <app-account-field field="confirmation" [control]="form.controls.confirmMpin" />
      <app-submit-button label="UPDATE_BTN" />
    </form>
  `,
  styleUrl: './settings-form.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MpinChangeComponent {
  private readonly actions = inject(AccountActions);
  private readonly controller = inject(ReqResControllerService);
  private readonly digests = inject(AccountDigests);
  private readonly requests = inject(AccountRequests);
  private readonly user = inject(User);

  protected readonly form = inject(NonNullableFormBuilder).group({
    oldMpin: ['', Validators.required],
    newMpin: ['', Validators.required],
    confirmMpin: ['', Validators.required],
  });

  protected updateMPIN(view: FormGroupDirective): void {
    if (this.form.invalid) return;
    const { oldMpin, newMpin } = this.form.getRawValue();
    const mobileNo = this.user.getProfile()?.getMobileNo() ?? '';
    this.actions.run({
      loader: 'Processing...',
      digests: [this.digests.secret(oldMpin), this.digests.secret(newMpin)],
      send: ([refreshKey, key]) =>
        this.controller.mpinRequest(this.requests.mpinRequest(MpinMode.UPDATE, mobileNo, { refreshKey, key })),
      done: () => {
        view.resetForm();
        void this.actions.reportSuccess('INFO_UPDATED_MPIN_STATUSTXT', 'INFO_MSG_MPIN_UPDATED');
      },
    });
  }
}
