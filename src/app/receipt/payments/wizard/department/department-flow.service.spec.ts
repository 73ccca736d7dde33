/*
 * Checks when DepartmentFlow asks for a list that depends on another field, and what becomes of
 * the choice when the list arrives or is lost. The flow is real, while its request is replaced by
 * subjects that the tests answer by hand. Each test builds a payment with a district among the
 * first questions and a circle in the challan, changes the district, and then looks at the
 * challan's form.
 */
import { TestBed } from '@angular/core/testing';
import { Observable, Subject } from 'rxjs';
import { DialogOpener } from '../../../../core/dialogs/dialog-opener.service';
import { FormServices } from '../../../../form-engine/form/form-services';
import { P2DialogsService } from '../../../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../../../core/request/p2-reqres.controller.service';
import { WizardDraft } from '../wizard-draft.service';
import { WizardPayment } from '../wizard-payment';
import { DepartmentFlow } from './department-flow.service';

const DISTRICT = { fieldName: 'cDistrict', fieldType: 'text' };
const circles = (...keys: string[]) => keys.map((key) => ({ key, value: key }));
/**
 * Optional and open to the payer as it stands; tests override it through the argument of
 * paymentWith.
 */
const CIRCLE = {
  fieldName: 'dCircle',
  fieldType: 'select',
  queryId: 'circles',
  inputDataFilterCsv: 'cDistrict',
  isReadOnly: 'N',
};

let asked: Subject<unknown>[];
let flow: DepartmentFlow;

/**
 * Heeding the fields once at the end is part of the setup: a list that brings options is then
 * noted with the present answers, and only a later change leads to a request.
 */
function paymentWith(circle: object): WizardPayment {
  const payment = new WizardPayment([], {} as FormServices);
  payment.questions.set(payment.questionsFrom([DISTRICT]));
  payment.challan.set(payment.challanFrom([{ ...CIRCLE, ...circle }]));
  flow.heedFields(payment);
  return payment;
}

/**
 * Setting the value alone asks for nothing; the flow has to be told, as it is here.
 */
function answer(payment: WizardPayment, cDistrict: string): void {
  payment.questions()!.form.set([{ id: 'cDistrict', value: cDistrict }]);
  flow.heedFields(payment);
}

beforeEach(() => {
  asked = [];
  // A subject is added on subscription, not on the call, so the length of asked counts requests
  // that were really sent, and the tests answer them by index.
  const getDependentLovDataSet = () =>
    new Observable((listener) => {
      asked.push(new Subject());
      return asked.at(-1)!.subscribe(listener);
    });
  TestBed.configureTestingModule({
    providers: [
      DepartmentFlow,
      { provide: P2ReqResControllerService, useValue: { getDependentLovDataSet } },
      ...[P2DialogsService, DialogOpener, WizardDraft].map((provide) => ({ provide, useValue: {} })),
    ],
  });
  flow = TestBed.inject(DepartmentFlow);
});

// B is in the old list and in the new one, so it survives. Until the answer comes the challan is
// incomplete, even though the field is optional and filled.
it('a list that came with its options is asked for when something changes, and not before', () => {
  const payment = paymentWith({ dataSet: circles('A', 'B'), fieldValue: 'B' });
  expect([asked.length, payment.challan()!.form.filled()]).toEqual([0, { dCircle: 'B' }]);
  answer(payment, 'North');
  expect([asked.length, payment.challan()!.isComplete()]).toEqual([1, false]);
  asked[0]!.next({ res: { dataSet: circles('B', 'C') } });
  expect([payment.challan()!.form.filled(), payment.challan()!.isComplete()]).toEqual([{ dCircle: 'B' }, true]);
});

// Both lists lose B. The payer's field is emptied and, being optional, doesn't hold up the form.
// The department's field is disabled, so emptying it would leave a mandatory field that nobody
// could fill.
it.each([
  ['of the payer', {}, {}],
  ["of the department's own", { isReadOnly: 'Y', isMandatory: 'Y' }, { dCircle: 'B' }],
])('a choice %s that the new list lacks is kept only where the payer could not make another', (_, more, kept) => {
  const payment = paymentWith({ dataSet: circles('A', 'B'), fieldValue: 'B', ...more });
  answer(payment, 'North');
  asked[0]!.next({ res: { dataSet: circles('C') } });
  expect([payment.challan()!.form.filled(), payment.challan()!.isComplete()]).toEqual([kept, true]);
});

// A failure empties the payer's choice, which blocks only if the field is mandatory. A fixed
// choice stays, so its form remains complete.
it.each([
  ['mandatory', { isMandatory: 'Y' }, {}, false],
  ['optional', {}, {}, true],
  ["department's own", { isReadOnly: 'Y', isMandatory: 'Y' }, { dCircle: 'B' }, true],
])('the choice in a lost %s list is kept only where the payer could not make it again', (_, more, kept, mayGoOn) => {
  const payment = paymentWith({ dataSet: circles('A', 'B'), fieldValue: 'B', ...more });
  answer(payment, 'North');
  asked[0]!.error('Lost');
  const challan = payment.challan()!;
  expect([challan.form.filled(), challan.isComplete(), challan.lost().length]).toEqual([kept, mayGoOn, 1]);
  // No answer has changed, yet the list is asked for a second time because it was lost. It is on
  // its way again and so no longer counts as lost.
  flow.heedFields(payment);
  expect([asked.length, challan.lost().length]).toEqual([2, 0]);
});
