/*
 * Holds the wizard's page together and fetches what its steps depend on: the states, the
 * departments and the services that need a department's own sign-in. The states stay in this
 * component, the other two go into the draft, from which payments are built. WizardEntry,
 * DepartmentFlow and SubServices are provided here, so the steps inside share one instance of
 * each, and it ends with the page. Which step is shown follows from the state of the run together
 * with the page that was last chosen.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { rows, textsOf } from '../../../core/request/answer';
import { FIELD_KINDS, PLAIN_KINDS } from '../../../form-engine/fields/field-kinds';
import { FormServices } from '../../../form-engine/form/form-services';
import { P2GenericFormService } from '../../forms/form-screen/p2-generic-form.service';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../../core/request/p2-reqres.controller.service';
import { P2StorageService } from '../../core/request/p2-storage.service';
import { P2_DATE_SETTINGS } from '../../core/widgets/date-settings';
import { paymentProviders } from '../run/payment-providers';
import { DEPARTMENTS_KEY, departmentsFrom } from '../run/departments';
import type { ListOption } from '../../../form-engine/form/form-metadata';
import { optionsFrom } from '../../core/state/list-option';
import { WIZARD } from '../run/payment-road';
import { PaymentRun } from '../run/payment-run.service';
import { P2ModeSelectionComponent } from '../steps/mode/p2-mode-selection.component';
import { StepDirective } from '../../core/widgets/steps/step.directive';
import { StepsComponent } from '../../core/widgets/steps/steps.component';
import { stepAt } from '../steps/step-at';
import { P2ReviewComponent } from '../steps/review/p2-review.component';
import { P2TransactionDtlsComponent } from '../steps/transaction/p2-transaction-dtls.component';
import { P2ServiceTaxDtlsComponent } from './amounts/p2-service-tax-dtls.component';
import { SubServices } from './amounts/sub-services.service';
import { DepartmentFlow } from './department/department-flow.service';
import { P2DepartmentDtlsComponent } from './department/p2-department-dtls.component';
import { P2DepositorDtlsComponent } from './depositor/p2-depositor-dtls.component';
import { WizardDraft } from './wizard-draft.service';
import { WizardEntry } from './wizard-entry.service';

/** Pays for services of departments, everything entered here. */
@Component({
  selector: 'app-payment',
  imports: [
    P2DepartmentDtlsComponent,
    P2DepositorDtlsComponent,
    P2ModeSelectionComponent,
    P2ReviewComponent,
    P2ServiceTaxDtlsComponent,
    P2TransactionDtlsComponent,
    StepDirective,
    StepsComponent,
  ],
  templateUrl: './p2-payment.component.html',
  styleUrl: '../steps/host.scss',
  host: { class: 'page' },
  providers: [
    P2GenericFormService,
    { provide: FormServices, useExisting: P2GenericFormService },
    { provide: FIELD_KINDS, useValue: PLAIN_KINDS },
    P2_DATE_SETTINGS,
    paymentProviders(WizardDraft, WIZARD),
    WizardEntry,
    DepartmentFlow,
    SubServices,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2PaymentComponent {
  private readonly draft = inject(WizardDraft);
  private readonly run = inject(PaymentRun);
  protected readonly entry = inject(WizardEntry);

  /**
   * Undefined until the reply is there, which keeps a list that is still on its way apart from one
   * that came back empty.
   */
  protected readonly states = signal<readonly ListOption[] | undefined>(undefined);
  protected readonly page = signal(0);
  /**
   * Worked out and never set directly: a change of the run's state or of the page is enough to
   * move the wizard.
   */
  protected readonly step = computed(() => stepAt(this.run.state(), this.page(), 4));

  /**
   * The requests have to start in the constructor. Without an argument, takeUntilDestroyed finds
   * its DestroyRef only in an injection context, and would throw in a later hook. None of the
   * three waits for another, so their replies can come in any order.
   */
  constructor() {
    const requests = inject(P2ReqResControllerService);
    const storage = inject(P2StorageService);
    const dialogs = inject(P2DialogsService);
    // Without any of these nobody can pay.
    const error = () => void dialogs.errorDialog();

    requests
      .fetchStates({})
      .pipe(takeUntilDestroyed())
      .subscribe({ next: ({ data }) => this.states.set(optionsFrom(data)), error });
    requests
      .fetchOrganizations({})
      .pipe(takeUntilDestroyed())
      .subscribe({
        next: (data) => {
          // A payment takes its department choices from this list at the moment it is added. One
          // that was added earlier keeps the list it was given then.
          this.draft.departments.set(departmentsFrom(data));
          // Reads the signal back, so that what is stored is the list as departmentsFrom made it
          // and not the raw reply. Nothing here waits for the writing.
          void storage.write(DEPARTMENTS_KEY, this.draft.departments());
        },
        error,
      });
    requests
      .fetchRestrictedServices({})
      .pipe(takeUntilDestroyed())
      .subscribe({
        next: (data) => {
          // Read as no list, a wrong answer would open every service.
          if (!Array.isArray(data)) return error();
          // An empty array is a valid answer and says that no service is restricted. After a
          // failure or a wrong answer the signal keeps its undefined, which stands for not known
          // yet.
          this.draft.restricted.set(rows(data, 'dept', 'service').map((row) => textsOf(row, 'dept', 'service')));
        },
        error,
      });
  }

  /** From the review, where all payments stand below each other. */
  protected edit(index: number): void {
    // Both are needed: the page alone would open whichever payment was current before. The index
    // is the payment's place in the draft's list, so the review has to count in that same order;
    // one outside the list would leave no current payment.
    this.draft.current.set(this.draft.payments()[index]);
    this.page.set(1);
  }
}
