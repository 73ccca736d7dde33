import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { MAT_DIALOG_DATA, MatDialogRef } from '@angular/material/dialog';
import { Mode } from '../../../core/employee-requests/envelope';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { UserId } from '../../../core/employee-session/user-id';
import { AccountActions } from '../../account-forms/account-actions.service';
import { AccountFieldComponent } from '../../account-forms/account-field/account-field.component';
import { AccountRequests } from '../../account-forms/account-requests.service';
import { DialogFormComponent } from './dialog-form.component';

/** Unlinks a user ID against its password. */
@Component({
  selector: 'app-delete-user',
  imports: [AccountFieldComponent, DialogFormComponent, ReactiveFormsModule],
  providers: [AccountActions],
  template: `
    <form
      app-dialog-form
      heading="USER_DELETE_CONFIRMATION_MESSAGE"
      [isDangerous]="true"
      [formGroup]="form"
      (ngSubmit)="formSubmit()"
    >
      <strong class="user-id">{{ uId }}</strong>
      <app-account-field field="password" [control]="form.controls.password" />
    </form>
  `,
  styleUrl: './link-dialog.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DeleteUserComponent {
  private readonly actions = inject(AccountActions);
  private readonly controller = inject(ReqResControllerService);
  private readonly requests = inject(AccountRequests);
  private readonly dialog = inject<MatDialogRef<DeleteUserComponent, true>>(MatDialogRef);
  private readonly userId = inject<UserId>(MAT_DIALOG_DATA);

  protected readonly uId = this.userId.getUId();
  protected readonly form = inject(NonNullableFormBuilder).group({ password: ['', Validators.required] });

  protected formSubmit(): void {
    if (this.form.invalid) return;
    const { password: key } = this.form.getRawValue();
    const id = { uId: this.uId, role: this.userId.getType() };
    this.actions.run({
      loader: 'DELETE_LOADER',
      send: () => this.controller.linkUserProfile(this.requests.linkUserProfile(Mode.DELETE, id, { key })),
      done: () => this.dialog.close(true),
    });
  }
}
