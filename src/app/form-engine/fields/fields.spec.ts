/*
 * Draws whole grids of fields in a test bed and uses them as a user would, through DOM events,
 * then compares the record, the page and the calls to the screen. A helper builds scope, rules and
 * services from raw fields, mounts the grid and returns these along with ways to type and press.
 * Changes reach the page only once Angular is stable, so the tests wait before they read it. Lists
 * that open are looked for in the whole document, the rest within the grid.
 */
import { ApplicationRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { Raw } from '../../core/request/answer';
import { CHILD_ROW, CHILD_STEP, FORM, FormProfile, LOGIN, RECORD, REPORT } from '../form/form-profile';
import { FormServices } from '../form/form-services';
import { FieldValue, keysOf } from '../form/held-value';
import { RawFields, formAtWork, optionsOf } from '../testing/form-fixture';
import { FieldComponent } from './field-component';
import { FieldGridComponent } from './field-grid/field-grid.component';
import { OperationCall } from './field-place';

/**
 * Fields are keyed by id, and values is what the record holds before anything is drawn.
 */
async function draw(fields: RawFields, profile: FormProfile = FORM, values: Readonly<Record<string, FieldValue>> = {}) {
  const { scope, rules, services } = formAtWork(fields, profile, values);
  // The fields inject FormServices, so the fixture's services have to be provided before the
  // component is created.
  TestBed.configureTestingModule({
    providers: [{ provide: FormServices, useValue: services }, provideTranslateService()],
  });
  const fixture = TestBed.createComponent(FieldGridComponent);
  // Both inputs are required, and reading one before it is set throws; they are set before the
  // first change detection.
  fixture.componentRef.setInput('scope', scope);
  fixture.componentRef.setInput('rules', rules);
  const calls: OperationCall[] = [];
  // Calls are gathered from the start, in the order in which the grid emits them.
  fixture.componentInstance.called.subscribe((call) => calls.push(call));
  await fixture.whenStable();

  const element = fixture.nativeElement as HTMLElement;
  // The exclamation mark only quiets the compiler: without a match this still returns null, which
  // the test of the emptying icon relies on.
  const find = <Found extends HTMLElement>(selector: string) => element.querySelector<Found>(selector)!;
  return {
    scope,
    services,
    calls,
    element,
    find,
    settle: () => fixture.whenStable(),
    /** Without a text the user only passes through. */
    async type(id: string, text?: string) {
      const field = find<HTMLInputElement>(`[name="${id}"]`);
      field.dispatchEvent(new Event('focus'));
      // An empty text still counts as typed and sends an input event; only undefined skips it.
      if (text !== undefined) {
        field.value = text;
        field.dispatchEvent(new Event('input', { bubbles: true }));
        // Settles before the blur, so that leaving the field meets a record and a view that know
        // the new text.
        await fixture.whenStable();
      }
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
  // Eleven types have a component and fill their cells; the last three have none, yet keep a cell
  // with no child.
  expect(cells.map(({ childElementCount }) => childElementCount)).toEqual([...types.map(() => 1), 0, 0, 0]);
  // A type without an entry in the table gets half a row.
  expect(cells.map(({ className }) => className)).toEqual([
    ...types.map((type) => (['p', 'h2', 'hr'].includes(type) ? 'full' : 'half')),
    'half',
    'half',
    'half',
  ]);
});

// A profile that keeps hidden cells goes through all fields but those of type hidden, so three
// fields leave two cells: an empty one for the text and a filled one for the check box. The other
// profile draws only shown fields, hence no cells.
it.each<[string, FormProfile, number[]]>([
  ['takes away', FORM, []],
  // Check boxes stand there all the same.
  ['empties', CHILD_STEP, [0, 1]],
])('%s the cells of what rules hide', async (_, profile, filled) => {
  const { scope, element } = await draw({ a: {}, tick: { type: 'checkbox' }, secret: { type: 'hidden' } }, profile);
  scope.apply(['a', 'tick', 'secret'].map((id) => ({ id, shown: false })));
  await TestBed.inject(ApplicationRef).whenStable();
  const cells = [...element.querySelectorAll('app-field-cell')];
  expect(cells.map(({ childElementCount }) => childElementCount)).toEqual(filled);
});

// Each row holds a field, what is typed and the lines shown after the blur. The numbers lie just
// past a limit where there is one: two characters where three are needed, 101 where 100 is the
// most.
it.each([
  [{ mandatory: 'Y' }, '', ['f required']],
  [{ defaults: { minlength: '3' } }, 'ab', ['ERROR_MIN_INPUT_REQUIRED 3 ERROR_CHARACTERS_REQUIRED']],
  [{ validations: { 'validation-regex': '[a-z]+' } }, '1', ['PATTERN_ERR']],
  [{ type: 'number', defaults: { max: 100 } }, '101', ['ERROR_MAX_VALUE 100']],
  [{ type: 'number', defaults: { min: 1 } }, '-50', ['ERROR_MIN_VALUE 1']],
  [{ type: 'number' }, '1e5', ['PATTERN_ERR']],
  [{ type: 'email' }, 'me@there', ['PATTERN_ERR']],
])('a field that is %o tells of "%s" once it was left', async (field, text, lines) => {
  const { element, find, type } = await draw({ f: field });
  expect(element.querySelectorAll('mat-error')).toHaveLength(0);
  await type('f', text);
  expect([...element.querySelectorAll('mat-error')].map(({ textContent }) => textContent)).toEqual(lines);
  // Material leaves aria-invalid off a required input that is empty, so the first row expects null
  // although the field is wrong.
  expect(find('input').getAttribute('aria-invalid')).toBe(text ? 'true' : null);
  // This mark follows isWrong alone, whereas the lines above also wait until the field was left.
  expect(find('[data-invalid]')).not.toBeNull();
});

// Blanks, a country code and decimals go, but a leading zero stays, as the last row shows.
it.each([
  [5, '100.00', '100'],
  [6, '700 001', '700001'],
  [10, '+91 98765 43210', '9876543210'],
  [12, '9123 4567 8901', '912345678901'],
  [undefined, '033-2214 5600', '03322145600'],
])('a field for %s digits takes "%s" as it is printed', async (maxlength, text, kept) => {
  const { scope, find, type } = await draw({ f: { type: 'tel', defaults: { maxlength } } });
  await type('f', text);
  // The input must carry no maxlength, since a browser would cut the pasted text before it is
  // tidied: at 10 characters "+91 98765 43210" would end after "+91 98765 " and lose five digits.
  expect([scope.value('f'), find('input').getAttribute('maxlength')]).toEqual([kept, null]);
});

// Only the plain text is cut by the browser. An address or a password that lost its end unnoticed
// would be a wrong one.
it.each([
  ['text', '8'],
  ['email', null],
  ['password', null],
])('cuts what is pasted into a field of type %s at %s characters', async (type, most) => {
  const { find } = await draw({ f: { type, maxLen: 8 } });
  expect(find('input').getAttribute('maxlength')).toBe(most);
});

// Here the id makes the difference, as the type is text: of twelve digits the leading 91 goes and
// ten are kept, and again no maxlength is set.
it('takes a mobile number for the codes, also where the servers describe a text', async () => {
  const { scope, find, type } = await draw({ mob: { type: 'text', defaults: { maxlength: 10 } } });
  await type('mob', '919876543210');
  expect([scope.value('mob'), find('input').getAttribute('maxlength')]).toEqual(['9876543210', null]);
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
  // Matches only the named properties, because the call also carries its undo function.
  expect(calls).toMatchObject([{ operation: 'setRadioBtn', id: 'way', key: '2', action: 'ui@two' }]);

  // Undo sets the value from before the choice and tells the rules again; nothing was chosen
  // before, so the record goes back to undefined.
  calls[0]!.undo!();
  expect(scope.value('way')).toBeUndefined();
});

// A browser sends no change event for a radio button that is already checked, so a second press
// has to be noticed in another way.
it('asks for it again when the choice that stands is pressed, once for each press', async () => {
  const choices = [{ key: '1', label: 'One', action: 'ui@one' }];
  const way = { type: 'radio', onClick: 'setRadioBtn', defaults: { 'group-data-radio': choices } };
  // The record holds the number 1 while the key is the text "1"; the two must count as the same
  // choice, and the press must not turn one into the other.
  const { scope, calls, press } = await draw({ way }, RECORD, { way: 1 });
  await press('mat-radio-button input');
  await press('mat-radio-button input');
  expect(calls.map(({ action }) => action)).toEqual(['ui@one', 'ui@one']);
  expect(scope.value('way')).toBe(1);
});

// Guards the speed of typing in large forms: a key press in one field must not have the views of
// the other eight checked.
it('checks the view of no other field at a key press', async () => {
  const kinds = ['text', 'select', 'textarea', 'date', 'multi_select', 'radio', 'toggle', 'checkbox', 'number'];
  const { find } = await draw(Object.fromEntries(kinds.map((type) => [type, { type, mandatory: 'Y' }])));
  // The kit's fields ask it whenever their view is checked.
  const asked = vi.spyOn(FieldComponent.prototype, 'isErrorState');
  const field = find<HTMLInputElement>('[name="text"]');
  field.value = 'a';
  field.dispatchEvent(new Event('input', { bubbles: true }));
  await TestBed.inject(ApplicationRef).whenStable();
  // The contexts are the objects on which the method was called, so their ids tell which fields
  // were checked. The spy is set after drawing, which keeps the first checks out.
  expect(new Set(asked.mock.contexts.map((field) => (field as FieldComponent).field.id))).toEqual(new Set(['text']));
});

describe('a list that others follow', () => {
  // The list names next as its dependant, so a change of the list empties next. Spreading the
  // string gives six options with the keys 1 to 6.
  const FOLLOWED = {
    list: { type: 'select', mandatory: 'N', options: optionsOf(...'123456'), dependOn: 'next' },
    next: {},
  };
  const CHOSEN = { list: '2', next: 'kept' };

  // With undefined the user only passes through, and both values stay. "Opt" is no option's full
  // text, so leaving the field empties the list and with it what follows.
  it.each([
    ['left as it was', undefined, '2', 'kept'],
    ['typed over without a choice', 'Opt', '', ''],
  ])('%s', async (_, typed, key, next) => {
    const { scope, find, type } = await draw(FOLLOWED, FORM, CHOSEN);
    expect(find<HTMLInputElement>('[name="list"]').value).toBe('Option 2');
    await type('list', typed);
    expect([keysOf(scope.value('list')).join(), scope.value('next')]).toEqual([key, next]);
  });

  it('is not filled by a service while it is typed into', async () => {
    const { scope, services, find, type } = await draw({ ...FOLLOWED, grn: { onChange: 'check' }, payer: {} });
    // A subject lets the test decide when the service answers: after the user has begun to type
    // into the list.
    const answer = new Subject<Raw>();
    services.answers = { check: answer };
    await type('grn', '1');
    const list = find<HTMLInputElement>('[name="list"]');
    list.value = 'Opt';
    list.dispatchEvent(new Event('input'));
    answer.next({ status: 'S', data: [{ list: '3', payer: 'Rama' }] });
    // The half-typed text stands in the record and is not replaced by the 3, while the rest of the
    // same answer still arrives.
    expect([scope.value('list'), scope.value('payer')]).toEqual(['Opt', 'Rama']);
  });

  it('is emptied by its icon, with what follows it', async () => {
    const { scope, press } = await draw(FOLLOWED, FORM, CHOSEN);
    await press('[matSuffix]');
    expect([scope.value('list'), scope.value('next')]).toEqual(['', '']);
  });
});

it('offers to empty a list where that leads somewhere', async () => {
  const offers = async (profile: FormProfile, field: object, keys = '123') => {
    // Each offer draws a form of its own, and a test bed that was already used can't be configured
    // again without a reset.
    TestBed.resetTestingModule();
    const list = { type: 'select', mandatory: 'N', options: optionsOf(...keys), ...field };
    return (await draw({ list }, profile, { list: '1' })).find('[matSuffix]') !== null;
  };
  expect(await offers(FORM, {})).toBe(true);
  // Only the number of options differs from the row above: three give the icon, two don't.
  expect(await offers(FORM, {}, '12')).toBe(false);
  // The field is spread last, so this undefined replaces the N of the list: the icon needs an
  // explicit N here.
  expect(await offers(FORM, { mandatory: undefined })).toBe(false);
  expect(await offers(FORM, { disabled: 'Y' })).toBe(false);
  expect(await offers(CHILD_ROW, { mandatory: 'Y', readonly: 'E' })).toBe(false);
  // In a report even a single option can be emptied, unless the list is mandatory.
  expect(await offers(REPORT, {}, '1')).toBe(true);
  expect(await offers(REPORT, { mandatory: 'Y' }, '1')).toBe(false);
});

it('shows a default once its list has come', async () => {
  const office = { type: 'select', options: { lov: { id: 'offices', req: {} } }, defaults: { value: '3' } };
  const { scope, find } = await draw({ office }, REPORT, { office: '3' });
  const shown = () => find('mat-select').textContent.trim();
  // The value 3 is already in the record, but without options there is no text for it, so the
  // label is seen.
  expect(shown()).toBe('office');
  scope.apply([{ id: 'office', options: optionsOf('3', '4') }]);
  await TestBed.inject(ApplicationRef).whenStable();
  expect(shown()).toBe('Option 3');
});

it('says why a mandatory list is empty, also once it was left', async () => {
  const { scope, element, find } = await draw({ office: { type: 'select', mandatory: 'Y' } });
  scope.apply([{ id: 'office', noOptions: 'No offices' }]);
  // Sent to mat-select itself, which is the element that takes the focus; there is no input inside
  // it.
  find('mat-select').dispatchEvent(new Event('blur'));
  await TestBed.inject(ApplicationRef).whenStable();
  expect(element.textContent).toContain('No offices');
  // Both have to be there: the message that the field is required must not push out the reason why
  // nothing can be chosen.
  expect(element.textContent).toContain('office required');
});

// The request of the office list contains :number, which is filled from the field of that id, so a
// changed number loads the list again.
it('asks no service and reloads no list when the user only passes through a field', async () => {
  const list = { lov: { id: 'offices', req: { of: ':number' } } };
  const { scope, services, type } = await draw(
    { number: { type: 'number', dependOn: 'office' }, office: { type: 'select', options: list } },
    FORM,
    { number: 5 },
  );
  services.lists['offices'] = optionsOf('1', '2');
  await type('number');
  // Focus and blur without input leave the 5 as it was, so nothing is asked.
  expect(services.asked).toEqual([]);
  await type('number', '6');
  // The request carries the number 6 and not the text that was typed, and goes out once.
  expect(services.asked).toEqual([['offices', { of: 6 }]]);
  expect(scope.state('office')?.options()).toHaveLength(2);
});

it('leaves the choice of a sign-in to the form that opens', async () => {
  const choices = ['1', '2'].map((key) => ({ key, label: key, action: `ui@${key}` }));
  const way = { type: 'radio', onClick: 'setRadioBtn', defaults: { 'group-data-radio': choices } };
  const { scope, calls, find, press } = await draw({ way }, LOGIN, { way: '1' });
  await press('mat-radio-button:last-child input');
  // The browser checks the pressed button by itself, so the test also looks at the first one: it
  // has to be checked again, in line with the unchanged record.
  expect([scope.value('way'), find<HTMLInputElement>('mat-radio-button input').checked]).toEqual(['1', true]);
  expect(calls).toHaveLength(1);
});

// The three steps go from open over closed to partly; readonly E closes a field only in the last
// two.
it('closes a stored record until it is to be edited, and then what may not change', async () => {
  const { scope, find } = await draw({ free: {}, kept: { readonly: 'E' }, way: { type: 'toggle' } }, RECORD);
  const closed = async () => {
    await TestBed.inject(ApplicationRef).whenStable();
    return ['free', 'kept'].filter((id) => find<HTMLInputElement>(`[name="${id}"]`).disabled);
  };
  expect(await closed()).toEqual([]);
  scope.editing.set('closed');
  expect(await closed()).toEqual(['free', 'kept']);
  scope.editing.set('partly');
  expect(await closed()).toEqual(['kept']);
});

const manyOptions = optionsOf(...Array.from({ length: 300 }, (_, at) => `${at + 1}`));
/**
 * Material draws its panels in an overlay outside the grid's element, so options are sought in the
 * whole document.
 */
const offered = () => [...document.querySelectorAll<HTMLElement>('mat-option')];

// With 35 options the list is five longer than a page of 30. Scrolling raises the limit to 60, and
// all 35 are drawn.
it.each([true, false])('leads to the end of a long list, whether it is searched or not: %s', async (isSearched) => {
  const defaults = { multiSelectDropdownSettings: { allowSearchFilter: isSearched } };
  const { find, settle } = await draw({ f: { type: 'multi_select', options: manyOptions.slice(0, 35), defaults } });
  find('input').click();
  await settle();
  document.querySelector('.searched-list')!.dispatchEvent(new Event('scroll'));
  await settle();
  expect(offered()).toHaveLength(35);
});

it.each(['select', 'multi_select'])('offers only what is sought in a long list (%s)', async (type) => {
  const { scope, find, settle } = await draw({ f: { type, options: manyOptions } });
  const input = find<HTMLInputElement>('input');
  const seek = async (text: string) => {
    input.value = text;
    for (const event of ['input', 'keyup']) input.dispatchEvent(new Event(event, { bubbles: true }));
    // So long a list of one choice waits for the next letter.
    await new Promise((resolve) => setTimeout(resolve, 700));
    await settle();
  };
  input.focus();
  // The letters are swapped on purpose, so nothing matches.
  await seek('Otpion 29');
  expect(offered()).toEqual([]);
  // Options that arrive during a search must be narrowed as well; otherwise 299 of them would
  // appear under a text that fits none.
  scope.apply([{ id: 'f', options: manyOptions.slice(0, 299) }]);
  await settle();
  expect(offered()).toEqual([]);
  // As phones' keyboards write it.
  await seek('option 150 ');
  expect(offered()).toHaveLength(1);
});

it('finds several options of a long list by typing, as many as it allows', async () => {
  const defaults = { multiSelectDropdownSettings: { singleSelection: false, limitSelection: 2 } };
  const { scope, find, settle } = await draw({ f: { type: 'multi_select', options: manyOptions, defaults } });
  const input = find<HTMLInputElement>('input');
  const choose = async (text: string) => {
    input.dispatchEvent(new Event('focusin'));
    input.value = text;
    input.dispatchEvent(new Event('input', { bubbles: true }));
    await settle();
    offered()[0]!.click();
    await settle();
  };
  input.click();
  await settle();
  // Only the first page is drawn, not all 300.
  expect(offered().length).toBeLessThan(100);
  // The blank before the number ties it to the start: "n 29" fits Option 29 and 290 to 299 but not
  // 129, and 29 comes first.
  await choose('n 29');
  await choose('n 299');
  expect(keysOf(scope.value('f'))).toEqual(['29', '299']);
  input.click();
  await settle();
  // Two of two are chosen, so nothing more is offered until one is removed.
  expect(offered()).toEqual([]);
  // Matches the end of the label, so the button of Option 299 is not hit.
  find('[aria-label$="Option 29"]').click();
  await settle();
  expect(keysOf(scope.value('f'))).toEqual(['299']);
});
