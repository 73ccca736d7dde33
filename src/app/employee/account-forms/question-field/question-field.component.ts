import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { MatOption, MatSelect } from '@angular/material/select';
import { TranslatePipe } from '@ngx-translate/core';
import { Config } from '../../../core/employee-configuration/config';
import { FieldModule } from '../../../core/inputs/field.module';
import { followControl } from '../../../core/inputs/follow-control';

/** The choice of a security question. */
@Component({
  selector: 'app-question-field',
  imports: [FieldModule, MatOption, MatSelect, ReactiveFormsModule, TranslatePipe],
  template: `
    <mat-form-field>
      <mat-label>{{ label() | translate }}</mat-label>
      <mat-select [formControl]="control()">
        @for (question of questions; track question.questionId) {
          <mat-option [value]="question.questionId">{{ question.question }}</mat-option>
        }
      </mat-select>
      <mat-error>{{ 'REQUIRED' | translate }}</mat-error>
    </mat-form-field>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class QuestionFieldComponent {
  readonly label = input.required<string>();
  readonly control = input.required<FormControl<string>>();

  protected readonly questions = inject(Config).getSecurityQuestions();

  constructor() {
    followControl(this.control);
  }
}
