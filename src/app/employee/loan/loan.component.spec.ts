/*
 * Drives the whole loan screen against a fake server and checks what is offered, sent and shown.
 * open() sets up lookup answers, the role and the sheet actions to choose, then creates the
 * component; fill() enters a new loan, and proceed() clicks the button that opens the sheet, where
 * act takes the next planned action. The tests read the sheets from offered, the requests from the
 * calls on server, and the end of the visit from pop. Since act consumes the plan, the number of
 * proceed() calls has to fit the number of actions.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { SharedDataService } from '../../core/navigation/shared-data.service';
import { SAVE_AND_FORWARD_SHEET } from '../application/claim-actions';
import { SheetAction } from '../application/submissions';
import { LostAnswer } from '../../core/request/lost-answer';
import { actionEnded, screenSurroundings } from '../application/testing/screen-surroundings';
import { LoanComponent } from './loan.component';
import { LoanForm } from './loan-form';
import { LoanLookups } from './loan-lookups.service';
import { LoanState } from './loan-state';

/**
 * Type 32 and subtype 42 match the lists that open() answers with, and the applied 5000 with the
 * outstanding 120 gives the gpfConAmt of 5120 expected below.
 */
const STORED = {
  int_loan_adv_application_id: 701005,
  loan_adv_application_id: 'LN1005',
  request_id: 1005,
  int_loan_advance_type_id: 32,
  int_loan_advance_install_id: 42,
  loan_adv_applied_amount: 5000,
  loan_adv_install_no_princ: 8,
  loan_adv_purpose: 51,
  balance_amt_on_appli_date: 9000,
  reason_type: 'S',
};

const NUMBERS = { loanAppIdPk: 705001, requestId: 5001, loanAppId: 'LN5001' };
/**
 * An undefined entry makes getLov fail for this id, unlike an empty list, which is a valid answer
 * without limits.
 */
const NO_LIMITS = { loanDtls: undefined };

interface Visit {
  role?: string;
  /** The category of the stored loan; none opens a new application. */
  stored?: string;
  refundable?: 'Y' | 'N';
  /** Chosen one after the other. */
  actions?: SheetAction[];
  lookups?: Record<string, unknown>;
}

/** What is typed before an approval, and which request then fails. */
type Attempt = [amount: string, instalments: string, failing?: string, failure?: string | LostAnswer];

describe('the loan screen', () => {
  let server: Record<string, ReturnType<typeof vi.fn>>;
  let fixture: ComponentFixture<LoanComponent>;
  let offered: SheetAction[][];
  const pop = vi.fn();
  const alert = vi.fn();

  async function open({ role = 'ULVO', stored, refundable = 'Y', actions = [], lookups = {} }: Visit) {
    // pop and alert outlive a single test, so their earlier calls must go before anything is
    // counted.
    vi.clearAllMocks();
    offered = [];
    const answers: Record<string, unknown> = {
      empBasicDtlsAfterLoanApp: [{ employee_no: 2001, outstanding_principal: '120' }],
      loanType: ['FA', 'PFNR', 'PFFW'].map((loan_desc_abbr) => ({ loan_desc_abbr })),
      loanSType: [{ loan_type: 32 }],
      loanDtls: [
        {
          int_loan_advance_install_id: 42,
          refundable_flagd: refundable,
          max_loan_amt: 6000,
          installment_prin_no: 10,
          installment_int_no: 2,
        },
      ],
      loanPurps: [{ int_loan_advance_purpose_id: 51 }],
      loanAppDtlsByReqId: [{ ...STORED, loan_desc_abbr: stored }],
      loanSancDtlsByReqId: [],
      prevSystemLoanSrc: [],
      ...lookups,
    };
    server = {
      getLov: vi.fn(({ id }: { id: string }) =>
        answers[id] === undefined ? throwError(() => `${id} failed`) : of(answers[id]),
      ),
      applyLoan: vi.fn(() => of(NUMBERS)),
      sanctionLoan: vi.fn(() => of('Saved')),
      getDownloadFileList: vi.fn(() => of({ files: [] })),
      loanForwardList: vi.fn(() => of({ EmployeeLoanSancList: [{}] })),
    };
    // A copy, because act takes actions off the front and the visit's own list belongs to the test
    // table.
    const chosen = [...actions];
    const act: Parameters<typeof screenSurroundings>[0]['act'] = (buttons) => {
      // Keeps what a user could choose: entries with an id that are neither hidden nor disabled.
      const shown = buttons.filter(({ id, hidden, disabled }) => id && !hidden && !disabled);
      offered.push(shown.map(({ id }) => SAVE_AND_FORWARD_SHEET[id - 1]!.action));
      const action = chosen.shift();
      // Ids count from 1. With no action left findIndex gives -1 and the result is 0, which
      // matches no entry: the sheet was opened just to record what it offers.
      return SAVE_AND_FORWARD_SHEET.findIndex((entry) => entry.action === action) + 1;
    };
    const choice = { loanForwardingAuthId: '901', loanSanctioningAuthorityRoleAbbr: 'HHOA' };
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({ providers: screenSurroundings({ server, role, choice, act, alert, pop }) });
    if (stored) {
      const type = stored === 'FA' ? 'LOANFEST' : 'LOANPFAP';
      // Has to be in place before the component is created, as this is what makes the visit one to
      // a stored loan.
      TestBed.inject(SharedDataService).update({ data: { requestId: '1005', empId: '52001', type } });
    }
    fixture = TestBed.createComponent(LoanComponent);
    await fixture.whenStable();
  }

  // LoanState has no root provider, so it comes from the component's injector, which yields the
  // instance that the screen itself uses.
  const form = () => fixture.debugElement.injector.get(LoanState).form;
  const element = () => fixture.nativeElement as HTMLElement;
  const button = (name: string) => [...element().querySelectorAll('button')].find((b) => b.textContent.includes(name));

  async function proceed(times = 1) {
    for (; times > 0; times--) {
      button('PROCEED_BTN')!.click();
      await actionEnded(fixture);
    }
  }

  /** Chooses and types in the order of the panels. */
  async function fill(category: string, details: Partial<ReturnType<LoanForm['getRawValue']>['details']>) {
    const { loanTypeAbbr, loanTypeId, loanAdvanceInstallId } = form().controls.search.controls;
    const lookups = fixture.debugElement.injector.get(LoanLookups);
    loanTypeAbbr.setValue(category);
    // The select methods follow their setValue, since they read the form: the other way round they
    // would ask with the former choice.
    lookups.selectCategory();
    loanTypeId.setValue('32');
    lookups.selectType();
    loanAdvanceInstallId.setValue('42');
    lookups.selectSubtype();
    await fixture.whenStable();
    // Comes last, because selectCategory empties the amount and selectSubtype overwrites the
    // instalments.
    form().controls.details.patchValue(details);
    await fixture.whenStable();
  }

  it.each<[situation: string, visit: Visit, entries: SheetAction[]]>([
    ['its applicant', { stored: 'PFNR' }, ['save', 'saveAndForward', 'cancel']],
    ['an authority, a festival advance', { stored: 'FA', role: 'HHOA' }, ['save', 'reject']],
    ['an authority, a fund', { stored: 'PFNR', role: 'HHOA' }, ['save', 'approve', 'reject']],
    ['an authority, another fund', { stored: 'PFFW', role: 'HHOA' }, ['save', 'approve', 'reject']],
    [
      'the same after a sanction was saved',
      { stored: 'PFNR', role: 'HHOA', actions: ['save'] },
      ['save', 'approve', 'reject'],
    ],
    ['the same after the application was', { stored: 'PFFW', role: 'HHOA', actions: ['save'] }, ['save', 'reject']],
    ['its applicant, without limits', { stored: 'FA', lookups: NO_LIMITS }, ['cancel']],
    ['an authority, without limits', { stored: 'PFFW', role: 'HHOA', lookups: NO_LIMITS }, ['reject']],
    [
      'one who sanctions, and needs none',
      { stored: 'PFNR', role: 'HHOA', lookups: NO_LIMITS },
      ['save', 'approve', 'reject'],
    ],
  ])('offers %s what can be done', async (_situation, visit, entries) => {
    // A role that can change the amount needs its limits, so without them PFFW leaves just a
    // rejection, while for PFNR the authority works on the sanction and keeps its choices.
    await open(visit);
    // One click per planned action and one more to see the last sheet: a planned save makes 2.
    await proceed(1 + (visit.actions?.length ?? 0));
    expect(offered.at(-1)).toEqual(entries);
  });

  it('saves a new loan under the numbers that the first save gave it', async () => {
    await open({ actions: ['save', 'save'] });
    // The fund is filled in first so that its amount, balance and reason would show in the request
    // if the change to FA let them through.
    await fill('PFNR', { appLoanAmt: '500', gpfCredBal: '90000', reasonType: 'S' });
    await fill('FA', { appLoanAmt: '6000' });
    await proceed(3);
    expect(offered).toEqual([
      ['save', 'saveAndForward'],
      ['save', 'saveAndForward', 'cancel'],
      ['save', 'saveAndForward', 'cancel'],
    ]);
    const [first, second] = server['applyLoan']!.mock.calls.map(([{ data }]) => data);
    // The type was entered as '32' but goes out as the number that the server listed, and the 10
    // instalments were not typed: they come from the subtype, as does loanAppIntNo 2.
    const common = {
      loanTypeAbbr: 'FA',
      loanTypeId: 32,
      loanAdvanceInstallId: 42,
      loanAppIntNo: 2,
      loanAppPrinIntNo: '10',
      appLoanAmt: '6000',
      requestType: 'LOANFEST',
      intEmployeeId: '52001',
      activeFlag: 'Y',
      essFlag: 'Y',
      oldLoanSancFlag: 'N',
      dscFlag: false,
      actionType: 'E',
      loanAppDate: expect.any(String),
      prevSancListManual: [],
      prevSancListSystem: [],
    };
    expect(first).toEqual(common);
    expect(second).toEqual({ ...common, loanAppIdPk: 705001, requestId: 5001, loanAppId: 'LN5001' });
  });

  it.each<[action: SheetAction, visit: Visit, method: string, data: object]>([
    ['saveAndForward', { stored: 'PFNR' }, 'applyLoan', { actionType: 'F', currPurposeId: 51, gpfConAmt: 5120 }],
    ['cancel', { stored: 'PFNR' }, 'applyLoan', { actionType: 'R', loanAppIdPk: 701005 }],
    ['reject', { stored: 'FA', role: 'HHOA' }, 'applyLoan', { actionType: 'R' }],
    ['reject', { stored: 'PFNR', role: 'HHOA' }, 'sanctionLoan', { actionType: 'R', sancLoanAmt: 5000 }],
    ['reject', { stored: 'PFFW', role: 'HHOA' }, 'applyLoan', { actionType: 'R' }],
    ['approve', { stored: 'PFFW', role: 'HHOA' }, 'sanctionLoan', { actionType: 'A', sancLoanAmt: undefined }],
  ])('sends %s of %j through %s', async (action, visit, method, data) => {
    await open({ ...visit, actions: [action] });
    await proceed();
    const [request] = server[method]!.mock.lastCall!;
    expect(request.data).toMatchObject(data);
    // A visit without a role is an applicant's, whose requests go out as ESS with both ids '0'.
    const roleAbbr = visit.role ?? 'ESS';
    const [userId, roleId] = visit.role ? ['72001', '21'] : ['0', '0'];
    expect(request.user).toEqual({ userId, roleId, userRole: { roleAbbr } });
    expect(pop).toHaveBeenCalledOnce();
  });

  // prettier-ignore
  it.each<[string, Attempt[], sent: string[]]>([
    ['nothing', [['5000', '8']], ['A']],
    ['the amount', [['4000', '8']], ['E 4000 8', 'A']],
    ['the instalments', [['5000', '6']], ['E 5000 6', 'A']],
    ['them, and back after a refused save', [['4000', '6', 'applyLoan', 'No'], ['5000', '8']], ['E 4000 6', 'A']],
    [
      'them, and back after a lost save',
      [['4000', '6', 'applyLoan', new LostAnswer('late')], ['5000', '8']],
      ['E 4000 6', 'E 5000 8', 'A'],
    ],
    ['them before a refused approval', [['4000', '6', 'sanctionLoan', 'No'], ['4000', '6']], ['E 4000 6', 'A', 'A']],
    [
      'them, and back after a refused approval',
      [['4000', '6', 'sanctionLoan', 'No'], ['5000', '8']],
      ['E 4000 6', 'A', 'E 5000 8', 'A'],
    ],
  ])('approves the terms that an authority reads, who has changed %s', async (_, attempts, expected) => {
    // After a refused save the server still has 5000 and 8, so going back needs no second save.
    // After a lost answer it may have either, so the terms are sent again. After a refused
    // approval the save before it stands: the same terms go straight to approval, others are saved
    // first.
    await open({ stored: 'PFFW', role: 'HHOA', actions: attempts.map(() => 'approve') });
    const sent: string[] = [];
    for (const [appLoanAmt, loanAppPrinIntNo, failing, failure] of attempts) {
      for (const method of ['applyLoan', 'sanctionLoan']) {
        server[method]!.mockImplementation(({ data }) => {
          // An approval carries neither amount nor instalments here, so join leaves blanks and
          // trim makes it a plain 'A'.
          sent.push([data.actionType, data.appLoanAmt, data.loanAppPrinIntNo].join(' ').trim());
          return method === failing ? throwError(() => failure) : of(NUMBERS);
        });
      }
      form().controls.details.patchValue({ appLoanAmt, loanAppPrinIntNo });
      await proceed();
      expect(offered.at(-1)).toContain('approve');
      expect(pop).toHaveBeenCalledTimes(failing ? 0 : 1);
    }
    expect(sent).toEqual(expected);
  });

  it.each<[string, Visit, amount: string, instalments: string, errors: string[]]>([
    ['at its limits', { stored: 'FA' }, '6000', '10', []],
    ['beyond them', { stored: 'FA' }, '6001', '11', ['LOAN_AMOUNT_LIMIT', 'PRINCIPLE_AMOUNT_LIMIT']],
    ['below them', { stored: 'FA', role: 'HHOA' }, '', '0', ['LOAN_AMOUNT', 'PRINCIPLE_AMOUNT_LESS']],
    ['not refundable', { stored: 'PFNR', refundable: 'N' }, '6001', '11', ['LOAN_AMOUNT_LIMIT']],
    ['of a type that is offered no more', { stored: 'FA', lookups: { loanDtls: [] } }, '6001', '11', []],
  ])('checks a loan %s', async (_, visit, appLoanAmt, loanAppPrinIntNo, errors) => {
    // The limits in open() are an amount of 6000 and 10 instalments. A non-refundable fund has its
    // instalments fixed and that control disabled, so 11 raises no error there; an empty list of
    // subtypes sets no limits at all.
    await open(visit);
    form().controls.details.patchValue({ appLoanAmt, loanAppPrinIntNo });
    // Material shows an error once its control is touched, and patchValue does not touch.
    form().markAllAsTouched();
    await fixture.whenStable();
    const shown = [...element().querySelectorAll('mat-error')].map((error) => error.textContent.trim().split(' ')[0]);
    expect(shown).toEqual(errors.map((error) => `ERROR_${error}_REQUIRED`));
    expect(button('PROCEED_BTN')!.disabled).toBe(errors.length > 0);
  });

  it('leaves a sanction whose key did not come back: a second save would store another', async () => {
    await open({ stored: 'PFNR', role: 'HHOA', actions: ['save'] });
    // The opening was answered; from here on lookups fail, so the key of the saved sanction cannot
    // be read.
    server['getLov']!.mockImplementation(() => throwError(() => 'Lost'));
    await proceed();
    expect(alert.mock.calls.map(([, message]) => message)).toEqual(['DIALOG.LOAN_SANCTION_DETAILS_ERROR_MSG']);
    expect(pop).toHaveBeenCalledOnce();
  });

  it('keeps a saved sanction that the server does not list yet, and names its key as soon as it does', async () => {
    await open({ stored: 'PFNR', role: 'HHOA', actions: ['save', 'approve'] });
    // Differs from the applied 5000, so that a reload over the typed amount would show.
    form().controls.sanction.controls.sancLoanAmt.setValue('4000');
    await fixture.whenStable();
    await proceed();
    expect(form().controls.sanction.controls.sancLoanAmt.value).toBe('4000');
    const row = { int_loan_adv_sanction_id: 81, loan_adv_sanction_amount: 4000, loan_adv_sanc_install_no_princ: 8 };
    // From now on the lookup lists the saved sanction, so the approval can name key 81 instead of
    // storing a new one.
    server['getLov']!.mockReturnValue(of([row]));
    await proceed();
    const [, approval] = server['sanctionLoan']!.mock.calls.map(([{ data }]) => data);
    expect(approval).toMatchObject({ actionType: 'A', loanSanctionIdPk: 81, sancPrinInstNo: 8 });
    expect(String(approval.sancLoanAmt)).toBe('4000');
  });

  it('is left when a saved sanction stays unlisted: without its key a second one would be stored', async () => {
    await open({ stored: 'PFNR', role: 'HHOA', actions: ['save', 'approve'] });
    // The second click chooses the approval, but the sanction list is still empty, so nothing more
    // is sent to sanctionLoan.
    await proceed(2);
    expect(server['sanctionLoan']).toHaveBeenCalledOnce();
    expect(alert.mock.calls.map(([, message]) => message)).toEqual(['DIALOG.LOAN_SANCTION_DETAILS_ERROR_MSG']);
    expect(pop).toHaveBeenCalledOnce();
  });

  it('is left when nobody knows whether a sanction was saved', async () => {
    await open({ stored: 'PFNR', role: 'HHOA', actions: ['save'] });
    // A LostAnswer, unlike a refusal, leaves open whether the sanction was stored, hence the two
    // messages in this order.
    server['sanctionLoan']!.mockReturnValue(throwError(() => new LostAnswer('late')));
    await proceed();
    expect(alert.mock.calls.map(([, message]) => message)).toEqual([
      'DIALOG.LOST_ANSWER_MSG',
      'DIALOG.LOAN_SANCTION_DETAILS_ERROR_MSG',
    ]);
    expect(pop).toHaveBeenCalledOnce();
  });

  it('is not shown without the earlier sanctions that go back with it', async () => {
    const stored = { ...STORED, loan_desc_abbr: 'PFNR', loan_adv_obtail_earlier: 'Y' };
    await open({ stored: 'PFNR', lookups: { loanAppDtlsByReqId: [stored] } });
    expect(alert.mock.calls.map(([, message]) => message)).toEqual(['DIALOG.LOAN_DETAILS_ERROR_MSG']);
  });
});
