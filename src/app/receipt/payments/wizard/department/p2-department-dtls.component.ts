/*
 * Takes the payer through one payment's service, questions and challan fields, in two stages.
 * proceed has DepartmentFlow ask for the challan once the questions are complete, and goOn leaves
 * the step once the challan fields are complete too. Both hand their work to onceAnswered, which
 * first lets outstanding answers arrive, so the deciding check comes after the press and not
 * before it. The payment itself is held by WizardDraft, whose current one may change while a step
 * waits.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, computed, inject, output } from '@angular/core';
import { ServerTextComponent } from '../../../../core/markup/server-text.component';
import { MatButtonModule } from '@angular/material/button';
import { mdiInformationOutline } from '@mdi/js';
import { ENVIRONMENT } from '../../../../core/environment/environment';
import { IconComponent } from '../../../../core/icon/icon.component';
import { text } from '../../../../core/request/answer';
import { OneAtATime } from '../../../../core/request/one-at-a-time';
import { FieldGridComponent } from '../../../../form-engine/fields/field-grid/field-grid.component';
import { P2DialogsService } from '../../../core/dialogs/p2-dialogs.service';
import { P2ConfigService } from '../../../core/state/p2-config.service';
import { SubServices } from '../amounts/sub-services.service';
import { WizardDraft } from '../wizard-draft.service';
import { WizardPayment } from '../wizard-payment';
import { DepartmentFlow } from './department-flow.service';
import { ProfileFillComponent } from './profile-fill.component';

/** For which service of which department, and all that the department asks about it. */
@Component({
  selector: 'department-dtls',
  imports: [ServerTextComponent, FieldGridComponent, IconComponent, MatButtonModule, ProfileFillComponent],
  templateUrl: './p2-department-dtls.component.html',
  styleUrl: './p2-department-dtls.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2DepartmentDtlsComponent {
  protected readonly draft = inject(WizardDraft);
  protected readonly flow = inject(DepartmentFlow);
  private readonly subServices = inject(SubServices);
  private readonly dialogs = inject(P2DialogsService);
  private readonly config = inject(P2ConfigService);
  protected readonly isMobile = inject(ENVIRONMENT).isMobileApp;

  readonly next = output();
  private readonly destroyRef = inject(DestroyRef);
  protected readonly steps = new OneAtATime();

  protected readonly infoIcon = mdiInformationOutline;
  /**
   * Without a payment, questions or a challan, that part adds nothing, so the result is a list
   * even before the first service is chosen.
   */
  protected readonly lost = computed(() => {
    const payment = this.draft.current();
    return [payment?.questions(), payment?.challan()].flatMap((fields) => fields?.lost() ?? []);
  });
  protected readonly payer = computed(() => text(this.draft.depositor()?.['dDepositorName']));
  /** In a tab of its own: the payment stays here. */
  protected readonly headSearch = computed(
    () => `/#/ui?id=pvx.hoa.dtls.search${this.config.isLoggedIn() ? '.registered' : ''}`,
  );

  /** A button that is off while a list is on its way would miss the press that has left the field. */
  protected mayProceed(payment: WizardPayment, check: 'isFilled' | 'isComplete' = 'isFilled'): boolean {
    // The milder isFilled is the default, while proceed and goOn ask for isComplete once the
    // answers are in. No challan can be asked for while one is being asked for.
    return (
      payment.isServiceOpen() &&
      payment.choice.isComplete() &&
      !!payment.questions()?.[check]() &&
      !payment.isAskingChallan()
    );
  }

  /**
   * The questions are checked again along with the challan, so an answer emptied after the challan
   * came holds the payer back.
   */
  protected mayGoOn(payment: WizardPayment, check: 'isFilled' | 'isComplete' = 'isFilled'): boolean {
    return this.mayProceed(payment, check) && payment.hasChallan() && !!payment.challan()?.[check]();
  }

  protected proceed(payment: WizardPayment): void {
    void this.onceAnswered(payment, () => {
      if (this.mayProceed(payment, 'isComplete')) this.flow.askChallan(payment);
    });
  }

  protected goOn(payment: WizardPayment): void {
    void this.onceAnswered(payment, () => {
      if (!this.mayGoOn(payment, 'isComplete')) return;
      // The load is not awaited: next is emitted at once, and whoever shows the sub-services must
      // bear their coming later.
      if (!payment.areHeadsFixed()) this.subServices.load(payment);
      this.next.emit();
    });
  }

  private onceAnswered(payment: WizardPayment, work: () => void): Promise<void> {
    return this.steps.run(async () => {
      // Some browsers leave the field only after the press.
      this.flow.heedFields(payment);
      // While this waits, the payer may leave the step or move to another payment. The work is
      // then dropped, so that it cannot act on a payment that is no longer current.
      await payment.answered();
      if (!this.destroyRef.destroyed && this.draft.current() === payment) work();
    });
  }

  /**
   * Does not go through steps, so it takes effect even while a press is still waiting for answers.
   */
  protected cancel(payment: WizardPayment): void {
    this.draft.takeBack(payment);
    this.dialogs.showToast("Current payment cancelled. Click on 'Next' to proceed to next step.");
  }
}
