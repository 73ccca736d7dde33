/*
 * Shows the personal fields of one screen on a form that the host owns, and works out the errors,
 * limits and locks of its controls. `screen` picks the rows of the table and how strictly errors
 * are shown, while signals on the form let the ID number follow the chosen ID type. The component
 * is itself the ErrorStateMatcher of the fields inside it. It also adds to the choice controls the
 * rules that come with their lists.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  untracked,
  viewChildren,
} from '@angular/core';
import { AbstractControl, FormGroupDirective, NgForm, ReactiveFormsModule } from '@angular/forms';
import { ErrorStateMatcher } from '@angular/material/core';
import { controlState } from '../../core/inputs/control-state';
import { FieldModule } from '../../core/inputs/field.module';
import { followControl } from '../../core/inputs/follow-control';
import { isLong } from '../../core/inputs/locked-text';
import { NumberOnlyDirective } from '../../core/inputs/number-only.directive';
import { BirthDateComponent } from '../core/widgets/birth-date/birth-date.component';
import { ChoiceFieldComponent } from '../core/widgets/choice-field/choice-field.component';
import { P2AlphabetOnlyDirective } from '../core/widgets/inputs/p2-alphabet-only.directive';
import { P2SanitizedInputDirective } from '../core/widgets/p2-sanitized-input.directive';
import { hasOnlyDigits, idNumberLength } from './id-number';
import { PersonalChoices } from './personal-choices.service';
import { ChoiceName, PERSONAL_FIELDS, PersonalField, PersonalScreen } from './personal-field-table';
import type { PersonalForm } from './personal-form';

/** Who somebody is, and where he lives. The host makes the form (`personalForm`) and provides `PersonalChoices`. */
@Component({
  selector: 'app-personal-fields',
  imports: [
    BirthDateComponent,
    ChoiceFieldComponent,
    FieldModule,
    NumberOnlyDirective,
    P2AlphabetOnlyDirective,
    P2SanitizedInputDirective,
    ReactiveFormsModule,
  ],
  templateUrl: './personal-fields.component.html',
  styles: `
    :host {
      display: grid;
      gap: 12px 16px;
      align-items: start;
      grid-template-columns: repeat(auto-fit, minmax(min(200px, 100%), 1fr));
    }

    mat-error {
      display: block;
    }
  `,
  providers: [{ provide: ErrorStateMatcher, useExisting: PersonalFieldsComponent }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PersonalFieldsComponent implements ErrorStateMatcher {
  protected readonly lists = inject(PersonalChoices).lists;

  readonly form = input.required<PersonalForm>();
  readonly screen = input.required<PersonalScreen>();

  private readonly isProfile = computed(() => this.screen() === 'profile');
  protected readonly fields = computed(() => PERSONAL_FIELDS[this.screen()]);
  protected readonly isOpen = controlState(this.form, () => this.form().enabled);
  private readonly idType = controlState(this.form, () => this.form().controls.govtId.value);
  /** Of a profile a number without a type says nothing. */
  protected readonly isNumberLocked = computed(() => this.isProfile() && !this.idType());
  protected readonly isLong = isLong;
  private readonly freeTexts = viewChildren(P2SanitizedInputDirective);
  /**
   * Tells a type that has just been removed from one that was never there; typeEntered has to run
   * before typeLeft for that.
   */
  private hadType = false;

  constructor() {
    followControl(this.form);
    effect(() => {
      for (const [name, list] of Object.entries(this.lists)) {
        const control = this.form().controls[name as ChoiceName];
        // The effect can run many times, but Angular does not add the same validator function
        // twice. Adding one does not check the value, hence the update below.
        control.addValidators(list.fits);
        // Read only so that the effect runs again when the choices change; the result is not used.
        list.choices();
        // Untracked, as the update also runs validators and listeners, and signals read there
        // would otherwise start this effect again.
        untracked(() => control.updateValueAndValidity());
      }
    });
  }

  /** What was stored may break a rule of today: the profile says so before anybody has been there. */
  isErrorState(control: AbstractControl | null, host: FormGroupDirective | NgForm | null): boolean {
    // A disabled control is not `invalid` in Angular, so nothing is marked while the form is
    // locked.
    if (!control?.invalid) return false;
    if (this.isProfile()) return true;
    return control.touched || Boolean(host?.submitted);
  }

  /**
   * In the registration the limit of the ID number comes from its type, 10 for a PAN Card. In the
   * profile its row has no limit, so the result is null.
   */
  protected limitOf({ name, limit }: PersonalField): number | null {
    return (name === 'cardNo' && !this.isProfile() ? idNumberLength(this.idType()) : limit) ?? null;
  }

  protected takesDigits(field: PersonalField): boolean {
    if (field.name === 'cardNo') return hasOnlyDigits(this.idType());
    return field.kind === 'text' && field.keys === 'digits';
  }

  /**
   * A missing or unknown value gets that one message alone. Otherwise the texts of all broken
   * rules are shown, and the Set drops doubles: 'anne' as an email breaks two rules that share one
   * text.
   */
  protected messagesOf({ name, label, messages = [] }: PersonalField): string[] {
    const control = this.form().controls[name];
    if (control.hasError('required')) return [`${label} is required.`];
    if (control.hasError('unknown')) return ['Please choose one from the list.'];
    return [...new Set(messages.filter(([error]) => control.hasError(error)).map(([, text]) => text))];
  }

  /**
   * Finds the input directive by the identity of its control. A field without such a directive
   * gives ''.
   */
  protected refusalOf(name: PersonalField['name']): string {
    const control = this.form().controls[name];
    return (
      this.freeTexts()
        .find(({ ngControl }) => ngControl.control === control)
        ?.refusal() ?? ''
    );
  }

  protected typeEntered(): void {
    this.hadType = Boolean(this.idType());
  }

  /** The number goes with its type. One that never had any stays as it was stored. */
  protected typeLeft(): void {
    // In the profile, a PAN Card on entering and no type on leaving empties the number. In the
    // registration the number is never locked, so it stays.
    if (this.hadType && this.isNumberLocked()) this.forgetNumber();
  }

  protected forgetNumber(): void {
    // The default value is left as it was, so a later reset without a value brings the stored
    // number back.
    this.form().controls.cardNo.reset('');
  }
}
