import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { AbstractControl, NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { MAT_DIALOG_DATA, MatDialogRef } from '@angular/material/dialog';
import { MatListModule } from '@angular/material/list';
import { TranslatePipe } from '@ngx-translate/core';
import { Mode } from '../../../core/employee-requests/envelope';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { User } from '../../../core/employee-session/user';
import { UserId } from '../../../core/employee-session/user-id';
import { AccountActions } from '../../account-forms/account-actions.service';
import { AccountFieldComponent } from '../../account-forms/account-field/account-field.component';
import { AccountRequests } from '../../account-forms/account-requests.service';
import { DialogFormComponent } from './dialog-form.component';

/** Gives the office of a linked user ID a name of the employee's own. */
@Component({
  selector: 'app-add-location',
  imports: [AccountFieldComponent, DialogFormComponent, MatListModule, ReactiveFormsModule, TranslatePipe],
  providers: [AccountActions],
  template: `
    <form app-dialog-form heading="OFFICE_TITLE" submitLabel="UPDATE_BTN" [formGroup]="form" (ngSubmit)="formSubmit()">
      <app-account-field field="officeName" [control]="form.controls.name" />
      <h3>{{ 'OFFICE_LIST' | translate }}</h3>
      <mat-action-list>
        @for (name of officeNames; track name) {
          <button mat-list-item type="button" (click)="selectOffice(name)">{{ name }}</button>
        }
      </mat-action-list>
    </form>
  `,
  styleUrl: './link-dialog.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddLocationComponent {
  private readonly actions = inject(AccountActions);
  private readonly controller = inject(ReqResControllerService);
  private readonly requests = inject(AccountRequests);
  private readonly dialog = inject<MatDialogRef<AddLocationComponent, true>>(MatDialogRef);
  private readonly userId = inject<UserId>(MAT_DIALOG_DATA);

  protected readonly officeNames = inject(User).getOfficeNames();
  /** Unlike the plain check, this one lets blanks pass: they delete the name. */
  protected readonly form = inject(NonNullableFormBuilder).group({
    name: [this.userId.getTag(), (control: AbstractControl) => Validators.required(control)],
  });

  protected selectOffice(name: string): void {
    this.form.setValue({ name });
  }

  protected formSubmit(): void {
    if (this.form.invalid) return;
    const { name: tag } = this.form.getRawValue();
    const id = { uId: this.userId.getUId(), role: this.userId.getType() };
    this.actions.run({
      loader: tag.trim() ? 'Updating office name...' : 'Deleting office name...',
      send: () => this.controller.linkUserProfile(this.requests.linkUserProfile(Mode.UPDATE, id, { tag })),
      done: () => this.dialog.close(true),
    });
  }
}
