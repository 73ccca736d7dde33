import { ChangeDetectionStrategy, Component, computed, inject, output } from '@angular/core';
import { ServerTextComponent } from '../../../../core/markup/server-text.component';
import { MatButtonModule } from '@angular/material/button';
import { mdiInformationOutline } from '@mdi/js';
import { ENVIRONMENT } from '../../../../core/environment/environment';
import { IconComponent } from '../../../../core/icon/icon.component';
import { text } from '../../../../core/request/answer';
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

  protected readonly infoIcon = mdiInformationOutline;
  protected readonly lost = computed(() => {
    const payment = this.draft.current();
    return [payment?.questions(), payment?.challan()].flatMap((fields) => fields?.lost() ?? []);
  });
  protected readonly payer = computed(() => text(this.draft.depositor()?.['dDepositorName']));
  /** In a tab of its own: the payment stays here. */
  protected readonly headSearch = computed(
    () => `/#/ui?id=pvx.hoa.dtls.search${this.config.isLoggedIn() ? '.registered' : ''}`,
  );

  protected mayProceed(payment: WizardPayment): boolean {
    return (
      payment.isServiceOpen() &&
      payment.choice.isComplete() &&
      !!payment.questions()?.isComplete() &&
      !payment.isAskingChallan()
    );
  }

  protected mayGoOn(payment: WizardPayment): boolean {
    return this.mayProceed(payment) && payment.hasChallan() && !!payment.challan()?.isComplete();
  }

  protected proceed(payment: WizardPayment): void {
    // Some browsers leave the field only after the press.
    this.flow.heedFields(payment);
    if (this.mayProceed(payment)) this.flow.askChallan(payment);
  }

  protected goOn(payment: WizardPayment): void {
    this.flow.heedFields(payment);
    if (!this.mayGoOn(payment)) return;
    if (!payment.areHeadsFixed()) this.subServices.load(payment);
    this.next.emit();
  }

  protected cancel(payment: WizardPayment): void {
    this.draft.takeBack(payment);
    this.dialogs.showToast("Current payment cancelled. Click on 'Next' to proceed to next step.");
  }
}
