/*
 * Narrows a list of choices by the typed text and puts the chosen option into a control that the
 * parent owns. `enter` forgets the last search, `seek` filters anew and withdraws the earlier
 * choice, and a pick from the autocomplete fills the control again. `leave` wipes text that led to
 * no choice, so that box and control agree once the focus is gone.
 */
import { ChangeDetectionStrategy, Component, computed, input, output, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { MatAutocompleteModule } from '@angular/material/autocomplete';
import { ClearButtonComponent } from '../../../../core/date-field/clear-button.component';
import { controlState } from '../../../../core/inputs/control-state';
import { FieldModule } from '../../../../core/inputs/field.module';
import { followControl } from '../../../../core/inputs/follow-control';
import type { ListOption } from '../../../../form-engine/form/form-metadata';

/** A choice that is found by typing. The control holds one or nothing, never the text. */
@Component({
  selector: 'app-choice-field',
  imports: [ClearButtonComponent, FieldModule, MatAutocompleteModule, ReactiveFormsModule],
  template: `
    <mat-form-field>
      <mat-label>{{ label() }}</mat-label>
      <input
        matInput
        #box
        [placeholder]="placeholder()"
        [formControl]="control()"
        [matAutocomplete]="list"
        (focus)="enter()"
        (input)="seek(box.value)"
        (blur)="leave(box)"
      />
      <mat-autocomplete #list="matAutocomplete" requireSelection autoActiveFirstOption [displayWith]="textOf">
        @for (choice of offered(); track choice.key) {
          <mat-option [value]="choice">{{ choice.val }}</mat-option>
        }
      </mat-autocomplete>
      @if (canClear()) {
        <!-- A press on the field itself would open the list. -->
        <app-clear-button matSuffix [label]="label()" (click)="$event.stopPropagation()" (pressed)="clear()" />
      }
      @if (message()) {
        <mat-error>{{ message() }}</mat-error>
      }
    </mat-form-field>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChoiceFieldComponent {
  readonly control = input.required<FormControl<ListOption | null>>();
  readonly label = input.required<string>();
  readonly placeholder = input('');
  readonly choices = input.required<readonly ListOption[]>();
  /** Says what is wrong. */
  readonly message = input('');

  /** The user wants to choose. */
  readonly entered = output();
  /** By its button. */
  readonly cleared = output();

  /**
   * Kept in lower case, as `offered` compares it with lower-cased texts.
   */
  private readonly sought = signal('');
  /**
   * The text may stand anywhere in a choice: 'del' finds both 'Delhi' and 'New Delhi'.
   */
  protected readonly offered = computed(() =>
    this.choices().filter(({ val }) => val.toLowerCase().includes(this.sought())),
  );
  /**
   * A form control's `enabled` and `value` are no signals, so a plain `computed` would miss their
   * changes.
   */
  protected readonly canClear = controlState(this.control, () => this.control().enabled && !!this.control().value?.val);

  /**
   * Material also calls this for an empty control, hence the null.
   */
  protected readonly textOf = (choice: ListOption | null) => choice?.val ?? '';

  constructor() {
    followControl(this.control);
  }

  protected clear(): void {
    // Unlike in `seek`, the null is written through to the box, which empties the text as well.
    this.control().setValue(null);
    this.cleared.emit();
  }

  protected enter(): void {
    // The text of an earlier choice may still stand in the box, but must not narrow the list when
    // the user comes back to change it.
    this.sought.set('');
    this.entered.emit();
  }

  /** What stood there is no choice any more, while the text does not change under the user's fingers. */
  protected seek(text: string): void {
    this.sought.set(text.toLowerCase());
    // `valueChanges` still fires, so listeners hear of the null while the user types.
    this.control().setValue(null, { emitModelToViewChange: false });
  }

  protected leave(box: HTMLInputElement): void {
    // After 'Del' without a pick the control is already null, so the leftover text is removed from
    // the box directly. A picked choice keeps its text.
    if (!this.control().value) box.value = '';
  }
}
