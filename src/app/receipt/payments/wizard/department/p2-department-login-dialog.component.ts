/*
 * Asks for a departmental login and closes with the outcome, which the opener reads from the
 * dialog's result. The service it was opened for goes out with the credentials, and the server's
 * answer becomes the result. One dialog makes one attempt: both an answer and an error close it,
 * so another try needs a new dialog.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { MatButtonModule } from '@angular/material/button';
import { MAT_DIALOG_DATA, MatDialogModule, MatDialogRef } from '@angular/material/dialog';
import { FieldModule } from '../../../../core/inputs/field.module';
import { P2CryptographyService } from '../../../core/cryptography/p2-cryptography.service';
import { P2ReqResControllerService } from '../../../core/request/p2-reqres.controller.service';

/**
 * A function, so that each field gets a control of its own. nonNullable keeps the value a string,
 * also after a reset.
 */
const required = () => new FormControl('', { nonNullable: true, validators: Validators.required });

/** Some services are open to the department's own people only. */
@Component({
  selector: 'app-p2-department-login-dialog',
  imports: [FieldModule, MatButtonModule, MatDialogModule, ReactiveFormsModule],
  template: `
    <h2 mat-dialog-title>Payments for this service are restricted.</h2>
    <form [formGroup]="form" (ngSubmit)="login()">
      <mat-dialog-content>
        <p>Please log in to proceed.</p>
        <mat-form-field>
          <mat-label>Login ID</mat-label>
          <input matInput formControlName="userId" autocomplete="off" autocapitalize="off" />
          <mat-hint>Departmental login credentials</mat-hint>
          <mat-error>Login ID is required.</mat-error>
        </mat-form-field>
        <mat-form-field>
          <mat-label>Password</mat-label>
          <input matInput type="password" formControlName="password" autocomplete="off" />
          <mat-error>Password is required.</mat-error>
        </mat-form-field>
      </mat-dialog-content>
      <mat-dialog-actions align="end">
        <button matButton type="button" (click)="dialog.close('cancel')">CANCEL</button>
        <button matButton="filled" [disabled]="form.invalid">LOGIN</button>
      </mat-dialog-actions>
    </form>
  `,
  styles: `
    mat-form-field {
      margin-bottom: 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2DepartmentLoginDialogComponent {
  /**
   * Closes with 'cancel' if the user gives up by the button, and with false if the login is
   * refused or the request fails; the opener cannot tell those last two apart.
   */
  protected readonly dialog = inject<MatDialogRef<unknown, boolean | 'cancel'>>(MatDialogRef);
  private readonly service = inject<{ deptCode: string; serviceCode: string }>(MAT_DIALOG_DATA);
  private readonly requests = inject(P2ReqResControllerService);
  private readonly cryptography = inject(P2CryptographyService);
  private readonly destroyRef = inject(DestroyRef);
  /**
   * Not set back, since the dialog closes after the answer.
   */
  private isSent = false;

  protected readonly form = new FormGroup({ userId: required(), password: required() });

  protected login(): void {
    // The button stays enabled during the request, so a second press is stopped here.
    if (this.form.invalid || this.isSent) return;
    this.isSent = true;
    const { userId, password } = this.form.getRawValue();
    const pass = this.cryptography.convertStringToMD5String(password);
    // If the dialog is gone before the answer, the subscription ends and a late answer closes
    // nothing.
    this.requests
      .authenticateDepartmentCredentialsPayment({ ...this.service, userId, pass })
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({ next: (isLet) => this.dialog.close(isLet), error: () => this.dialog.close(false) });
  }
}
