/*
 * Drives what has to be fetched as the payer chooses department, service and user type and fills
 * in the fields that follow. heed compares the payment's address with the one seen last and
 * handles the topmost change, which resets what lies below it. heedFields settles periods and asks
 * for dependent lists, askChallan fetches the second set of fields. Results go into the signals of
 * the WizardPayment, and requests are registered there under a kind by way of ask.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, firstValueFrom } from 'rxjs';
import { DialogOpener } from '../../../../core/dialogs/dialog-opener.service';
import { Raw, record, rows, text } from '../../../../core/request/answer';
import { P2DialogsService } from '../../../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../../../core/request/p2-reqres.controller.service';
import { optionsFrom } from '../../../core/state/list-option';
import { HeadRow } from '../head-row';
import { WizardDraft } from '../wizard-draft.service';
import { WizardPayment } from '../wizard-payment';
import { DepartmentFields, optionsOfDataSet } from './department-fields';
import { P2DepartmentLoginDialogComponent } from './p2-department-login-dialog.component';

const WENT_WRONG = 'Something went wrong';
const LATER = 'Please try again later.';
const DUPLICATE =
  'You have already selected this department and service in this payment before.<br>' +
  'If you would like to pay more to this service, please edit the amounts in the concerned transaction, or select another department/service to proceed.';

/** Why a service that needs a department's sign-in can't be paid for. */
const UNPROVED = {
  refused: [
    'Error!',
    WENT_WRONG,
    'Unable to validate department credentials. Please try again or select another department',
  ],
  cancelled: [
    'Alert!',
    'You must validate departmental credentials to proceed.',
    'Please try again and provide valid credentials to make payment for this service.',
  ],
} as const;

/**
 * What follows from the choice of department, service and user type. An answer belongs to the payment and to the choice that
 * asked: whoever chooses anew drops it.
 */
@Injectable()
export class DepartmentFlow {
  private readonly requests = inject(P2ReqResControllerService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly opener = inject(DialogOpener);
  private readonly draft = inject(WizardDraft);
  private readonly destroyRef = inject(DestroyRef);

  /** What each payment's fields followed last. */
  private readonly seen = new WeakMap<WizardPayment, ReturnType<WizardPayment['address']>>();

  /** The payer has chosen something, or emptied it. */
  heed(payment: WizardPayment): void {
    const now = payment.address();
    const before = this.seen.get(payment) ?? { deptCode: '', serviceCode: '', dUserType: '' };
    // Only the topmost difference is handled, as it resets the lower ones anyway. If department
    // and service change together, the service is emptied and not looked up.
    if (now.deptCode !== before.deptCode) this.chooseDepartment(payment, now.deptCode);
    else if (now.serviceCode !== before.serviceCode) void this.chooseService(payment, now.serviceCode);
    else if (now.dUserType !== before.dUserType) this.chooseUserType(payment);
  }

  /** Something in the department's own fields has changed. */
  heedFields(payment: WizardPayment): void {
    for (const fields of [payment.questions(), payment.challan()]) {
      // The period comes first, because a changed end may be among the answers that a dependent
      // list is asked with.
      fields?.settlePeriod();
      if (fields) this.askDependents(payment, fields);
    }
  }

  /** The first questions are answered: now for those that depend on them. */
  askChallan(payment: WizardPayment): void {
    payment.isAskingChallan.set(true);
    // Taken before the request, so that fixedFor later names the answers the challan was really
    // asked with, even if the payer has changed some in the meantime.
    const answers = payment.answers();
    // Fields that were emptied are sent as well, since answered includes them, while untouched
    // ones are left out.
    const question = { ...payment.address(), ...payment.questions()?.form.answered() };
    this.ask(payment, 'challan', this.requests.getChallanFields(question), {
      next: (reply) => {
        const { challanFieldList, hoaDtlsBeanList } = record(reply['res']);
        payment.isAskingChallan.set(false);
        payment.challan.set(payment.challanFrom(challanFieldList));
        // The challan has to be in place first: its own lists are among those that are looked at
        // now.
        this.heedFields(payment);
        const heads = rows(hoaDtlsBeanList);
        // Heads named by the department replace the rows. If it names none, amounts are forgotten
        // only where the former challan had fixed them; rows that the payer made up himself stay.
        // This reads areHeadsFixed as it was, so it must come before the flag is set anew.
        if (heads.length) payment.rows.set(heads.map((head) => HeadRow.from(head)));
        else if (payment.areHeadsFixed()) payment.forgetAmounts();
        payment.areHeadsFixed.set(heads.length > 0);
        payment.fixedFor.set(answers);
      },
      // The only failure here whose own reason is shown. The answers given so far stay, so the
      // payer can try again.
      error: (reason) => {
        payment.isAskingChallan.set(false);
        this.tell('Error', reason, LATER);
      },
    });
  }

  private chooseDepartment(payment: WizardPayment, deptCode: string): void {
    payment.dropQuestions();
    payment.message.set('');
    // The service is emptied before forgetService notes the address. The other way round the old
    // service would be remembered, and the next heed would take its absence for another change.
    payment.choice.set([{ id: 'service', value: '', options: [] }]);
    this.forgetService(payment);
    if (!deptCode) return;

    this.ask(payment, 'message', this.requests.fetchSpecialMessageForDepartment({ deptCd: deptCode }), {
      next: (message) => payment.message.set(message),
      // Most departments have nothing to say.
      error: () => undefined,
    });
    // Clearing the department leads through heed back to chooseDepartment, this time without a
    // code, which resets all and asks for nothing.
    const fail = () => {
      this.tell('Error', WENT_WRONG, LATER);
      this.clear(payment, 'department');
    };
    // An answer whose data is no array is treated like a failed request, as the payer could choose
    // no service from it.
    this.ask(payment, 'services', this.requests.fetchServices({ dept_code: deptCode }), {
      next: ({ data }) =>
        Array.isArray(data) ? payment.choice.set([{ id: 'service', options: optionsFrom(data) }]) : fail(),
      error: fail,
    });
  }

  private async chooseService(payment: WizardPayment, serviceCode: string): Promise<void> {
    payment.dropQuestions('user types');
    // This also notes the new address before anything is awaited below. A heed while a dialog is
    // open therefore finds no change and doesn't start the same checks twice.
    this.forgetService(payment);
    if (!serviceCode) return;
    const { deptCode } = payment.address();

    // The payment itself is left out, or it would be its own duplicate. The same service of
    // another department is allowed.
    const isTwice = this.draft.payments().some((other) => {
      const known = other.address();
      return other !== payment && known.deptCode === deptCode && known.serviceCode === serviceCode;
    });
    if (isTwice) {
      // Awaited, so that the choice disappears only after the payer has closed the explanation.
      await this.dialogs.infoalert('Alert', 'Duplicate payment', DUPLICATE, 'OK', { flag: false });
      return this.clear(payment, 'service');
    }

    const isRestricted = this.draft
      .restricted()
      ?.some(({ dept, service }) => dept === deptCode && service === serviceCode);
    // Without proof the department goes too, not just the service. An unrestricted service skips
    // the sign-in.
    if (isRestricted && !(await this.proves(deptCode, serviceCode))) return this.clear(payment, 'department');
    // Reached only by a service that is neither a duplicate nor unproved; forgetService closes it
    // again.
    payment.isServiceOpen.set(true);
    this.askUserTypes(payment);
  }

  private chooseUserType(payment: WizardPayment): void {
    // Noted here because this path doesn't go through forgetService. Without it, heed would find
    // the same change again and ask for the questions anew.
    this.remember(payment);
    payment.forgetQuestions();
    if (!payment.address().dUserType) return;
    this.ask(payment, 'questions', this.requests.getDynFields1(payment.address()), {
      next: (reply) => {
        const { depFieldListDynamic, depFieldListFixed } = record(reply['res']);
        // Fixed fields come before the dynamic ones.
        payment.questions.set(payment.questionsFrom(depFieldListFixed, depFieldListDynamic));
        this.heedFields(payment);
      },
      error: () => {
        // Without its questions nothing can be asked further: the payer chooses again.
        this.tell('Error', WENT_WRONG, LATER);
        // The options stay, so the payer can choose the same user type again, which then counts as
        // a change and repeats the request.
        this.clear(payment, 'userType');
      },
    });
  }

  private askUserTypes(payment: WizardPayment): void {
    const { deptCode, serviceCode } = payment.address();
    this.ask(payment, 'user types', this.requests.getDepositorUserTypeList({ deptCode, serviceCode }), {
      next: (reply) => {
        const { userTypeList } = record(reply['res']);
        if (!Array.isArray(userTypeList)) return;
        const types = userTypeList.map((type) => text(type)).filter(Boolean);
        // An empty list yields 'Citizen' as the sole option, chosen at once. Otherwise nothing is
        // preselected, not even when there is a single type: ['Firm'] is offered with an empty
        // value.
        const [only = ''] = types.length ? [] : ['Citizen'];
        const options = (only ? [only] : types).map((type) => ({ key: type, val: type }));
        payment.choice.set([{ id: 'userType', shown: true, options, value: only }]);
        // A preselected 'Citizen' differs from the empty user type seen last, so its questions are
        // asked for at once. With nothing preselected this does nothing.
        this.heed(payment);
      },
      error: () => {
        this.tell('Error', WENT_WRONG, LATER);
        this.clear(payment, 'service');
      },
    });
  }

  /** Lists that follow other fields are asked for once for each set of their values, and again if they were lost. */
  private askDependents(payment: WizardPayment, { form, dependents }: DepartmentFields): void {
    for (const list of dependents) {
      const answers = answersOf(payment);
      // Only filled answers that the list names count. With 'cDistrict' among its inputs and North
      // entered, this is [["cDistrict","North"]]; with nothing entered it is [].
      const asked = JSON.stringify(Object.entries(answers).filter(([id, value]) => value && list.inputs.includes(id)));
      if (asked === list.asked) continue;
      const isNew = list.asked === undefined;
      // Noted before the request is sent, so a further change elsewhere in the form doesn't ask
      // for the same list again.
      list.asked = asked;
      // It came with its options: they count until something changes.
      if (isNew && form.scope.state(list.id)?.options().length) continue;
      // What the department has fixed stands, whatever it offers others. The payer could not enter it again.
      const isFixed = () => form.scope.state(list.id)?.disabled();
      // Only the options go; the value stays to be compared when the answer comes. Empty options
      // matter after a loss as well: the list then counts as new, and leftover ones would keep it
      // from being asked for again.
      form.set([{ id: list.id, options: [] }]);
      list.state.set('on its way');
      // Has to be taken back both when the list comes and when it is lost, or the field would go
      // on waiting.
      form.scope.awaits(list.id, true);
      const body = {
        ...payment.address(),
        ...answers,
        inputFieldQueryId: list.queryId,
        inputDataFilterCsv: list.inputs,
      };
      this.ask(payment, `list ${list.id}`, this.requests.getDependentLovDataSet(body), {
        next: (reply) => {
          const options = optionsOfDataSet(record(reply['res'])['dataSet']);
          // Read when the answer comes, not when it was asked for.
          const chosen = form.text(list.id);
          const stays = isFixed() || options.some(({ key }) => key === chosen);
          // With B chosen, a list of B and C keeps it and a list of C alone empties it, unless the
          // field is fixed. If nothing was chosen, no value is written.
          form.set([{ id: list.id, options, ...(chosen && { value: stays ? chosen : '' }) }]);
          list.state.set('there');
          form.scope.awaits(list.id, false);
          // The choice may have been emptied, and other lists may depend on it. This comes to an
          // end because lists whose answers are unchanged are skipped.
          this.heedFields(payment);
        },
        error: () => {
          // Makes the next heedFields ask again even for the same answers. It isn't called from
          // here, as a request that keeps failing would then repeat itself without end.
          list.asked = undefined;
          list.state.set('lost');
          form.scope.awaits(list.id, false);
          // Chosen for other answers, and not to be seen any more.
          if (!isFixed()) form.set([{ id: list.id, value: '' }]);
        },
      });
    }
  }

  /** A department's own sign-in. What it doesn't let through is told. */
  private async proves(deptCode: string, serviceCode: string): Promise<boolean> {
    const dialog = this.opener.open<unknown, boolean | 'cancel'>(
      P2DepartmentLoginDialogComponent,
      { deptCode, serviceCode },
      { alone: true, locked: true },
    );
    const answer = await firstValueFrom(dialog.afterClosed());
    if (answer === true) return true;
    // False means that the sign-in was refused; anything else but true, such as 'cancel' or a
    // dialog closed without a result, counts as cancelled.
    const [title, status, message] = UNPROVED[answer === false ? 'refused' : 'cancelled'];
    await this.dialogs.infoalert(title, status, message, 'OK', { flag: false });
    return false;
  }

  private forgetService(payment: WizardPayment): void {
    payment.isServiceOpen.set(false);
    payment.choice.set([{ id: 'userType', value: '', options: [], shown: false }]);
    payment.forgetQuestions();
    payment.forgetAmounts();
    // Must come last, when service and user type are already empty, so that the address noted is
    // the one left behind.
    this.remember(payment);
  }

  private remember(payment: WizardPayment): void {
    this.seen.set(payment, payment.address());
  }

  private clear(payment: WizardPayment, id: 'department' | 'service' | 'userType'): void {
    // Passing the emptied field on to heed resets what depended on it too. The round ends there,
    // since an empty choice asks for nothing.
    payment.choice.set([{ id, value: '' }]);
    this.heed(payment);
  }

  private ask<Answer>(
    payment: WizardPayment,
    kind: string,
    question: Observable<Answer>,
    { next, error }: { next: (answer: Answer) => void; error: (reason: string) => void },
  ): void {
    const asked = question.pipe(takeUntilDestroyed(this.destroyRef));
    // The subscription is handed to the payment under its kind, so that it belongs to the payment
    // and not to this service. Errors reach the handlers as text.
    payment.asking(kind, asked.subscribe({ next, error: (reason) => error(text(reason)) }));
  }

  private tell(title: string, status: string, message: string): void {
    void this.dialogs.infoalert(title, status, message, 'OK', { flag: false, locked: false });
  }
}

/**
 * Where both forms have a field of the same name, the challan's answer wins. A form that isn't
 * there yet adds nothing.
 */
function answersOf(payment: WizardPayment): Raw {
  return { ...payment.questions()?.form.answered(), ...payment.challan()?.form.answered() };
}
