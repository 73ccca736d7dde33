/*
 * Checks what the number field keeps, complains of and hints at for typed values. Each case runs
 * through `typed`, which builds the field, types, leaves it and reads the outcome. No translations
 * are loaded, so the expected texts are the keys themselves.
 */
import { TestBed } from '@angular/core/testing';
import { FormControl, Validators } from '@angular/forms';
import { provideTranslateService } from '@ngx-translate/core';
import { NumberFieldComponent } from './number-field.component';

describe('a number field', () => {
  async function typed(value: string, inputs: Record<string, unknown>) {
    TestBed.configureTestingModule({ providers: [provideTranslateService()] });
    const fixture = TestBed.createComponent(NumberFieldComponent);
    const control = new FormControl('', { nonNullable: true, validators: Validators.required });
    // The case's own inputs come last and so win over these defaults.
    const all = { control, label: 'AMOUNT', maxError: 'TOO_MUCH', minError: 'TOO_LITTLE', ...inputs };
    Object.entries(all).forEach(([name, input]) => fixture.componentRef.setInput(name, input));
    // The input element and its bound control exist only after this first rendering.
    await fixture.whenStable();
    const element = fixture.nativeElement as HTMLElement;
    const field = element.querySelector('input')!;
    field.value = value;
    field.dispatchEvent(new Event('input', { bubbles: true }));
    // Leaving the field marks the control as touched; until then the base class gives no messages.
    field.dispatchEvent(new Event('blur'));
    await fixture.whenStable();
    const text = (selector: string) => [...element.querySelectorAll(selector)].map((one) => one.textContent!.trim());
    // The order matches the last three members of a case, which the test gathers as `outcome`.
    return [control.value, text('mat-error'), text('mat-hint')];
  }

  // With 5 digits '12,345' is kept as '12345' without an error; with 4 the same text is kept but
  // reported. A field with an error shows no hint, which is why 10001 above a limit of 10000
  // expects an empty last list, and 10000 itself expects the hint.
  it.each<[value: string, inputs: Record<string, unknown>, kept: string, errors: string[], hints: string[]]>([
    ['12,345', { digits: 5 }, '12345', [], []],
    // Cut, it would be another amount.
    ['12,345', { digits: 4 }, '12345', ['ERROR_LOAN_AMOUNT_REQUIRED'], []],
    ['9.5', { digits: 8 }, '9.5', ['ERROR_WHOLE_RUPEES'], []],
    ['9.5', { digits: 4, counts: true }, '9.5', ['ERROR_WHOLE_NUMBER'], []],
    ['100.5', { max: '100.50' }, '100.5', [], []],
    ['abc', { hint: 'HINT' }, 'abc', ['ERROR_LOAN_AMOUNT_REQUIRED'], []],
    ['-1', { numberError: 'PATTERN_ERR' }, '-1', ['PATTERN_ERR'], []],
    ['10001', { max: 10000, tellsMax: true }, '10001', ['TOO_MUCH 10000'], []],
    ['10000', { max: 10000, tellsMax: true }, '10000', [], ['MAX_LIM: 10000']],
    ['0', { min: 1 }, '0', ['TOO_LITTLE'], []],
    // Nothing is not too little as well.
    ['', { min: 1 }, '', ['REQUIRED'], []],
  ])('takes "%s" with %j', async (value, inputs, ...outcome) => {
    expect(await typed(value, inputs)).toEqual(outcome);
  });
});
