import { TestBed } from '@angular/core/testing';
import { FORM, FormProfile } from '../form/form-profile';
import { FieldValue } from '../form/form-record';
import { FormServices } from '../form/form-services';
import { RawFields, formAtWork, optionsOf } from '../testing/form-fixture';
import { FieldGridComponent } from './field-grid/field-grid.component';
import { OperationCall } from './field-place';

async function draw(fields: RawFields, profile: FormProfile = FORM, values: Readonly<Record<string, FieldValue>> = {}) {
  const { scope, rules, services } = formAtWork(fields, profile, values);
  TestBed.configureTestingModule({ providers: [{ provide: FormServices, useValue: services }] });
  const fixture = TestBed.createComponent(FieldGridComponent);
  fixture.componentRef.setInput('scope', scope);
  fixture.componentRef.setInput('rules', rules);
  const calls: OperationCall[] = [];
  fixture.componentInstance.called.subscribe((call) => calls.push(call));
  await fixture.whenStable();

  const element = fixture.nativeElement as HTMLElement;
  const find = <Found extends HTMLElement>(selector: string) => element.querySelector<Found>(selector)!;
  return {
    scope,
    services,
    calls,
    element,
    find,
    async type(id: string, text: string) {
      const field = find<HTMLInputElement>(`[name="${id}"]`);
      field.value = text;
      field.dispatchEvent(new Event('input', { bubbles: true }));
      field.dispatchEvent(new Event('change', { bubbles: true }));
      field.dispatchEvent(new Event('blur'));
      await fixture.whenStable();
    },
    async press(selector: string) {
      find(selector).click();
      await fixture.whenStable();
    },
  };
}

it('draws every field that is shown, and leaves the cells of the others empty', async () => {
  const types = ['text', 'select', 'textarea', 'date', 'multi_select', 'radio', 'toggle', 'checkbox', 'p', 'h2', 'hr'];
  const { element } = await draw(
    Object.fromEntries([...types, 'session', 'button', 'nonsense'].map((type) => [type, { type }])),
  );
  const cells = [...element.querySelectorAll('app-field-cell')];
  expect(cells.map(({ childElementCount }) => childElementCount)).toEqual([...types.map(() => 1), 0, 0, 0]);
  expect(cells.map(({ className }) => className)).toEqual([
    ...types.map((type) => (['p', 'h2', 'hr'].includes(type) ? 'full' : 'half')),
    'half',
    'half',
    'half',
  ]);
});

it.each([
  [{ mandatory: 'Y' }, '', ['f required']],
  [{ defaults: { minlength: '3' } }, 'ab', ['ERROR_MIN_INPUT_REQUIRED 3 ERROR_CHARACTERS_REQUIRED']],
  [{ validations: { 'validation-regex': '[a-z]+' } }, '1', ['PATTERN_ERR']],
  [{ type: 'number', defaults: { max: 100 } }, '101', ['ERROR_MAX_VALUE 100']],
  [{ type: 'email' }, 'me@there', []],
])('a field that is %o tells of "%s" once it was left', async (field, text, lines) => {
  const { element, find, type } = await draw({ f: field });
  expect(element.querySelectorAll('mat-error')).toHaveLength(0);
  await type('f', text);
  expect([...element.querySelectorAll('mat-error')].map(({ textContent }) => textContent)).toEqual(lines);
  expect(find('input').getAttribute('aria-invalid')).toBe(text ? 'true' : null);
  expect(find('[data-invalid]')).not.toBeNull();
});

it('asks the screen for what a choice leads to, after the choice stands', async () => {
  const choices = [
    { key: '1', label: 'One', action: 'ui@one' },
    { key: '2', label: 'Two', action: 'ui@two' },
  ];
  const { scope, calls, press } = await draw({
    way: { type: 'radio', onClick: 'setRadioBtn', defaults: { 'group-data-radio': choices } },
  });
  await press('mat-radio-button:last-child input');
  expect(scope.value('way')).toBe('2');
  expect(calls).toEqual([{ operation: 'setRadioBtn', id: 'way', key: '2', action: 'ui@two' }]);
});

it('searches a long list by typing, and drops what was never chosen', async () => {
  const { scope, find, type } = await draw({ list: { type: 'select', options: optionsOf(...'123456') } });
  expect(find('input[name="list"]')).not.toBeNull();
  await type('list', 'Opt');
  expect(scope.value('list')).toBe('');
});
