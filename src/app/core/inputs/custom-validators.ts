import { AbstractControl, ValidatorFn } from '@angular/forms';

const comparable = (control: AbstractControl) =>
  String(control.value ?? '')
    .trim()
    .toLowerCase();

export const CustomValidators = {
  /**
   * The control must say something else than the other, case and surrounding blanks aside. Each field of a pair
   * carries it against the other; a change of the other alone doesn't run it again.
   */
  validateEquals(other: AbstractControl): ValidatorFn {
    return (control) => {
      const text = comparable(control);
      return text && text === comparable(other) ? { equals: true } : null;
    };
  },
};
