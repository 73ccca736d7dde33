/*
 * Prepares the payment's details for display, one panel each, with title, total, department rows
 * and heads of account. The rows come from `departmentOf` and `headsOf`; `panels` is computed from
 * the inputs and follows when the GRNs arrive after registration.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { MatExpansionModule } from '@angular/material/expansion';
import { mdiPencil } from '@mdi/js';
import { ENVIRONMENT } from '../../../../core/environment/environment';
import { IconComponent } from '../../../../core/icon/icon.component';
import { text } from '../../../../core/request/answer';
import { P2PaymentDetail } from '../../run/payment-object';
import { departmentOf, headsOf } from './detail-labels';
import { LabelledValuesComponent } from './labelled-values.component';

const GRN_HINT = 'Government Reference Number to refer to the particular payment to this organization.';

/** The services that are paid for, each in its panel. */
@Component({
  selector: 'app-payment-panels',
  imports: [IconComponent, LabelledValuesComponent, MatButtonModule, MatExpansionModule],
  templateUrl: './payment-panels.component.html',
  styleUrl: './payment-panels.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PaymentPanelsComponent {
  readonly details = input.required<readonly P2PaymentDetail[]>();
  /** Once the payment is registered: a number for each panel. */
  readonly grns = input<readonly string[]>();
  readonly canEdit = input(false);

  readonly edited = output<number>();

  protected readonly isMobile = inject(ENVIRONMENT).isMobileApp;
  protected readonly editIcon = mdiPencil;

  protected readonly panels = computed(() =>
    this.details().map((detail, index) => {
      // Undefined means not registered yet, and no GRN row is added. Once a list is there, each
      // panel gets a row, left empty if the list is too short. GRNs are matched by position alone:
      // the second detail is titled '2.' and takes `grns[1]`, so both lists must keep the same
      // order.
      const grns = this.grns();
      const department = departmentOf(detail);
      return {
        title: `${index + 1}. ${text(detail['deptDesc'])} → ${text(detail['serviceDesc'])}`,
        total: text(detail['totalAmount']),
        department: grns
          ? [{ label: 'GRN', value: grns[index] ?? '', isNew: true, hint: GRN_HINT }, ...department]
          : department,
        heads: headsOf(detail),
      };
    }),
  );
}
