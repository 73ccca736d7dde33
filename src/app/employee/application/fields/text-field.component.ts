import { ChangeDetectionStrategy, Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldModule } from '../../../core/inputs/field.module';
import { HideCursorDirective } from '../../../core/inputs/hide-cursor.directive';
import { ApplicationField } from './application-field';

/** One line of text. */
@Component({
  selector: 'app-text-field',
  imports: [FieldModule, HideCursorDirective, ReactiveFormsModule, TranslatePipe],
  template: `
    <mat-form-field>
      <mat-label>{{ label() | translate }}</mat-label>
      <input matInput hideCursor [formControl]="control()" />
      @for (message of messages(); track message) {
        <mat-error>{{ message | translate }}</mat-error>
      }
    </mat-form-field>
  `,
  styleUrl: './field.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TextFieldComponent extends ApplicationField {}
