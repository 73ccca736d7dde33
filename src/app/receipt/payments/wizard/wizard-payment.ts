import { computed, signal } from '@angular/core';
import { Subscription } from 'rxjs';
import { FormServices } from '../../../form-engine/form/form-services';
import { Department } from '../run/departments';
import { P2PaymentDetail } from '../run/payment-object';
import { totalRupees } from '../run/whole-rupees';
import { CHOICE } from './department/choice-fields';
import { DepartmentFields, isFixedInChallan } from './department/department-fields';
import { EntryForm } from './entry-form';
import { HeadRow } from './head-row';

/** One service of a department, with all that is asked for it. Everything about it is held here, and nowhere else. */
export class WizardPayment {
  /** Department, service and user type. */
  readonly choice: EntryForm;
  /** What the department wants to know first, and what its challan needs besides. */
  readonly questions = signal<DepartmentFields | undefined>(undefined);
  readonly challan = signal<DepartmentFields | undefined>(undefined);
  readonly isAskingChallan = signal(false);
  /** The service is open to everybody, or the payer has proved himself. */
  readonly isServiceOpen = signal(false);
  /** What the department tells its payers. Markup. */
  readonly message = signal('');

  readonly subServices = signal<readonly string[]>([]);
  readonly areSubServicesLost = signal(false);
  /** The department has fixed the heads and their amounts. */
  readonly areHeadsFixed = signal(false);
  /** The answers to which they belong. */
  readonly fixedFor = signal('');
  /** The money goes to a local body's own account: no head of account is named. */
  readonly isToBankAccount = signal(false);
  readonly rows = signal<readonly HeadRow[]>([new HeadRow()]);

  /** To the department's first questions, as text that can be compared. */
  readonly answers = computed(() => JSON.stringify(this.questions()?.form.filled() ?? {}));
  /** There is a challan, and its amounts belong to what is answered now. */
  readonly hasChallan = computed(
    () => this.challan() !== undefined && (!this.areHeadsFixed() || this.fixedFor() === this.answers()),
  );

  readonly total = computed(() => totalRupees(this.rows().map(({ amount }) => amount())));

  /** What is asked of the servers for it. The latest question of a kind counts. */
  private readonly questionsOut = new Map<string, Subscription>();

  constructor(
    private readonly departments: readonly Department[],
    private readonly services: FormServices,
  ) {
    this.choice = new EntryForm(CHOICE, services);
    this.choice.set([
      {
        id: 'department',
        options: departments.map(({ dept_code, dept_desc }) => ({ key: dept_code, val: dept_desc })),
      },
      { id: 'userType', shown: false },
    ]);
  }

  /** Another department, service or user type asks for other things. */
  forgetQuestions(): void {
    this.dropQuestions('questions', 'challan');
    this.questions.set(undefined);
    this.challan.set(undefined);
    this.isAskingChallan.set(false);
  }

  forgetAmounts(): void {
    this.dropQuestions('sub-services');
    this.subServices.set([]);
    this.areSubServicesLost.set(false);
    this.areHeadsFixed.set(false);
    this.isToBankAccount.set(false);
    this.rows.set([new HeadRow()]);
  }

  asking(kind: string, question: Subscription): void {
    this.dropQuestions(kind);
    this.questionsOut.set(kind, question);
  }

  /** Settles once the servers are asked nothing more that the payment needs: a department's message can come at any time. */
  async answered(): Promise<void> {
    const open = [...this.questionsOut].find(([kind, { closed }]) => kind !== 'message' && !closed);
    if (!open) return;
    await new Promise<void>((resolve) => open[1].add(resolve));
    await this.answered();
  }

  dropQuestions(...kinds: string[]): void {
    for (const kind of kinds.length ? kinds : this.questionsOut.keys()) this.questionsOut.get(kind)?.unsubscribe();
  }

  questionsFrom(...lists: unknown[]): DepartmentFields {
    return new DepartmentFields(lists, this.services);
  }

  challanFrom(list: unknown): DepartmentFields {
    return new DepartmentFields([list], this.services, isFixedInChallan, this.challan());
  }

  /** The three by which the servers know what is paid for. */
  address(): { deptCode: string; serviceCode: string; dUserType: string } {
    return {
      deptCode: this.choice.text('department'),
      serviceCode: this.choice.text('service'),
      dUserType: this.choice.text('userType'),
    };
  }

  departmentName(): string {
    return this.choice.choice('department');
  }

  /** As it is sent: only what is asked for now. */
  detail(depositor: P2PaymentDetail): P2PaymentDetail {
    const { deptCode } = this.address();
    const department = this.departments.find(({ dept_code }) => dept_code === deptCode);
    const rows = this.rows().flatMap((row, at) => [
      [`subService${at + 1}`, row.subService()],
      [`hoa${at + 1}`, row.hoa()],
      [`hoaDesc${at + 1}`, row.hoaDesc()],
      [`amt${at + 1}`, row.amount()],
    ]);
    return {
      ...depositor,
      organizationType: department?.organization_type ?? '',
      deptDesc: department?.dept_desc ?? '',
      serviceDesc: this.choice.choice('service'),
      ...this.address(),
      ...this.questions()?.form.filled(),
      ...this.challan()?.form.filled(),
      ...Object.fromEntries(rows),
      lbBankAccFlag: this.isToBankAccount() ? 'Y' : 'N',
      totalAmount: String(this.total()),
    };
  }
}
