/*
 * Pairs a choice of questions with a free-text answer. Both controls belong to the parent, which
 * also validates them; this component turns their errors into texts. The list of questions is
 * asked for when the user enters the choice field, and its choices are read from the same object.
 * What the character filter refuses is told below the answer.
 */
import { ChangeDetectionStrategy, Component, input, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { FieldModule } from '../../../../core/inputs/field.module';
import { followControl } from '../../../../core/inputs/follow-control';
import { PasswordVisibilityComponent } from '../../../../core/inputs/password-visibility/password-visibility.component';
import type { ListOption } from '../../../../form-engine/form/form-metadata';
import type { ChoiceList } from '../../request/choice-list';
import { ChoiceFieldComponent } from '../choice-field/choice-field.component';
import { P2SanitizedInputDirective } from '../p2-sanitized-input.directive';

/** A question that the user chooses, and what he answers when he has forgotten his secret. */
@Component({
  selector: 'p2-security-question',
  imports: [
    ChoiceFieldComponent,
    FieldModule,
    P2SanitizedInputDirective,
    PasswordVisibilityComponent,
    ReactiveFormsModule,
  ],
  template: `
    <app-choice-field
      label="Choose a security question"
      message="Please choose a question."
      placeholder="Select"
      [choices]="questions().choices()"
      [control]="question()"
      (entered)="questions().ask()"
    />
    <mat-form-field [hideRequiredMarker]="answer().disabled">
      <mat-label>{{ label() }}</mat-label>
      <!-- Readable at first: what is filtered out must not be missed. -->
      <input
        matInput
        sanitized
        #typed="sanitized"
        autocomplete="off"
        placeholder="Enter"
        [formControl]="answer()"
        [type]="hide() ? 'password' : 'text'"
      />
      <p2-password-visibility matSuffix [(hide)]="hide" />
      @if (typed.refusal(); as refusal) {
        <mat-hint class="fault">{{ refusal }}</mat-hint>
      }
      @if (typed.refusal(); as refusal) {
        <mat-error>{{ refusal }}</mat-error>
      }
      @if (answer().hasError('required')) {
        <mat-error>{{ label() }} is required.</mat-error>
      }
      @if (answer().hasError('pattern')) {
        <mat-error>Please enter a valid Security Answer.</mat-error>
      }
      @if (answer().hasError('maxlength')) {
        <mat-error>Must be at most 20 characters long.</mat-error>
      }
    </mat-form-field>
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }

    mat-error {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SecurityQuestionComponent {
  /**
   * Holds the choices and fetches them through ask().
   */
  readonly questions = input.required<ChoiceList>();
  /**
   * Null until a question has been chosen.
   */
  readonly question = input.required<FormControl<ListOption | null>>();
  /**
   * The refusal of a character stands in the template both as hint and as error, since a form
   * field shows one kind or the other, depending on whether the control is in error. The errors
   * are separate conditions, so several may show at once, one below the other. A disabled answer
   * loses its required marker.
   */
  readonly answer = input.required<FormControl<string>>();
  /** Of the answer. */
  readonly label = input.required<string>();

  /**
   * Unlike a secret field, this one starts unmasked.
   */
  protected readonly hide = signal(false);

  constructor() {
    // Passed as a signal, since the required input has no value yet at this point.
    followControl(this.answer);
  }
}
