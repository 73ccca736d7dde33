/*
 * Builds the reactive form of either screen from the rows of PERSONAL_FIELDS, and keeps the rules
 * of the ID number in step with the chosen ID type.
 */
import { FormControl, FormGroup } from '@angular/forms';
import type { ListOption } from '../../form-engine/form/form-metadata';
import { idNumberRules } from './id-number';
import { ChoiceName, PERSONAL_FIELDS, PersonalScreen, TextName } from './personal-field-table';

export type PersonalControls = Record<TextName, FormControl<string>> &
  Record<ChoiceName, FormControl<ListOption | null>> & { birthDate: FormControl<Date | null> };
export type PersonalForm = FormGroup<PersonalControls>;

/** An empty text is "", a missing choice or date null. */
export type PersonalDetails = Record<TextName, string> &
  Record<ChoiceName, ListOption | null> & { birthDate: Date | null };

/** A reset brings back the start values. */
export function personalForm(screen: PersonalScreen, start: Partial<PersonalDetails> = {}): PersonalForm {
  const controls = PERSONAL_FIELDS[screen].map(({ kind, name, rules }) => [
    name,
    new FormControl(start[name] ?? (kind === 'text' ? '' : null), { nonNullable: true, validators: [...rules] }),
  ]);
  const form = new FormGroup(Object.fromEntries(controls) as PersonalControls);
  const { govtId, cardNo } = form.controls;
  const followType = () => {
    // Replaces the rules of the former type, but does not check the number again; the next line
    // does. '123' fails for a PAN Card and passes for a Ration Card.
    cardNo.setValidators(idNumberRules(govtId.value));
    cardNo.updateValueAndValidity();
  };
  // Needed once by hand, since valueChanges does not report the start value.
  followType();
  govtId.valueChanges.subscribe(followType);
  return form;
}
