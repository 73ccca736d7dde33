import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { Config } from '../employee-configuration/config';
import { EqualValidator } from './equal-validator.directive';
import { MinuteSecondsPipe } from './minute-seconds.pipe';
import { NumberOnlyDirective } from './number-only.directive';

@Component({
  template: `
    <form [formGroup]="form">
      <input id="typed" formControlName="typed" [numberOnly]="type()" [length]="length()" />
      <input id="again" formControlName="again" [validateEqual]="other()" />
      <input id="digits" formControlName="digits" numberOnly="number" />
    </form>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [ReactiveFormsModule, NumberOnlyDirective, EqualValidator],
})
class FieldsComponent {
  readonly type = signal('mobile');
  readonly length = signal<number | undefined>(undefined);
  readonly other = signal('typed');
  readonly form = new FormGroup({
    typed: new FormControl('', { nonNullable: true }),
    again: new FormControl('', { nonNullable: true }),
    digits: new FormControl('', { nonNullable: true }),
  });
}

describe('the fields of codes and numbers', () => {
  let fixture: ComponentFixture<FieldsComponent>;

  beforeEach(async () => {
    fixture = TestBed.createComponent(FieldsComponent);
    await fixture.whenStable();
  });

  const controls = () => fixture.componentInstance.form.controls;
  const field = (id: string) => (fixture.nativeElement as HTMLElement).querySelector<HTMLInputElement>(`#${id}`)!;

  /** As a paste or the browser's own filling-in: one input event, no key. */
  function fill(id: string, text: string, caret = text.length): HTMLInputElement {
    const input = field(id);
    input.value = text;
    input.setSelectionRange(caret, caret);
    input.dispatchEvent(new Event('input', { bubbles: true }));
    return input;
  }

  it.each<[type: string, length: number | undefined, text: string, kept: string, valid: boolean]>([
    ['mobile', undefined, '98765 43210', '9876543210', true],
    ['mobile', undefined, '+91 98765-43210', '9876543210', true],
    ['mobile', undefined, '09876543210', '9876543210', true],
    ['mobile', undefined, '919876543210', '9876543210', true],
    ['mobile', undefined, '0091 98765 43210', '9876543210', true],
    ['mobile', undefined, '9198765432', '9198765432', true],
    // Pasted twice.
    ['mobile', undefined, '91987654329198765432', '9198765432', true],
    ['mobile', undefined, '0598765432', '98765432', false],
    ['mobile', undefined, '59876543210', '987654321', false],
    // The beginnings of a country code, while it is typed.
    ['mobile', undefined, '00', '00', false],
    ['mobile', undefined, '0987654321', '0987654321', false],
    ['mobile', undefined, '91987654321', '91987654321', false],
    ['mobile', undefined, '987654321', '987654321', false],
    ['mobile', undefined, '', '', true],
    ['mpin', undefined, '12a345', '1234', true],
    ['mpin', undefined, '1 2 3', '123', false],
    ['mpin', 6, '1234567', '123456', true],
    ['otp', undefined, 'OTP-1234567', '123456', true],
    ['otp', 4, '123456', '1234', true],
    // Whole numbers, with the paise that amounts are copied with.
    ['number', undefined, '100.00', '100', true],
    ['number', 12, '₹ 1,00,000.50/-', '100000', true],
    ['number', 12, '20.0000', '20', true],
    ['number', 10, '100.00', '100', true],
    ['number', 10, '6,00,00,000.00', '60000000', true],
    // Some people write mobile numbers in groups.
    ['number', 10, '98300123.45', '9830012345', true],
    ['number', 10, '91 98300123.00', '9830012300', true],
    ['number', undefined, 'Rs. 1,200', '1200', true],
    ['number', undefined, '033.2214.5600', '03322145600', true],
    ['number', 10, '+91.98765.43210', '9876543210', true],
    ['number', 15, '1234567890123456', '123456789012345', true],
    ['number', 15, '1', '1', true],
    ['number', 10, '+91 98765 43210', '9876543210', true],
    ['number', 10, '৯৮৭৬৫ ৪৩২১০', '9876543210', true],
    // Aadhaar numbers, pincodes and landlines keep every digit.
    ['number', 12, '9123 4567 8901', '912345678901', true],
    ['number', 6, '700 001', '700001', true],
    ['number', 11, '033 2214 5600', '03322145600', true],
    ['mobileNo', undefined, 'room 5', 'room 5', true],
  ])('%s, length %s: "%s" leaves "%s"', async (type, length, text, kept, valid) => {
    fixture.componentInstance.type.set(type);
    fixture.componentInstance.length.set(length);
    await fixture.whenStable();

    const input = fill('typed', text);
    input.dispatchEvent(new Event('blur'));

    expect([input.value, controls().typed.value]).toEqual([kept, kept]);
    expect(controls().typed.errors).toEqual(valid ? null : { pattern: true });
  });

  it.each(['+919876543210', '00919876543210', '919876543210', '09876543210', '0919876543210', '9198765432'])(
    'yields the mobile number when %s is typed key by key',
    (text) => {
      const input = field('typed');
      for (const key of text) fill('typed', input.value + key);
      expect(controls().typed.value).toBe(text.slice(-10));
    },
  );

  it.each([
    ['100.00', '100', undefined],
    ['100.00', '100', 10],
    ['98765.43210', '9876543210', undefined],
    ['91.98765.43000', '9876543000', 10],
    ['98300123.45', '9830012345', 10],
  ])('takes %s key by key for %s (length %s)', async (text, taken, length) => {
    fixture.componentInstance.type.set('number');
    fixture.componentInstance.length.set(length);
    await fixture.whenStable();

    const input = field('typed');
    for (const key of text) fill('typed', input.value + key);
    expect(controls().typed.value).toBe(taken);
    input.dispatchEvent(new Event('blur'));
    expect(input.value).toBe(taken);
  });

  it('takes the length of an MPIN from the configuration at each input', () => {
    fixture.componentInstance.type.set('mpin');
    fixture.detectChanges();
    TestBed.inject(Config).parseJSONObject({ config: [{ key: 'mpinLength', val: '6' }] });

    expect(fill('typed', '1234567').value).toBe('123456');
    fill('typed', '1234');
    expect(controls().typed.errors).toEqual({ pattern: true });
  });

  it('checks again when the required length changes', async () => {
    fixture.componentInstance.type.set('otp');
    await fixture.whenStable();
    fill('typed', '1234');
    expect(controls().typed.valid).toBe(false);

    fixture.componentInstance.length.set(4);
    await fixture.whenStable();
    expect(controls().typed.valid).toBe(true);
  });

  it('keeps the caret where the user edits', () => {
    const input = fill('digits', '12x34', 3);
    expect([input.value, input.selectionStart]).toEqual(['1234', 2]);
  });

  it('lets enclosing elements hear only of input that was taken whole', () => {
    const heard = vi.fn();
    (fixture.nativeElement as HTMLElement).addEventListener('input', heard);

    fill('digits', '12a');
    expect(controls().digits.value).toBe('12');
    expect(heard).not.toHaveBeenCalled();

    fill('digits', '123');
    expect(heard).toHaveBeenCalledTimes(1);
  });

  it('compares a confirmation again when either field changes', async () => {
    fill('typed', '9876543210');
    expect(controls().again.errors).toEqual({ validateEqual: false });
    fill('again', '9876543210');
    expect(controls().again.errors).toBeNull();

    fill('typed', '9876543211');
    expect(controls().again.errors).toEqual({ validateEqual: false });

    fixture.componentInstance.other.set('nowhere');
    await fixture.whenStable();
    expect(controls().again.errors).toBeNull();
  });
});

it.each([
  [0, '00:00'],
  [59, '00:59'],
  [120, '02:00'],
  [6000, '100:00'],
])('shows %s seconds as %s', (seconds, text) => {
  expect(new MinuteSecondsPipe().transform(seconds)).toBe(text);
});
