/*
 * Exercises `ChildSteps` and its steps without drawing a panel. `stepsOf` puts the panels'
 * settings into an accordion field of a parent form and loads them, while the stubbed controller
 * answers with the fields of each child form. The tests then write values with `fill` or `choose`,
 * call the rules as a field would, and compare records, titles, totals and the messages told. Most
 * answers come synchronously, so steps can be read right after `load` or `add`; where a test needs
 * a late answer, it holds a `Subject`.
 */
import { TestBed } from '@angular/core/testing';
import { Observable, Subject, of, throwError } from 'rxjs';
import { Raw } from '../../../core/request/answer';
import { REQUEST_CONTROLLER } from '../../core/portal-services';
import { P2ResponseBody } from '../../core/request/envelope';
import { FIELD_KINDS } from '../../../form-engine/fields/field-kinds';
import { FORM } from '../../../form-engine/form/form-profile';
import { ListOption } from '../../../form-engine/form/form-metadata';
import { FormScope } from '../../../form-engine/form/form-scope';
import { readForm } from '../../../form-engine/form/read-form';
import { FakeServices, optionsOf } from '../../../form-engine/testing/form-fixture';
import { RECEIPT_KINDS } from '../form-screen/kinds/receipt-kinds';
import { ChildStep } from './child-step';
import { ChildSteps } from './child-steps';

const field = (id: string, more: object = {}) => ({ id, type: 'text', label: id, ...more });
/**
 * The amount is mandatory, so a new record of this kind is invalid until one is filled in.
 */
const ITEM = [field('item'), field('amount', { type: 'number', mandatory: 'Y' })];

const requests = { getGenericNewInsertForm: vi.fn<(body: unknown, path: string) => Observable<P2ResponseBody>>() };
/**
 * `of` answers within the subscription itself. That is why the tests can add records and count
 * them without awaiting anything.
 */
const answer = (...fields: object[]) => of({ status: 'S', data: { fields } });
/**
 * The paths asked for so far, in order; they show which child forms were requested and when.
 */
const asked = () => requests.getGenericNewInsertForm.mock.calls.map(([, path]) => path);

let services: FakeServices;

/**
 * The answers must be set before this is called, since `load` asks for the first child form at
 * once. The injection context is there for what `ChildSteps` injects.
 */
function stepsOf(type: string, ...panels: Raw[]): { children: ChildSteps; parent: FormScope } {
  const accordion = field('items', { type, defaults: { expansionPanelSettings: panels } });
  const parent = new FormScope(readForm({ type: 'parent', fields: [accordion] }), FORM);
  const children = TestBed.runInInjectionContext(() => new ChildSteps(services));
  children.load(parent);
  return { children, parent };
}

/**
 * Writes the values without telling the rules, as if a service had filled them in. What a rule
 * does with them shows when a test calls `left`, `changed` or `chosen`.
 */
function fill(step: ChildStep, values: Raw): void {
  step.scope.apply(Object.entries(values).map(([id, value]) => ({ id, value })));
}

beforeEach(() => {
  // A step reads the sign-on from the session as it is made, so one left by another test would end
  // up in its record.
  sessionStorage.clear();
  // Takes away return values as well as calls, so the default answer has to be set after it.
  vi.resetAllMocks();
  services = new FakeServices();
  requests.getGenericNewInsertForm.mockReturnValue(answer(...ITEM));
  TestBed.configureTestingModule({
    providers: [
      { provide: REQUEST_CONTROLLER, useValue: requests },
      { provide: FIELD_KINDS, useValue: RECEIPT_KINDS },
    ],
  });
});

describe('records of one kind', () => {
  // The ids and labels of the totals go together by position: `item` is added up as Items,
  // `amount` as Total.
  const settings = {
    childFormId: 'x.item',
    title: { type: 'formField', fieldId: [{ Item: 'item' }, { Due: 'amount' }] },
    disabledButton: { key: 'item', val: 'None' },
    totalFieldVisible: 'true',
    totalFieldId: ['item', 'amount'],
    totalFieldLabel: ['Items', 'Total'],
  };

  it('come and go, and the open panel with them', () => {
    const { children } = stepsOf('accordion-fixed-len', settings);
    const [first] = children.steps();
    expect(requests.getGenericNewInsertForm).toHaveBeenCalledWith({ id: { id: 'x.item' } }, 'api/ui/p/x.item');
    // A record that stands alone stays, and the user is told so.
    children.remove(first!);
    expect([services.told, children.steps()]).toEqual([["Info: Can't delete the Child Form"], [first]]);

    children.add();
    children.add();
    const [, second, third] = children.steps();
    expect(children.open()).toBe(third);
    // When the open panel goes, the one before it opens. When another goes, as the first does
    // below, the open one stays open.
    children.remove(third!);
    expect(children.open()).toBe(second);
    children.remove(first!);
    expect([children.steps(), children.open()]).toEqual([[second], second]);
  });

  it('are added up, whatever stands in them', () => {
    const { children, parent } = stepsOf('accordion-fixed-len', settings);
    children.add();
    children.add();
    const [first, ...others] = children.steps();
    fill(first!, { item: 'Chair', amount: 100 });
    fill(others[0]!, { item: '2 tables', amount: '50.55' });
    // A text counts with the number it begins with, and without one as 0. The items give 0 + 2 + 0
    // = 2, the amounts 100 + 50.55 + 100000.10 = 100150.65, with the commas passed over. Removing
    // the first record takes 100 off the total and nothing off the items.
    fill(others[1]!, { amount: '1,00,000.10' });
    const sums = () => children.totals().map(({ label, sum }) => `${label} ${sum}`);
    expect(sums()).toEqual(['Items 2', 'Total 100150.65']);
    children.remove(first!);
    expect(sums()).toEqual(['Items 2', 'Total 100050.65']);
    // The totals reach the parent's record through an effect, which runs with this tick.
    TestBed.tick();
    expect(parent.record.toModel()).toMatchObject({ totalAmt: [{ item: 2 }, { amount: 100050.65 }] });
  });

  it('tell their values in their titles, and hold back the next', () => {
    const { children } = stepsOf('accordion-fixed-len', settings);
    const [step] = children.steps();
    // Blank fields leave the title empty rather than giving labels without values.
    expect([step!.title(), children.mayAdd(), children.valid()]).toEqual([[], true, false]);
    fill(step!, { item: 'None', amount: 5 });
    expect(step!.title()).toEqual([
      { label: 'Item', value: 'None' },
      { label: 'Due', value: '5' },
    ]);
    // The two don't depend on each other: the record is complete and may be sent, but its item is
    // the value after which no further one may follow.
    expect([children.mayAdd(), children.valid()]).toEqual([false, true]);
  });

  // Both sides are compared as texts, so 0 and '0' are the same and hold back the next. A null
  // becomes an empty text, which differs from '0', and the next may come.
  it.each([
    ['0', 0, false],
    [0, '0', false],
    [0, null, true],
  ])('hold back the next at %j while %j stands there: %s', (val, amount, mayAdd) => {
    const { children } = stepsOf('accordion-fixed-len', { ...settings, disabledButton: { key: 'amount', val } });
    fill(children.steps()[0]!, { amount });
    expect(children.mayAdd()).toBe(mayAdd);
  });
});

describe('records of different kinds', () => {
  const panels = ['x.a', 'x.b', 'x.c'].map((childFormId) => ({ childFormId }));

  it('are brought one after the other, and go on where one was lost', () => {
    const first = new Subject<P2ResponseBody>();
    // The two single answers are used up in order: the first request waits for the subject, the
    // second fails.
    requests.getGenericNewInsertForm.mockReturnValueOnce(first);
    requests.getGenericNewInsertForm.mockReturnValueOnce(throwError(() => 'Request timed out.'));
    const { children } = stepsOf('accordion-variable-len', ...panels);
    expect(asked()).toEqual(['api/ui/p/x.a']);
    // The second form is asked for only now that the first has come. The third isn't asked for,
    // because the second was lost.
    first.next({ status: 'S', data: { fields: [] } });
    expect(asked()).toEqual(['api/ui/p/x.a', 'api/ui/p/x.b']);
    expect(services.told).toEqual(['ERROR: Request timed out.']);
    expect([children.isIncomplete(), children.valid()]).toEqual([true, false]);

    requests.getGenericNewInsertForm.mockReturnValue(answer());
    // Adding takes up the sequence at the lost form instead of starting over. The first two
    // requests are cut off below, which leaves b asked again and then c.
    children.add();
    expect(asked().slice(2)).toEqual(['api/ui/p/x.b', 'api/ui/p/x.c']);
    expect([children.isIncomplete(), children.valid()]).toEqual([false, true]);

    const [one, two] = children.steps();
    // The first panel is still the open one, although two more came after it.
    expect(children.open()).toBe(one);
    children.go(one!, 1);
    expect(children.open()).toBe(two);
  });

  it('tell the values that the first panel names, where their own titles are of values', () => {
    const named = { title: { type: 'formField', fieldId: [{ Item: 'item' }] } };
    // The second panel asks for a title of values but names no fields, so it takes those of the
    // first. The third asks for none and stays without.
    const { children } = stepsOf('accordion-variable-len', named, { title: { type: 'formField' } }, { title: {} });
    for (const step of children.steps()) fill(step, { item: 'Chair' });
    const title = [{ label: 'Item', value: 'Chair' }];
    expect(children.steps().map((step) => step.title())).toEqual([title, title, []]);
  });
});

describe('a child record', () => {
  const source = field('source', { type: 'select', onChange: 'x.service', options: [{ key: 'A', val: 'a' }] });

  it('opens with the values of a single sign-on', () => {
    // The sign-on is kept as JSON in base64. Its item wins over the default Paper, and its vendor
    // enters the record although the form has no such field.
    sessionStorage.setItem('userSessionData', btoa(JSON.stringify({ item: 'Stamps', vendor: 'V1' })));
    requests.getGenericNewInsertForm.mockReturnValue(answer(field('item', { defaults: { value: 'Paper' } })));
    const { children } = stepsOf('accordion-fixed-len', {});
    expect(children.steps()[0]!.scope.record.toModel()).toEqual({ item: 'Stamps', vendor: 'V1' });
  });

  // The ids are taken as they stand between the commas: in `a, b` the second has a space before
  // it, and b stays enabled. The last case shows that fields are disabled even when the service
  // fills in nothing.
  it.each<[string, boolean[], Raw[]]>([
    ['a,b', [true, true], [{ a: 'filled' }]],
    ['a, b', [true, false], [{ a: 'filled' }]],
    ['a, ,b', [false, true], [{ a: 'filled' }]],
    ['a,b', [true, true], []],
  ])('has the fields "%s" disabled by its service: %j, with %j', async (disableFieldIds, disabled, filled) => {
    requests.getGenericNewInsertForm.mockReturnValue(answer(source, field('a'), field('b')));
    services.answers['x.service'] = { resp: { status: 'S', data: [filled, { disableFieldIds }] } };
    const { children } = stepsOf('accordion-fixed-len', {});
    const { scope, rules } = children.steps()[0]!;
    rules.chosen('source');
    await vi.waitFor(() => expect(['a', 'b'].map((id) => scope.state(id)!.disabled())).toEqual(disabled));
    expect(scope.value('a')).toBe(filled.length ? 'filled' : '');
  });

  // The source holds A, its only option, without the test choosing it, and keeps it when the
  // service refuses. The message is told without the mark in front of it.
  it('keeps its values after a refusal, whose mark is not shown', async () => {
    requests.getGenericNewInsertForm.mockReturnValue(answer(source));
    services.answers['x.service'] = { resp: { status: 'F', errDesc: 'ERR[0]:Not in stock' } };
    const { children } = stepsOf('accordion-fixed-len', {});
    const { scope, rules } = children.steps()[0]!;
    rules.chosen('source');
    await vi.waitFor(() => expect(services.told).toEqual(['ERROR: Not in stock']));
    expect(scope.value('source')).toBe('A');
  });
});

describe('what ties records together', () => {
  // Two fields depend on the department: the office, whose list is asked for with it, and the
  // note, which has no list.
  const DEPARTMENT = field('dept', { type: 'select', dependOn: 'office,note', options: optionsOf('1', '2') });
  const OFFICE = field('office', { type: 'select', options: { lov: { id: 'offices', req: { of: ':dept' } } } });

  // What a user's choice does: the value first, then the rules, which read it from the scope.
  // `fill` leaves out the second part.
  function choose(step: ChildStep, id: string, value: unknown): void {
    step.scope.apply([{ id, value }]);
    step.rules.chosen(id);
  }

  it('is taken over from the first, and a change of it removes the others', () => {
    requests.getGenericNewInsertForm.mockReturnValue(answer(DEPARTMENT, OFFICE, field('note')));
    services.lists = { offices: optionsOf('a', 'b') };
    const { children } = stepsOf('accordion-fixed-len', { immutableFields: ['dept', 'office'] });
    const [first] = children.steps();
    choose(first!, 'dept', '1');
    choose(first!, 'office', 'b');
    children.add();
    children.add();
    const third = children.steps()[2]!.scope;
    // The new record takes over the immutable fields and locks them. The note isn't among them, so
    // it is blank and can be changed.
    expect(third.record.toModel()).toEqual({ dept: '1', office: 'b', note: '' });
    expect(['dept', 'office', 'note'].map((id) => third.state(id)!.readonly())).toEqual(['Y', 'Y', 'N']);

    // Getting just the lists again changes no value, so the others stay. Choosing another
    // department below removes them and opens the first.
    first!.rules.getLov('dept', 'lists');
    expect(children.steps()).toHaveLength(3);
    choose(first!, 'dept', '2');
    expect([children.steps(), children.open()]).toEqual([[first], first]);
  });

  it('stays when a look-up finds the first, or the next after it is removed, as it was', () => {
    requests.getGenericNewInsertForm.mockReturnValue(answer(DEPARTMENT, OFFICE, field('note')));
    services.lists = { offices: optionsOf('a', 'b') };
    const { children } = stepsOf('accordion-fixed-len', { immutableFields: ['dept'] });
    // As a service fills it in.
    fill(children.steps()[0]!, { dept: '1' });
    children.add();
    children.add();
    // The department is still 1, so looking it up doesn't count as a change, even though it was
    // never chosen through the rules.
    children.steps()[0]!.rules.getLov('dept');
    expect(children.steps()).toHaveLength(3);
    children.remove(children.steps()[0]!);
    // The second record leads now. It holds the same department as the removed one, and the
    // look-up leaves the other in place.
    children.steps()[0]!.rules.getLov('dept');
    expect(children.steps()).toHaveLength(2);
  });

  // The values are compared field by field: 1 and 23 would run together to the same 123 as 12 and
  // 3, yet these aren't duplicates. A blank in one of the unique fields means no comparison.
  it.each<[string, Raw, Raw, boolean]>([
    ['the same', { a: '1', b: '23' }, { a: '1', b: '23' }, true],
    ['the same letters elsewhere', { a: '1', b: '23' }, { a: '12', b: '3' }, false],
    ['the same, and a switch turned on', { a: '1', b: true }, { a: '1', b: true }, true],
    ['nothing in one of them', { a: '1', b: '' }, { a: '1', b: '' }, false],
  ])('does not let two have %s in unique fields', async (_, one, two, isTold) => {
    requests.getGenericNewInsertForm.mockReturnValue(answer(field('a'), field('b'), field('c')));
    const { children } = stepsOf('accordion-fixed-len', { uniqueFields: ['a', 'b'], strictChecking: 'true' });
    children.add();
    const [first, second] = children.steps();
    fill(first!, { ...one, c: 'x' });
    fill(second!, { ...two, c: 'x' });
    second!.rules.left('b');
    await Promise.resolve();
    expect(services.told).toEqual(isTold ? ['Warning: Duplicate Data'] : []);
    // Of the second record just the unique fields are emptied. `c` is x in both and stays, since
    // it isn't one of them.
    expect(second!.scope.record.toModel()).toEqual({ ...(isTold ? { a: '', b: '' } : two), c: 'x' });
  });

  it('holds back what is to be sent when a late list makes two the same', async () => {
    requests.getGenericNewInsertForm.mockReturnValue(answer(DEPARTMENT, OFFICE, field('note')));
    // A list with a single option fills in its field by itself. That gives the first record the
    // office a, and later the second one too.
    services.lists = { offices: optionsOf('a') };
    const { children } = stepsOf('accordion-fixed-len', { uniqueFields: ['office'], strictChecking: 'true' });
    void children.add();
    const [first, second] = children.steps();
    choose(first!, 'dept', '1');
    const offices = new Subject<ListOption[]>();
    services.lists = { offices };
    choose(second!, 'dept', '2');
    // Asked while the list is still out, so the answer has to wait for it. Once it comes, both
    // offices are a, the user is warned and the promise gives false.
    const maySend = services.questions.areAnswered();
    offices.next(optionsOf('a'));
    offices.complete();
    expect(await maySend).toBe(false);
    expect(services.told).toEqual(['Warning: Duplicate Data']);
  });

  // Numbers are compared as numbers: 5 is below 12, though as a text it would come after it. With
  // its commas passed over, 1,20,000.00 is 120000 and not below 90000, so that value stays. Words
  // are compared by their letters, and 12.7 equals 12 because the fraction doesn't count.
  it.each([
    ['<', '5', '12', ''],
    ['<', '12', '5', '5'],
    ['<', '1,20,000.00', '90000', '90000'],
    ['<', 'abc', 'abd', ''],
    ['=', '12.7', '12', ''],
    ['!=', '', '', ''],
    ['=', '', '', 'kept'],
  ])('a value %s another empties it: "%s", "%s"', (condition, own, other, left) => {
    const source = field('own', { validations: { 'reset-field': [{ field_id: 'other', condition }] } });
    requests.getGenericNewInsertForm.mockReturnValue(answer(source, field('other')));
    const { children } = stepsOf('accordion-fixed-len', {});
    const [step] = children.steps();
    fill(step!, { own, other });
    // The rest may still be on its way.
    step!.rules.changed('own');
    expect(step!.scope.value('other')).toBe(other);
    step!.rules.left('own');
    expect(step!.scope.value('other')).toBe(left === 'kept' ? other : left);
  });

  // In the first case the limit 1 is below the department 2, which empties it. In the second, 3 is
  // not, and the department goes because both records hold 2. Either way the office must go too,
  // as its list belonged to that department.
  it.each([
    ['a value that it must not exceed', {}, '1'],
    ['its twin', { uniqueFields: ['dept'], strictChecking: 'true' }, '3'],
  ])('takes along the list of a choice that goes for %s', async (_, settings, limit) => {
    const source = field('limit', { validations: { 'reset-field': [{ field_id: 'dept', condition: '<' }] } });
    requests.getGenericNewInsertForm.mockReturnValue(answer(source, DEPARTMENT, OFFICE));
    services.lists = { offices: optionsOf('a', 'b') };
    const { children } = stepsOf('accordion-fixed-len', settings);
    void children.add();
    for (const step of children.steps()) choose(step, 'dept', '2');
    const second = children.steps()[1]!;
    fill(second, { office: 'b', limit });
    second.rules.left('limit');
    // Gives work that was put off to a microtask its turn before the record is read.
    await Promise.resolve();
    expect(second.scope.record.toModel()).toMatchObject({ dept: '', office: '' });
  });

  it('empties nothing when a field is left that has no service to say why', () => {
    const rule = { field_id: 'other', condition: '<' };
    const source = field('own', { type: 'number', validations: { 'reset-field': [rule] } });
    requests.getGenericNewInsertForm.mockReturnValue(answer(source, field('other')));
    const [step] = stepsOf('accordion-fixed-len', {}).children.steps();
    // 5 is below 12, so the condition is met, and the text field in the cases above would empty
    // the other. This one is a number without an `onChange`, and the value stays.
    fill(step!, { own: 5, other: '12' });
    step!.rules.left('own');
    expect(step!.scope.value('other')).toBe('12');
  });

  // 5 is greater than 3, so leaving the field empties the other and also asks its service, which
  // refuses. One message is expected, the reason for the emptying, and not the refusal on top of
  // it.
  it('says why a value was emptied when the very service refuses that was asked with it', async () => {
    const rule = { field_id: 'other', condition: '>' };
    const source = field('own', { type: 'tel', onChange: 'x.own', validations: { 'reset-field': [rule] } });
    requests.getGenericNewInsertForm.mockReturnValue(
      answer(source, field('other', { type: 'tel', onChange: 'x.other' })),
    );
    for (const id of ['x.own', 'x.other']) services.answers[id] = { resp: { status: 'F', errDesc: id } };
    const { children } = stepsOf('accordion-fixed-len', {});
    const [step] = children.steps();
    fill(step!, { own: '5', other: '3' });
    step!.rules.left('own');
    await vi.waitFor(() =>
      expect(services.told).toEqual(['ALERT: Value of <b>own</b> cannot be greater than the <b>other</b>']),
    );
    // The silence doesn't last: a refusal by the other field's service, asked afterwards, is told
    // as usual.
    step!.rules.changed('other');
    await vi.waitFor(() => expect(services.told[1]).toBe('ERROR: x.other'));
  });

  // The setting decides about the note alone. The office is emptied in both cases, because its
  // list was asked for with the department that is gone.
  it.each([
    ['Y', ''],
    ['N', 'kept'],
  ])('an emptied list empties several dependents: %s', (dependencyReset, note) => {
    requests.getGenericNewInsertForm.mockReturnValue(answer(DEPARTMENT, OFFICE, field('note')));
    services.lists = { offices: optionsOf('a', 'b') };
    const { children } = stepsOf('accordion-fixed-len', { dependencyReset });
    const [step] = children.steps();
    fill(step!, { dept: '1', office: 'a', note: 'kept' });
    step!.rules.clearAutoFill('dept');
    expect(step!.scope.record.toModel()).toEqual({ dept: '', office: '', note });
  });
});
