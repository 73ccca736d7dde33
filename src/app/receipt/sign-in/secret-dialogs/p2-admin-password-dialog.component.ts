import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MatDialogRef } from '@angular/material/dialog';
import { P2AdminPasswordComponent } from './p2-admin-password.component';
import { SecretDialogFrameComponent } from './secret-dialog-frame.component';
import { HighSecurityForm } from './high-security-form.service';

@Component({
  selector: 'app-admin-password-dialog',
  imports: [P2AdminPasswordComponent, SecretDialogFrameComponent],
  template: `
    <p2-secret-dialog-frame title="Verify High Security Password" [complete]="field.l2PasswordFlag()">
      <app-admin-password #field />
      <button type="button" (click)="forgotHSP()">Forgot High Security Password?</button>
    </p2-secret-dialog-frame>
  `,
  styles: `
    button {
      padding: 0;
      border: 0;
      background: none;
      color: var(--mat-sys-primary);
      font: inherit;
      font-weight: 700;
      text-align: start;
      text-decoration: underline;
      cursor: pointer;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2AdminPasswordDialogComponent {
  private readonly dialog = inject<MatDialogRef<unknown>>(MatDialogRef);
  private readonly form = inject(HighSecurityForm);

  protected forgotHSP(): void {
    this.dialog.close();
    this.form.open();
  }
}
