import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { MatDialogModule } from '@angular/material/dialog';
import { TranslatePipe } from '@ngx-translate/core';
import { SubmitButtonComponent } from '../../account-forms/submit-button/submit-button.component';

/** The frame of a dialog that is one form: its heading, its fields, and the two ways out. */
@Component({
  selector: 'form[app-dialog-form]',
  imports: [MatButton, MatDialogModule, SubmitButtonComponent, TranslatePipe],
  template: `
    <h2 mat-dialog-title>{{ heading() | translate }}</h2>
    <mat-dialog-content><ng-content /></mat-dialog-content>
    <mat-dialog-actions>
      <button matButton mat-dialog-close>{{ 'CANCEL_BTN' | translate }}</button>
      <app-submit-button [label]="submitLabel()" [isDangerous]="isDangerous()" />
    </mat-dialog-actions>
  `,
  styleUrl: './dialog-form.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DialogFormComponent {
  readonly heading = input.required<string>();
  readonly submitLabel = input('SUBMIT_BTN');
  readonly isDangerous = input(false);
}
