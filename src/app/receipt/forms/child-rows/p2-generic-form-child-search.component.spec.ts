/*
 * Draws a table of found records in a test DOM and works it as a user would. `draw` stubs the
 * services, runs `ChildRows.prepare` to its end, hands the rows to the component and waits until
 * their editors stand in the table. It returns the rows, the stubs and helpers that type, send and
 * reset. The tests then compare the DOM, the rows' scopes and the messages told.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject, defer, of } from 'rxjs';
import { Raw } from '../../../core/request/answer';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { FormFlow } from '../actions/form-flow';
import { FormSave } from '../actions/form-save.service';
import { FieldComponent } from '../../../form-engine/fields/field-component';
import { P2GenericFormService } from '../form-screen/p2-generic-form.service';
import { FormServices } from '../../../form-engine/form/form-services';
import { readForm } from '../../../form-engine/form/read-form';
import { FakeServices } from '../../../form-engine/testing/form-fixture';
import { ChildRows } from './child-rows';
import { P2GenericFormChildSearchComponent } from './p2-generic-form-child-search.component';

/**
 * What a test gives in `more` is spread last, so it replaces the defaults, as the type of the two
 * buttons below does.
 */
const field = (id: string, more: object = {}) => ({ id, type: 'text', label: id, readonly: 'E', ...more });
const RESET = field('btnReset', { type: 'button' });
const SEND = field('send', { type: 'button', action: 'x.save' });

/**
 * `shown` is the number of editors a row starts with. A test passes fewer than it has fields when
 * a rule hides one, or the wait for the editors would time out.
 */
async function draw(
  records: Record<string, string>[],
  fields: object[],
  lists: FakeServices['lists'] = {},
  shown = fields.length,
) {
  // Every row is near the screen.
  class Near {
    private readonly watched = new Set<Element>();
    constructor(private readonly tell: (entries: object[]) => void) {}
    observe(target: Element) {
      this.watched.add(target);
      // Tells of the element later, as a real observer does, and asks again whether it is still
      // watched, since `unobserve` or `disconnect` may have come in between.
      setTimeout(() => this.watched.has(target) && this.tell([{ target, isIntersecting: true }]), 20);
    }
    unobserve = (target: Element) => this.watched.delete(target);
    disconnect = () => this.watched.clear();
  }
  vi.stubGlobal('IntersectionObserver', Near);
  Element.prototype.scrollIntoView = vi.fn();
  const services = new FakeServices();
  services.lists = lists;
  const saveRows = vi.fn();
  // Runs the work at once, so the tests meet what `send` and `reset` do without anything the real
  // flow puts around it.
  const press = (_: unknown, work: () => Promise<void>) => work();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: FormServices, useValue: services },
      { provide: P2GenericFormService, useValue: services },
      { provide: P2DialogsService, useValue: {} },
      { provide: FormFlow, useValue: { press, pressed: signal(undefined) } },
      { provide: FormSave, useValue: { saveRows } },
    ],
  });
  // The buttons come after the tested fields, send before reset. The helpers below rely on that
  // order when they click the first and the last button.
  const work = ChildRows.prepare(
    { records, child: readForm({ fields: [...fields, SEND, RESET] }), settings: undefined, described: {} },
    services,
  );
  // Runs through the generator without pausing. Its value is the finished `ChildRows` only once
  // `done` is true; before that each step yields nothing.
  let step = work.next();
  while (!step.done) step = work.next();
  const rows = step.value;
  const fixture = TestBed.createComponent(P2GenericFormChildSearchComponent);
  fixture.componentRef.setInput('rows', rows);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  // One flat list, row after row: with two editors in a row, index 2 is the first field of the
  // second row.
  const editors = () => [...element.querySelectorAll<HTMLInputElement>('tbody :is(input, mat-select)')];
  await vi.waitFor(() => expect(editors()).toHaveLength(records.length * shown), 3000);
  return {
    rows,
    services,
    saveRows,
    editors,
    async send() {
      element.querySelector<HTMLElement>('.buttons button')!.click();
      await fixture.whenStable();
    },
    async reset() {
      element.querySelector<HTMLElement>('.buttons button:last-child')!.click();
      await fixture.whenStable();
    },
    async type(editor: HTMLInputElement, value: string) {
      // Setting the value from code fires no event, so the `input` event has to follow for the
      // form to hear of it.
      editor.value = value;
      editor.dispatchEvent(new Event('input', { bubbles: true }));
      await fixture.whenStable();
    },
  };
}

afterEach(() => vi.unstubAllGlobals());

it('checks no other field at a key press in a row', async () => {
  const { editors, rows, type } = await draw([{ a: '1' }, { a: '2' }, { a: '3' }], [field('a'), field('b')]);
  // Spied on the prototype to catch the calls of all fields. `contexts` holds the `this` of each
  // call, so a set of size one means that a single field was checked, however often.
  const asked = vi.spyOn(FieldComponent.prototype, 'isErrorState');
  await type(editors()[2]!, '22');
  expect(rows.rows.map(({ scope }) => scope.value('a'))).toEqual(['1', '22', '3']);
  expect(new Set(asked.mock.contexts).size).toBe(1);
});

it.each(['select', 'multi_select'])('shows the office of each row, whatever department its %s is of', async (type) => {
  // The same key means another office in each.
  const answers = ['Howrah', 'Malda', 'Suri'].map((val) => [
    { key: '1', val },
    { key: val, val: `${val} Town` },
  ]);
  // Each subscription takes the next answer, so the three rows must ask once each and in order.
  // Their departments differ, which keeps `SharedLists` from giving them one answer together.
  const offices = defer(() => of(answers.shift()!));
  const { editors } = await draw(
    [
      { dept: 'a', office: '1' },
      { dept: 'b', office: '1' },
      { dept: 'c', office: 'Suri' },
    ],
    [
      field('dept', { dependOn: 'office' }),
      field('office', { type, options: { lov: { id: 'offices', req: { of: ':dept' } } } }),
    ],
    { offices },
  );
  // The office is the second of two editors in a row, hence the odd positions. Key 1 reads Howrah
  // in the first list and Malda in the second; the third row holds the key Suri, which reads Suri
  // Town.
  const shown = () => editors().flatMap((editor, at) => (at % 2 ? [editor.textContent.trim()] : []));
  await vi.waitFor(() => expect(shown()).toEqual(['Howrah', 'Malda', 'Suri Town']));
});

it('lets the user fill in what a rule shows only once its row is drawn', async () => {
  const validations = { 'show-hide': [{ field_id: 'reason', condition: '!=', value: '' }] };
  // The amount is blank, so the rule hides the reason and one editor is expected. After 5 is typed
  // and the field left, there are two.
  const { editors, type } = await draw([{ amount: '' }], [field('amount', { validations }), field('reason')], {}, 1);
  await type(editors()[0]!, '5');
  editors()[0]!.dispatchEvent(new Event('blur'));
  await vi.waitFor(() => expect(editors()).toHaveLength(2));
});

it('hears nothing any more of what a service says of emptied rows', async () => {
  const { editors, services, type, reset } = await draw(
    [{ quantity: '1', amount: '100' }],
    [field('quantity', { onChange: 'price' }), field('amount')],
  );
  const price = new Subject<Raw>();
  services.answers = { price };
  await type(editors()[0]!, '2');
  // Shows that the question was still open before the reset. Without this, the blank fields at the
  // end would prove nothing.
  expect(price.observed).toBe(true);
  await reset();
  price.next({ status: 'S', data: [{ amount: '200' }] });
  expect(editors().map(({ value }) => value)).toEqual(['', '']);
});

it('sends what was ticked, once all rows are in order', async () => {
  const { rows, services, saveRows, editors, send, type } = await draw(
    [{ a: '1' }, { a: '' }],
    [field('a', { mandatory: 'Y' })],
  );
  await send();
  expect(services.told).toEqual(['You have not done any changes']);
  rows.pick(rows.rows[0]!, true);
  await send();
  // The ticked row is in order, but the other one lacks its mandatory value, and that is enough to
  // hold back the sending.
  expect(services.told.at(-1)).toBe('Please enter all the mandatory fields first!');
  await vi.waitFor(() => expect(document.activeElement).toBe(editors()[1]));
  expect(saveRows).not.toHaveBeenCalled();
  await type(editors()[1]!, '2');
  await send();
  expect(saveRows).toHaveBeenCalledWith(rows, 'api/json/x.save');
});
