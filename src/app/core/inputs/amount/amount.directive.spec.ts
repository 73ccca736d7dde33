import { ChangeDetectionStrategy, Component } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { AmountDirective } from './amount.directive';

@Component({
  template: `
    <input id="rupees" amount="rupees" [formControl]="controls.rupees" />
    <input id="paise" amount="paise" [formControl]="controls.paise" />
    <input id="number" amount="paise" asNumber [formControl]="controls.number" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [AmountDirective, ReactiveFormsModule],
})
class AmountsComponent {
  readonly controls = {
    rupees: new FormControl<unknown>(''),
    paise: new FormControl<unknown>(''),
    number: new FormControl<unknown>(''),
  };
}

describe('the field of amounts', () => {
  let fixture: ComponentFixture<AmountsComponent>;

  beforeEach(async () => {
    fixture = TestBed.createComponent(AmountsComponent);
    await fixture.whenStable();
  });

  const field = (id: string) => (fixture.nativeElement as HTMLElement).querySelector<HTMLInputElement>(`#${id}`)!;

  function enter(id: 'rupees' | 'paise' | 'number', strokes: Iterable<string>) {
    const input = field(id);
    const control = fixture.componentInstance.controls[id];
    control.reset('');
    for (const stroke of strokes) {
      input.value += stroke;
      input.dispatchEvent(new Event('input', { bubbles: true }));
    }
    const { value, errors } = control;
    input.dispatchEvent(new Event('blur'));
    return errors ? Object.keys(errors).join() : [value, input.value];
  }

  it.each<[text: string, rupees: string, paise?: string, number?: number]>([
    ['100.00', '100', '100.00', 100],
    ['100.', '100', '100'],
    ['99.50', 'paise', '99.50', 99.5],
    ['1,25,000', '125000'],
    ['1,250.50', 'paise', '1250.50', 1250.5],
    ['₹ 500', '500'],
    ['1 250', '1250'],
    ['٥٠', '50'],
    ['৫০০', '500'],
    ['1e5', 'numberOnly'],
    ['Infinity', 'numberOnly'],
    ['99,50', 'numberOnly'],
    ['12345678901234567', 'numberOnly'],
  ])('"%s", typed or pasted', (text, rupees, paise = rupees, number = Number(rupees)) => {
    const outcome = (kept: string) => (/[a-z]/i.test(kept) ? kept : [kept, kept]);
    for (const strokes of [text, [text]]) {
      expect(enter('rupees', strokes)).toEqual(outcome(rupees));
      expect(enter('paise', strokes)).toEqual(outcome(paise));
      const [value] = [enter('number', strokes)].flat();
      expect(value).toEqual(Number.isNaN(number) ? 'numberOnly' : number);
    }
  });

  it.each([
    ['9000', '4,7', '479000'],
    ['90', '4,71', '47190'],
  ])('keeps the caret before "%s" while "%s" is typed there', (standing, keys, result) => {
    const input = field('rupees');
    input.value = standing;
    input.setSelectionRange(0, 0);
    for (const key of keys) {
      input.setRangeText(key, input.selectionStart!, input.selectionEnd!, 'end');
      input.dispatchEvent(new Event('input', { bubbles: true }));
    }
    expect(fixture.componentInstance.controls.rupees.value).toBe(result);
  });

  it.each(['0', '0.00'])('has room for what is typed where %s stands', (preset) => {
    const [input, control] = [field('paise'), fixture.componentInstance.controls.paise];
    const visit = (typed = '') => {
      input.dispatchEvent(new Event('focus'));
      input.value = typed + input.value;
      if (typed) input.dispatchEvent(new Event('input', { bubbles: true }));
      input.dispatchEvent(new Event('blur'));
      return [control.value, input.value];
    };
    control.setValue(preset);
    expect([visit(), visit('10000'), visit('1')]).toEqual([
      [preset, preset],
      ['10000', '10000'],
      ['110000', '110000'],
    ]);
  });

  it.each([
    ['paise', '0', ''],
    ['number', 0, null],
  ])('lets a preset 0 be deleted, in the field of %s', (id, preset, left) => {
    const [input, control] = [field(id), fixture.componentInstance.controls[id as 'paise' | 'number']];
    control.setValue(preset);
    input.dispatchEvent(new Event('focus'));
    input.dispatchEvent(new InputEvent('beforeinput', { inputType: 'deleteContentBackward' }));
    input.dispatchEvent(new Event('blur'));
    expect([control.value, control.dirty, input.value]).toEqual([left, true, '']);
  });

  it('keeps a minus, for the checks to object to', () => {
    expect(enter('rupees', '-50')).toBe('numberOnly');
    expect(enter('number', '-50')).toEqual([-50, '-50']);
  });

  it('leaves a stored amount as it is until it is changed', () => {
    const { rupees } = fixture.componentInstance.controls;
    rupees.setValue('250.50');
    field('rupees').dispatchEvent(new Event('blur'));
    expect([rupees.value, rupees.errors, field('rupees').value]).toEqual(['250.50', null, '250.50']);
    expect(enter('rupees', ['250.5'])).toBe('paise');
  });
});
