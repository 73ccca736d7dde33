/*
 * Shows the part of the transfer form that deals with the order, the old and new places and the
 * release. The form group comes in as an input, and derived values turn its controls into settings
 * for the shared field components. A change of the order date goes through the form's own
 * orderDateChanged, which may clear or lock the release date, and the settings of the release
 * field follow the new state of the controls.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { MatTabsModule } from '@angular/material/tabs';
import { TranslatePipe } from '@ngx-translate/core';
import { controlState } from '../../../core/inputs/control-state';
import { ChoiceFieldComponent, ChoiceOption } from '../../application/fields/choice-field.component';
import { CountedTextComponent } from '../../application/fields/counted-text.component';
import { DateFieldSettings, DateFieldsComponent } from '../../application/fields/date-fields.component';
import { RadioFieldComponent } from '../../application/fields/radio-field.component';
import { ReadonlyField, ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { TextFieldComponent } from '../../application/fields/text-field.component';
import { TransferDetails } from './transfer-form';
import { TransferOrders } from './transfer-orders.service';

const SOURCES: readonly ChoiceOption[] = [
  { value: 'N', name: 'Manual' },
  { value: 'Y', name: 'System' },
];
const HALVES: readonly ChoiceOption[] = [
  { value: '0', name: 'Forenoon' },
  { value: '1', name: 'Afternoon' },
];

/** The transfer order, where the employee worked and lived before it and after it, and when he was released. */
@Component({
  selector: 'app-transfer-details',
  imports: [
    ChoiceFieldComponent,
    CountedTextComponent,
    DateFieldsComponent,
    MatTabsModule,
    RadioFieldComponent,
    ReadonlyFieldsComponent,
    TextFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './transfer-details.component.html',
  styleUrl: './transfer-details.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TransferDetailsComponent {
  protected readonly orders = inject(TransferOrders);
  protected readonly sources = SOURCES;
  protected readonly halves = HALVES;
  /**
   * Read once, when the component is created, so the latest order date allowed stays the same for
   * the life of the component.
   */
  private readonly today = new Date();

  readonly form = input.required<TransferDetails>();
  /** Empty while the application is new. */
  readonly applicationNo = input.required<string>();

  protected readonly number = computed((): ReadonlyField[] => [
    { label: 'APPLICATION_NUMBER', value: this.applicationNo() },
  ]);
  /**
   * The order of the entries gives the tab index: 0 for the old place, 1 for the new. showInvalid
   * lists its groups in the same order, so the two must change together.
   */
  protected readonly places = computed(() => {
    const { oldDetails, newDetails } = this.form().controls;
    return [
      { label: 'TRANSFER_OLD_DETAILS', controls: oldDetails.controls },
      { label: 'TRANSFER_NEW_DETAILS', controls: newDetails.controls },
    ];
  });
  /** The tab in front. */
  protected readonly place = signal(0);

  protected readonly orderDate = computed((): DateFieldSettings[] => [
    {
      control: this.form().controls.orderDate,
      label: 'TRANSFER_ORDER_DATE',
      required: 'REQUIRED',
      max: this.today,
      changed: () => this.form().orderDateChanged(),
    },
  ]);
  /**
   * The value of a control is no signal, so a plain computed would miss a new order date. With an
   * order of 10 January, start and min are both 10 January.
   */
  protected readonly releaseDate = controlState(this.form, (): DateFieldSettings[] => {
    const { orderDate, releaseDate } = this.form().controls;
    const [start, min] = [orderDate.value, orderDate.value];
    return [{ control: releaseDate, label: 'TRANSFER_RELEASE_DATE', required: 'REQUIRED', start, min }];
  });

  /** Brings the tab forward that holds the user back. */
  showInvalid(): void {
    const { oldDetails, newDetails } = this.form().controls;
    // Gives 0 or 1 for the first invalid group, so the old details win when both are invalid. With
    // -1 neither is, and the tab in front stays.
    const invalid = [oldDetails, newDetails].findIndex((group) => group.invalid);
    if (invalid >= 0) this.place.set(invalid);
  }
}
