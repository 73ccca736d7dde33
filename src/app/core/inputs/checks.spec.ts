/*
 * Runs the input validators and compares the errors they leave on a control. The integer and
 * equality checks are called directly on bare controls. The limits, the required marker and the
 * blanks need a rendered host, because a directive adds its check to a control only when a
 * template binds the two. Those cases therefore render before they read any result.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { CustomValidators } from './custom-validators';
import { FieldModule } from './field.module';
import { Limit, MaxLimitDirective, MinLimitDirective } from './limit.directives';
import { MatFormFieldRequiredDirective } from './mat-form-field-required.directive';
import { OnlyIntegerDirective } from './number.directives';

@Component({
  template: `<input [formControl]="field" [validateMinLimit]="least()" [validateMaxLimit]="most()" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [ReactiveFormsModule, MaxLimitDirective, MinLimitDirective],
})
class LimitsComponent {
  readonly field = new FormControl<unknown>('');
  readonly least = signal<Limit>(undefined);
  readonly most = signal<Limit>(undefined);
}

describe('limits', () => {
  // Limits may be grouped text: "1,20,000.00" counts as 120000, so 900000 exceeds it. "9" passes
  // under "100", which a comparison as text would refuse. An empty value or null fails a minimum
  // of 1, while "abc" gets neither error.
  it.each<[value: unknown, least: Limit, most: Limit, error: string | undefined]>([
    ['', 1, 100, 'minLimit'],
    [null, 1, undefined, 'minLimit'],
    ['1', 1, 100, undefined],
    ['100', 1, '100', undefined],
    ['101', null, '100', 'maxLimit'],
    ['9', undefined, '100', undefined],
    ['900000', 1, '1,20,000.00', 'maxLimit'],
    ['abc', 1, 100, undefined],
    ['-5', undefined, null, undefined],
  ])('%j within %s and %s: %s', (value, least, most, error) => {
    // The rest object takes over own properties only: changeDetectorRef is there, methods of the
    // fixture's class such as whenStable are not.
    const { componentInstance: host, ...fixture } = TestBed.createComponent(LimitsComponent);
    host.least.set(least);
    host.most.set(most);
    // The limits have to reach the directives before the value is set, since setValue checks at
    // once.
    fixture.changeDetectorRef.detectChanges();

    host.field.setValue(value);

    expect(Object.keys(host.field.errors ?? {})).toEqual(error ? [error] : []);
  });

  it('are checked again when they change', async () => {
    const fixture = TestBed.createComponent(LimitsComponent);
    const { field, most } = fixture.componentInstance;
    most.set(500);
    await fixture.whenStable();
    field.setValue('400');
    expect(field.valid).toBe(true);

    // The value stays "400", so only a repeated check can turn the field invalid.
    most.set(300);
    await fixture.whenStable();
    expect(field.valid).toBe(false);
  });
});

// The type counts as well as the value: the text "3" fails, and so does null.
it.each([
  [3, true],
  [2.5, false],
  ['3', false],
  [null, false],
  [-1, true],
])('%j is an integer: %s', (value, isInteger) => {
  const errors = new OnlyIntegerDirective().validate(new FormControl(value));
  expect(errors).toEqual(isInteger ? null : { integerOnly: true });
});

// Both sides are trimmed and lower-cased, so the first pair meets as "old court house". An empty
// text never counts as a repetition, though "" and " " are equal once trimmed.
it.each([
  [' Old Court House', 'old court house ', true],
  ['Old Court House', 'New Court House', false],
  ['', ' ', false],
  [null, 'Old Court House', false],
])('%j repeats %j: %s', (value, other, repeats) => {
  const error = CustomValidators.validateEquals(new FormControl(other))(new FormControl(value));
  expect(error).toEqual(repeats ? { equals: true } : null);
});

it('marks a field that only a composed check makes required', async () => {
  @Component({
    template: `
      <mat-form-field><mat-label>Needed</mat-label><input matInput [formControl]="needed" /></mat-form-field>
      <mat-form-field><mat-label>Free</mat-label><input matInput [formControl]="free" /></mat-form-field>
    `,
    changeDetection: ChangeDetectionStrategy.OnPush,
    imports: [ReactiveFormsModule, FieldModule, MatFormFieldRequiredDirective],
  })
  class FormComponent {
    /**
     * Composing yields a new function, so hasValidator(Validators.required), which compares
     * references, finds nothing here.
     */
    readonly needed = new FormControl('', Validators.compose([Validators.required, Validators.minLength(3)]));
    readonly free = new FormControl('', Validators.compose([Validators.minLength(3)]));
  }
  const fixture = TestBed.createComponent(FormComponent);
  await fixture.whenStable();

  const marked = [...(fixture.nativeElement as HTMLElement).querySelectorAll('mat-form-field')].map(
    (field) => field.querySelector('.mat-mdc-form-field-required-marker') !== null,
  );
  expect(marked).toEqual([true, false]);
});

it('blanks fill no field that has to be filled in', async () => {
  @Component({
    template: `<input matInput [formControl]="needed" /><textarea matInput [formControl]="free"></textarea>
      <input matInput [formControl]="takesBlanks" />`,
    changeDetection: ChangeDetectionStrategy.OnPush,
    imports: [ReactiveFormsModule, FieldModule],
  })
  class FormComponent {
    /**
     * Validators.required accepts a blank as text; the error comes from BlanksDirective, which
     * finds the validator in the array by reference.
     */
    readonly needed = new FormControl(' ', [Validators.required]);
    readonly free = new FormControl(' ');
    /**
     * Wrapped by compose, the required check isn't found by hasValidator, so the blank passes.
     */
    readonly takesBlanks = new FormControl(' ', Validators.compose([Validators.required]));
  }
  const fixture = TestBed.createComponent(FormComponent);
  await fixture.whenStable();
  const { needed, free, takesBlanks } = fixture.componentInstance;
  expect([needed, free, takesBlanks].map(({ errors }) => errors)).toEqual([{ required: true }, null, null]);
});
