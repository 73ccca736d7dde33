import { ChangeDetectionStrategy, Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { MatRadioModule } from '@angular/material/radio';
import { RadioChoice, RadioField } from '../../form/field';
import { FieldComponent } from '../field-component';

@Component({
  selector: 'app-radio-field',
  imports: [MatRadioModule, ReactiveFormsModule],
  template: `
    @if (isInert) {
      <mat-radio-button [name]="field.id" [value]="field.id" [disabled]="closed()">{{ field.label }}</mat-radio-button>
    } @else {
      <mat-radio-group [name]="field.id" [aria-label]="field.label" [formControl]="control" (change)="chosen()">
        @for (choice of field.choices; track choice.key) {
          <mat-radio-button [value]="choice.key" (click)="press(choice)">{{ choice.label }}</mat-radio-button>
        }
      </mat-radio-group>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RadioComponent extends FieldComponent<RadioField> {
  protected readonly isInert = this.scope.profile.inert.includes('radio');

  protected press(choice: RadioChoice): void {
    this.call(choice);
  }
}
