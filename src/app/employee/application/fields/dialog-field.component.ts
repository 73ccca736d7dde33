/*
 * Shows the control's text in an input that takes focus but no typing, and asks the parent to open
 * a dialog on a click or on Enter. It neither opens the dialog nor writes the choice: the parent
 * does so on `opened` and sets the control. Enter's default is prevented, because it could submit
 * a surrounding form.
 */
import { ChangeDetectionStrategy, Component, output } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { mdiFormatListBulleted } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '../../../core/icon/icon.component';
import { FieldModule } from '../../../core/inputs/field.module';
import { ApplicationField } from './application-field';

/** A text that is chosen in a dialog, never typed. */
@Component({
  selector: 'app-dialog-field',
  imports: [FieldModule, IconComponent, ReactiveFormsModule, TranslatePipe],
  template: `
    <mat-form-field (click)="opened.emit()">
      <mat-label>{{ label() | translate }}</mat-label>
      <input
        matInput
        readonly
        aria-haspopup="dialog"
        [formControl]="control()"
        (keydown.enter)="$event.preventDefault(); opened.emit()"
      />
      <app-icon matSuffix [path]="icon" />
      @for (message of messages(); track message) {
        <mat-error>{{ message | translate }}</mat-error>
      }
    </mat-form-field>
  `,
  styleUrl: './field.scss',
  styles: `
    mat-form-field,
    input {
      cursor: pointer;
    }

    app-icon {
      margin-inline-end: 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DialogFieldComponent extends ApplicationField {
  /** The user wants to choose. */
  readonly opened = output();
  /**
   * It has no handler of its own: a click on it bubbles up to the form field, which emits `opened`
   * once.
   */
  protected readonly icon = mdiFormatListBulleted;
}
