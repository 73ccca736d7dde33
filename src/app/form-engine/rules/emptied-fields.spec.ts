/*
 * Checks what happens to the rest of a form when a choice, a rule or a cleared field takes a value
 * away: the lists that follow it, the amount a service worked out from it, and questions still
 * under way. formOf builds a chain in which dept leads to office, section and desk, while office
 * also asks the price service for fee and shows room. A test sets services.lists and
 * services.answers, acts through choose or the rules, and then reads the values with held. Several
 * tests change the price from 300 to 500 on the way, so the fee tells which question it came from.
 */
import { Subject, defer, map, of, throwError, timer } from 'rxjs';
import { Raw } from '../../core/request/answer';
import { CHILD_ROW, CHILD_STEP, FORM, FormProfile, RECORD, REPORT } from '../form/form-profile';
import { ListOption } from '../form/form-metadata';
import { FieldValue } from '../form/held-value';
import { RawFields, formAtWork, optionsOf } from '../testing/form-fixture';

/**
 * Resolves in a later timer task, after promises that are already resolved have run. Answers that
 * come by timer(1) need a longer wait than this.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));
const listOf = (id: string, of: string) => ({ type: 'select', options: { lov: { id, req: { of: `:${of}` } } } });
const shows = (field_id: string, value: string) => ({ 'show-hide': [{ field_id, condition: '=', value }] });
const priced = (fee: string) => ({ status: 'S', data: [{ fee }] });

/**
 * dependOn points forward to the list that is loaded when the field is chosen, while the parameter
 * in listOf points back to the field it is asked with. Choosing dept 1 thus loads office with {
 * of: '1' }.
 */
const FIELDS = {
  kind: { type: 'select', options: optionsOf('office', 'other'), validations: shows('office', 'office') },
  dept: { type: 'select', options: optionsOf('1', '2'), dependOn: 'office' },
  office: { ...listOf('offices', 'dept'), dependOn: 'section', onChange: 'price', validations: shows('room', 'a') },
  section: { ...listOf('sections', 'office'), mandatory: 'Y', dependOn: 'desk' },
  desk: listOf('desks', 'section'),
  room: {},
  fee: {},
};

function formOf(profile: FormProfile, more: RawFields = {}, values: Record<string, FieldValue> = {}) {
  // A field in more replaces the one of the same name as a whole, hence the spreads of FIELDS in
  // the tests. Without the kind 'office' the show-hide rule would hide office from the start.
  const form = formAtWork({ ...FIELDS, ...more }, profile, { kind: 'office', ...values });
  const { scope, services, rules } = form;
  // Two options in each list, because a sole option would be chosen without the user.
  services.lists = { offices: optionsOf('a', 'b'), sections: optionsOf('s', 't'), desks: optionsOf('d', 'e') };
  services.answers = { price: priced('300') };
  const choose = async (choices: Record<string, string>) => {
    // The choices are made one by one in the order of the keys, since a later field needs the list
    // that the choice before it brings.
    for (const [id, value] of Object.entries(choices)) {
      scope.apply([{ id, value }]);
      rules.chosen(id);
      await settled();
    }
  };
  return { ...form, choose, held: (...ids: string[]) => ids.map((id) => scope.value(id)) };
}
type Form = ReturnType<typeof formOf>;

describe('a field that a rule empties', () => {
  const otherDepartment = ({ services, choose }: Form) => {
    // Neither of the two new options is 'a', so the office chosen before cannot stay, and none is
    // taken in its place.
    services.lists['offices'] = optionsOf('x', 'y');
    return choose({ dept: '2' });
  };

  it.each<[string, FormProfile, (form: Form) => unknown]>([
    ['its list is another', FORM, otherDepartment],
    ['its list in a record lacks it', RECORD, otherDepartment],
    ['its list in a report is another', REPORT, otherDepartment],
    ['it is hidden', FORM, ({ choose }) => choose({ kind: 'other' })],
    ['what it follows is cleared', FORM, ({ rules }) => rules.clearAutoFill('dept')],
  ])('takes along all that followed from it: %s', async (_, profile, empty) => {
    const form = formOf(profile);
    await form.choose({ dept: '1', office: 'a', section: 's', desk: 'd', room: '7' });
    await empty(form);
    // Boolean lets both '' and undefined pass as empty; fee was 300 and room 7 before.
    expect(form.held('office', 'section', 'desk', 'room', 'fee').filter(Boolean)).toEqual([]);
    // The options belonged to office a, so emptying the value of section is not enough.
    expect(form.scope.state('section')!.options()).toEqual([]);
  });

  it('hears no late answer', async () => {
    const { services, choose, held } = formOf(FORM);
    // Subjects keep both questions open until the test answers them, which it does after kind has
    // hidden office.
    const [price, sections] = [new Subject<Raw>(), new Subject<ListOption[]>()];
    services.answers = { price };
    services.lists['sections'] = sections;
    await choose({ dept: '1', office: 'a', kind: 'other' });
    price.next(priced('300'));
    sections.next(optionsOf('s'));
    // The sole option 's' would have been chosen and the fee set to 300 had either answer been
    // heard. isAsking must be false as well, or the form would go on waiting.
    expect([...held('fee', 'section'), services.questions.isAsking]).toEqual([undefined, '', false]);
  });

  it('has its lists and its answer again when its default comes back', async () => {
    const { scope, choose, held } = formOf(FORM, { office: { ...FIELDS.office, defaults: { value: 'a' } } });
    await choose({ dept: '1', office: 'a', section: 's' });
    await choose({ dept: '2' });
    // Department 2 has the same offices, so office is emptied and gets its default 'a' back. That
    // counts as a new choice: section loses 's' but has options, and the price is asked for again.
    expect(held('office', 'section', 'fee')).toEqual(['a', '', '300']);
    expect(scope.state('section')!.options()).toHaveLength(2);
  });

  it('leaves options in a list that follows another field, too', async () => {
    // Here section follows dept directly as well as through office. Emptying office must not
    // remove the options that dept has just brought.
    const { scope, choose } = formOf(FORM, { dept: { ...FIELDS.dept, dependOn: 'section,office' } });
    await choose({ dept: '1', office: 'a' });
    await choose({ dept: '2' });
    expect(scope.state('section')!.options()).toHaveLength(2);
  });

  it('leaves the choice that emptied it where two lists follow each other', async () => {
    // Office loads section and section loads office. Choosing office b sets section to its default
    // 't', which must not go round and empty the b that started it.
    const section = { ...FIELDS.section, dependOn: 'office', defaults: { value: 't' } };
    const { choose, held } = formOf(FORM, { section });
    await choose({ dept: '1', office: 'a' });
    await choose({ office: 'b' });
    expect(held('office', 'section')).toEqual(['b', 't']);
  });

  it.each(['N', 'Y'])('has the service asked again for the choice before it (mandatory: %s)', async (mandatory) => {
    const { services, choose, held } = formOf(CHILD_STEP, {
      dept: { ...FIELDS.dept, onChange: 'price' },
      office: { ...FIELDS.office, mandatory },
    });
    await choose({ dept: '1', office: 'a' });
    services.answers = { price: priced('500') };
    await choose({ dept: '2' });
    expect(held('fee')).toEqual(['500']);
    // The last question must carry the office as already emptied; asked any earlier, it would
    // price department 2 with office a.
    expect(services.asked.at(-1)).toMatchObject(['price', { dept: '2', office: '' }]);
  });
});

it.each<[string, mandatory: string, fee: string]>([
  ['is asked for the other when one is deleted', 'N', '500'],
  ['waits for one that must be typed again', 'Y', ''],
])('a service that two fields share %s', async (_, mandatory, fee) => {
  const typed = { onChange: 'price', defaults: { minlength: 2 } };
  const { scope, services, rules, held } = formOf(FORM, { quantity: typed, discount: { ...typed, mandatory } });
  // Mimics typing: the value goes straight into the record, then changed reports it, and the
  // promise of settled is what the arrow function returns.
  const type = (id: string, value: string) => (scope.record.set(id, value), rules.changed(id), settled());
  await type('quantity', '20');
  await type('discount', '10');
  services.answers = { price: priced('500') };
  await type('discount', '1');
  // One character is below the minlength of 2, so the old fee goes and the 500 that stands ready
  // is not fetched.
  expect(held('fee')).toEqual(['']);
  // An empty optional discount is a valid entry, so the service is asked for quantity alone. A
  // mandatory one is still to be typed, and the fee stays empty.
  await type('discount', '');
  expect(held('fee')).toEqual([fee]);
});

it('a stored discount that is deleted at one stroke has the amount worked out again', async () => {
  const typed = { onChange: 'price', defaults: { minlength: 1 } };
  // The stored fee is 250 and the service says 300, so the result proves that a new answer came.
  const stored = { quantity: '5', discount: '50', fee: '250' };
  const { scope, rules, held } = formOf(RECORD, { quantity: typed, discount: typed }, stored);
  rules.callLovAuto('all');
  scope.record.set('discount', '');
  rules.changed('discount');
  await settled();
  expect(held('fee')).toEqual(['300']);
});

it('a list that is still on its way chooses nothing once the user has cleared what it follows', async () => {
  const { services, rules, choose, held } = formOf(FORM);
  const offices = new Subject<ListOption[]>();
  services.lists['offices'] = offices;
  await choose({ dept: '1' });
  rules.clearAutoFill('dept');
  // A sole option would be chosen by itself and then bring a fee, but dept, which the list
  // follows, is empty by now.
  offices.next(optionsOf('a'));
  await settled();
  expect(held('office', 'fee').filter(Boolean)).toEqual([]);
});

describe('the answer about the only option of a list', () => {
  // The fee 500 takes the place of a value that equals the default '0' or sits in a readonly field
  // of a new form. In a form where the user can type, 300 differs from the default and counts as
  // an entry. In a record even a readonly '0' stays.
  it.each<[string, FormProfile, 'lists' | 'all', fee: object, opened: string, left: string]>([
    ['replaces the default of a new form', FORM, 'lists', {}, '0', '500'],
    ['replaces what the form before had worked out', FORM, 'lists', { readonly: 'Y' }, '300', '500'],
    ['leaves what the user had entered before', FORM, 'lists', {}, '300', '300'],
    ['leaves what is stored', RECORD, 'all', { readonly: 'Y' }, '0', '0'],
  ])('%s, also after RETRY', async (_, profile, standing, more, fee, left) => {
    // The same outcome is wanted whether the list comes at once or fails first and is fetched by
    // loadAgain.
    for (const offices of [optionsOf('a'), throwError(() => 'Bad gateway')]) {
      const { services, rules, held } = formOf(
        profile,
        { fee: { defaults: { value: '0' }, ...more } },
        { dept: '1', fee },
      );
      services.answers = { price: priced('500') };
      services.lists['offices'] = offices;
      rules.callLovAuto(standing);
      services.lists['offices'] = optionsOf('a');
      if (!Array.isArray(offices)) rules.loadAgain('office');
      await settled();
      expect(held('office', 'fee')).toEqual(['a', left]);
    }
  });

  it('replaces the fee of the earlier choice when RETRY brings the list', async () => {
    const { services, rules, choose, held } = formOf(RECORD, {}, { dept: '1', office: 'a', fee: '100' });
    rules.callLovAuto('all');
    await settled();
    services.lists['offices'] = throwError(() => 'Bad gateway');
    // Unlike a record that merely opens, the user has chosen another department here, so the
    // stored 100 no longer fits and gives way to 300, though the list came late.
    await choose({ dept: '2' });
    services.lists['offices'] = optionsOf('x');
    rules.loadAgain('office');
    await settled();
    expect(held('office', 'fee')).toEqual(['x', '300']);
  });
});

it('a service that fills in again what a rule empties is asked once for an entry', async () => {
  const typed = { onChange: 'price', defaults: { minlength: 1 } };
  const { services, rules, scope, choose, held } = formOf(FORM, {
    kind: { ...FIELDS.kind, validations: shows('discount', 'office') },
    quantity: typed,
    discount: typed,
  });
  const type = (id: string, value: string) => (scope.record.set(id, value), rules.changed(id), settled());
  await type('quantity', '5');
  await type('discount', '20');
  // Counts from here on, without the questions that typing quantity and discount has caused.
  services.asked.length = 0;
  // The answer fills discount, the very field that kind has just hidden and emptied. If that
  // counted as a new entry, price would be asked over and over.
  services.answers = { price: timer(1).pipe(map(() => ({ status: 'S', data: [{ fee: '500', discount: '0' }] }))) };
  await choose({ kind: 'other' });
  // Leaves time for the answer after 1 ms and for further questions that it might wrongly set off.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect([held('fee'), services.asked.length, services.questions.isAsking]).toEqual([['500'], 1, false]);
});

it('fields that fill one another in turn come to rest, and keep their options and choices', async () => {
  const { scope, services, rules } = formAtWork(
    {
      kind: { validations: shows('office', 'office') },
      dept: { type: 'select', options: optionsOf('1', '2'), dependOn: 'office' },
      office: { ...listOf('offices', 'dept'), onChange: 'repeat' },
    },
    CHILD_ROW,
    { dept: '1' },
  );
  // A late answer makes the round run across timer tasks: dept loads office, the sole option 'a'
  // asks repeat, and its answer fills dept and office again.
  const late = <Answer>(answer: () => Answer) => defer(() => timer(1).pipe(map(answer)));
  services.lists = { offices: late(() => optionsOf('a')) };
  services.answers = { repeat: late(() => ({ status: 'S', data: [{ dept: '1', office: 'a' }] })) };
  rules.chosen('dept');
  // The limit of three seconds lets a round without end fail at the expectation instead of hanging
  // here.
  await Promise.race([services.questions.settled(), new Promise((resolve) => setTimeout(resolve, 3000))]);
  rules.stop();
  // The round has to stop after 100 questions, lists and services counted together, with the last
  // option and choice still in place.
  expect([services.asked.length, scope.value('office'), scope.state('office')!.options()]).toEqual([
    100,
    'a',
    optionsOf('a'),
  ]);
});

describe('a service that refuses without a mandatory choice', () => {
  const refusal = { status: 'F', errDesc: 'No office' };
  const withCopies = (more: RawFields = {}) =>
    formOf(FORM, {
      office: { ...FIELDS.office, mandatory: 'Y' },
      copies: { type: 'select', options: optionsOf('3'), onChange: 'price' },
      ...more,
    });

  it.each<[string, more: RawFields]>([
    ['alone', {}],
    ['with the list that follows it', { section: { ...FIELDS.section, mandatory: 'N', onChange: 'price' } }],
    [
      'with another list of the same department',
      { dept: { ...FIELDS.dept, dependOn: 'office,zone' }, zone: { ...listOf('offices', 'dept'), onChange: 'price' } },
    ],
  ])('waits for it when a rule has emptied it %s', async (_, more) => {
    const { services, choose, held } = withCopies(more);
    // zone is a field only in the third case.
    await choose({ dept: '1', office: 'a', section: 's', zone: 'b', copies: '3' });
    services.answers = { price: refusal };
    await choose({ dept: '2' });
    // An empty list of messages shows that price was not asked while office was empty, since the
    // refusal would have been told.
    expect([services.told, held('dept', 'office', 'copies', 'fee')]).toEqual([[], ['2', '', '3', '']]);
    services.answers = { price: priced('500') };
    await choose({ office: 'b' });
    expect(held('copies', 'fee')).toEqual(['3', '500']);
  });

  it('is asked without it once a rule has hidden it', async () => {
    const { services, choose, held } = withCopies({ section: {} });
    await choose({ dept: '1', office: 'a', copies: '3' });
    await choose({ dept: '2' });
    services.answers = { price: priced('500') };
    // A hidden field can no longer be filled in, so its being mandatory must not hold the question
    // back; 500 is on offer only from this step on.
    await choose({ kind: 'other' });
    expect(held('copies', 'fee')).toEqual(['3', '500']);
  });

  it('waits for it when its own answer has brought another department', async () => {
    const { services, choose, held } = withCopies();
    await choose({ dept: '1', office: 'a' });
    const replies = [{ status: 'S', data: [{ dept: '2' }] }];
    // defer takes a reply at each question: the first sets dept to 2, which empties office, and a
    // second would be the refusal.
    services.answers = { price: defer(() => of(replies.pop() ?? refusal)) };
    await choose({ copies: '3' });
    expect([services.told, held('dept', 'office', 'copies')]).toEqual([[], ['2', '', '3']]);
  });
});
