import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { ListOption } from '../../../../form-engine/form/form-metadata';
import { FormServices } from '../../../../form-engine/form/form-services';
import { FakeServices, optionsOf } from '../../../../form-engine/testing/form-fixture';
import { P2DialogsService } from '../../../core/dialogs/p2-dialogs.service';
import { P2SessionUser } from '../../../core/state/session-user';
import { p2Session } from '../../../core/state/storage-keys';
import { WizardDraft } from '../wizard-draft.service';
import { P2DepositorDtlsComponent } from './p2-depositor-dtls.component';

/**
 * A profile without faults, whose state 10 is in the lists that the tests hand over. Each case
 * overrides only what it is about.
 */
const PAYER = {
  userFirstName: 'রমা',
  userLastName: 'দাস',
  mobileNo: '9000000011',
  address1: '12 লেক রোড',
  stateId: '10',
  pin: '700001',
};
const MOBILE_FAULT = 'Mobile Number: This is not a valid mobile number';

async function open(user: P2SessionUser) {
  // An override of undefined also wins over PAYER, which is how a test removes a name.
  p2Session.set('u_data', { ...PAYER, ...user });
  // One department and a defined, though empty, restricted list satisfy isReady, so only the
  // fields decide whether NEXT is enabled.
  const draft = {
    departments: signal([{}]),
    restricted: signal([]),
    depositor: signal<object>({}),
    add: () => undefined,
  };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: FormServices, useClass: FakeServices },
      { provide: WizardDraft, useValue: draft },
      { provide: P2DialogsService, useValue: { infoConfirm: () => Promise.resolve(true) } },
    ],
  });
  const fixture = TestBed.createComponent(P2DepositorDtlsComponent);
  const take = async (states?: readonly ListOption[]) => {
    fixture.componentRef.setInput('states', states);
    await fixture.whenStable();
  };
  // states is a required input, and reading it before it is set throws; undefined counts as set.
  await take();
  const element = fixture.nativeElement as HTMLElement;
  const press = async (name: string) => {
    const buttons = [...element.querySelectorAll('button')];
    // The whole trimmed label must match. A missing button fails the test right here.
    buttons.find(({ textContent }) => textContent.trim() === name)!.click();
    await fixture.whenStable();
  };
  return {
    draft,
    take,
    press,
    // A field with two errors gives two entries, each led by its label.
    faults: () =>
      [...element.querySelectorAll('mat-form-field')].flatMap((field) =>
        [...field.querySelectorAll('mat-error')].map(
          ({ textContent }) => `${field.querySelector('mat-label')!.textContent}: ${textContent.trim()}`,
        ),
      ),
    // Relies on the button that goes on being the last on the page.
    mayGoOn: () => ![...element.querySelectorAll('button')].at(-1)!.disabled,
  };
}

afterEach(() => sessionStorage.clear());

// The e-mail row is the one with a fault that still lets the payer go on, because isReady passes
// over email.
it.each<[what: string, user: P2SessionUser, faults: string[], mayGoOn: boolean]>([
  ['nothing that is wrong', {}, [], true],
  ['an address longer than one can type', { address1: 'a'.repeat(120), address2: 'b'.repeat(70) }, [], true],
  ['no address', { address1: '' }, ['Address1: Address1 required'], false],
  ['a state that the list lacks', { stateId: '99' }, ['State: State required'], false],
  ['a short pincode', { pin: '7000' }, ['Pincode: 6 digits only'], false],
  ['a short telephone number', { phone: '12345' }, ['Phone Number: 8 to 11 digits'], false],
  ['an unlikely e-mail address', { email: 'rama@office' }, ['Email: PATTERN_ERR'], true],
  ['a landline in place of a mobile number', { mobileNo: '3322221111' }, [MOBILE_FAULT], false],
])('who pays for himself, and whose profile holds %s, reads what is wrong', async (_, user, faults, mayGoOn) => {
  const step = await open(user);
  await step.take(optionsOf('10', '11'));
  await step.press('Self');
  // The number and order of the faults must agree, but each text need only contain what is
  // expected.
  expect(step.faults()).toEqual(faults.map((fault) => expect.stringContaining(fault) as string));
  expect(step.mayGoOn()).toBe(mayGoOn);
  // For others only what he can not enter himself is wrong from the start.
  await step.press('Other');
  // Looks at the case's own overrides, not at PAYER: only the landline row sets mobileNo, so it
  // alone keeps one fault.
  expect(step.faults()).toHaveLength(user.mobileNo ? 1 : 0);
});

it('whoever pays for himself is known by the name that the app shows, and his address stands on one line', async () => {
  const names = { userFirstName: ' ', userLastName: undefined, firstName: 'Bimal', lastName: 'Dey' };
  const step = await open({ ...names, address1: '12 Lake Road\nKolkata' });
  // submit stops if a depositor is already there, and the empty object from open counts as one.
  step.draft.depositor.set(undefined!);
  await step.take(optionsOf('10', '11'));
  await step.press('Self');
  await step.press('NEXT');
  expect(step.draft.depositor()).toMatchObject({ dDepositorName: 'Bimal Dey', dAddress1: '12 Lake Road Kolkata' });
});

// An empty list differs from an undefined one: it has arrived, so the field is marked and shows
// both its own error and the objection.
it.each<[string, ListOption[], faults: string[], mayGoOn: boolean]>([
  ['are late', optionsOf('10', '11'), [], true],
  [
    'are missing',
    [],
    ['State: State required', 'State: The list of states is missing. Please try again later.'],
    false,
  ],
])('where the states %s, the payer reads nothing before they are there', async (_, states, faults, mayGoOn) => {
  const step = await open({});
  await step.press('Self');
  expect([step.faults(), step.mayGoOn()]).toEqual([[], false]);
  await step.take(states);
  expect([step.faults(), step.mayGoOn()]).toEqual([faults, mayGoOn]);
});
