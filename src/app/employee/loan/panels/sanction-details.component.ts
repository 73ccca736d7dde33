/*
 * Lets an applicant record earlier sanctions by hand, one card for each, and shows them read-only
 * while the loan is being sanctioned. The constructor fills the rows from recordedSanctions in
 * LoanState, and from then on every change of the form writes the whole list back there. The
 * read-only texts are computed from that list, while the date fields are built from the form's own
 * rows. Leaving the panel therefore loses nothing as long as the LoanState lives, incomplete rows
 * included.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, Validators } from '@angular/forms';
import { UtilityService } from '../../../core/dates/utility.service';
import { text } from '../../../core/request/answer';
import { ApplicationEmployee } from '../../application/application-employee.service';
import { DateFieldSettings, DateFieldsComponent } from '../../application/fields/date-fields.component';
import { NumberFieldComponent } from '../../application/fields/number-field.component';
import { ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { TextFieldComponent } from '../../application/fields/text-field.component';
import { ClaimRow, ClaimRows } from '../../application/rows/claim-rows';
import { RowCardsComponent } from '../../application/rows/row-cards.component';
import { LoanState } from '../loan-state';
import { EarlierSanction, withChanges } from '../records/loan-record';
import { sanctionFields } from '../records/sanction-fields';

/**
 * Called for each row, so that no two rows share a control. Both repayment dates may stay empty;
 * the other four fields are required.
 */
function fieldsOf() {
  const needed = () => new FormControl('', { nonNullable: true, validators: Validators.required });
  return {
    prevSancOrderNo: needed(),
    prevSancOrderDt: new FormControl<Date | null>(null, Validators.required),
    prevDisbursedDt: new FormControl<Date | null>(null, Validators.required),
    prevSancAmount: needed(),
    prevPrinRepayDt: new FormControl<Date | null>(null),
    prevIntRepayDt: new FormControl<Date | null>(null),
  };
}

type SanctionRow = ClaimRow<ReturnType<typeof fieldsOf>>;

/** Earlier sanctions that are recorded by hand. No screen asks for them yet. */
@Component({
  selector: 'loan-sanction-details',
  imports: [DateFieldsComponent, NumberFieldComponent, ReadonlyFieldsComponent, RowCardsComponent, TextFieldComponent],
  template: `
    <app-row-cards keepsOne [rows]="stepForm" label="SANCTION_DETAILS_TITLE">
      <ng-template let-row let-index="index">
        @if (isReadonly) {
          <app-readonly-fields [fields]="shown()[index]!" />
        } @else {
          @let dates = dateFields()[index]!;
          <app-readonly-fields [fields]="shown()[index]!.slice(0, 1)" />
          <app-text-field [control]="row.controls.prevSancOrderNo" label="SANCTION_ORDER" />
          <app-date-fields [fields]="dates.paid" [latestMargin]="0" />
          <app-number-field [control]="row.controls.prevSancAmount" label="SANCTIONED_AMOUNT" [digits]="8" />
          <app-date-fields [fields]="dates.repaid" [latestMargin]="0" />
        }
      </ng-template>
    </app-row-cards>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SanctionDetailsComponent {
  private readonly dates = inject(UtilityService);
  private readonly employee = inject(ApplicationEmployee);
  private readonly state = inject(LoanState);

  /**
   * Public because the validity of the step is read from outside. It is checked in the read-only
   * view too, where a stored sanction without a disbursed date makes it invalid.
   */
  readonly stepForm = new ClaimRows(fieldsOf, 'removes');
  /**
   * Asked once, when the component is created; a later change in the state doesn't switch the
   * view.
   */
  protected readonly isReadonly = this.state.isSanctioning();
  private readonly now = new Date();
  /** What a row holds beyond its fields goes back as it came. */
  private readonly origins = new Map<SanctionRow, EarlierSanction>();

  /**
   * The template looks these up by the index of the row, which works because keep() writes the
   * list in the order of the rows. The loan's name is taken from the chosen subtype, and
   * sanctionFields puts it first: the editable view shows just that entry by slicing off the rest.
   */
  protected readonly shown = computed(() =>
    this.state
      .recordedSanctions()
      .map((sanction) => sanctionFields({ ...sanction, loanDesc: this.state.subtype()?.description })),
  );
  protected readonly dateFields = computed(() =>
    this.stepForm.shown().map(({ controls }) => ({
      paid: [
        this.date(controls.prevSancOrderDt, 'SANCTION_ORDER_DATE', 'REQUIRED'),
        this.date(controls.prevDisbursedDt, 'DISBURSED_DATE', 'REQUIRED'),
      ],
      repaid: [
        this.date(controls.prevPrinRepayDt, 'LAST_PRINCIPAL_REPAYMENT_DATE'),
        this.date(controls.prevIntRepayDt, 'LAST_INTEREST_REPAYMENT_DATE'),
      ],
    })),
  );

  /**
   * The order matters. The origins are set before the subscription, since keep() needs them to
   * give stored values back. The blank row is added after it, so that the row reaches the state at
   * once: an empty list becomes one blank sanction.
   */
  constructor() {
    const stored = this.state.recordedSanctions();
    const day = (value: unknown) => this.dates.parseStringToDate(text(value));
    this.stepForm.fill(
      stored.map((sanction) => ({
        prevSancOrderNo: text(sanction.prevSancOrderNo),
        prevSancOrderDt: day(sanction.prevSancOrderDt),
        prevDisbursedDt: day(sanction.prevDisbursedDt),
        prevSancAmount: text(sanction.prevSancAmount),
        prevPrinRepayDt: day(sanction.prevPrinRepayDt),
        prevIntRepayDt: day(sanction.prevIntRepayDt),
      })),
    );
    this.stepForm.controls.forEach((row, index) => this.origins.set(row, stored[index]!));
    this.stepForm.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => this.keep());
    if (!stored.length) this.stepForm.add();
  }

  /**
   * Replaces the list instead of changing it, so that a removed row disappears and the signal
   * tells its readers.
   */
  private keep(): void {
    this.state.recordedSanctions.set(this.stepForm.controls.map((row) => this.sanctionOf(row)));
  }

  /**
   * A row that was filled from the state starts from its origin, a new one from a blank with the
   * employee, the chosen loan type and no id. Dates are turned back to text first, because
   * withChanges compares texts. A stored amount of 900 sits in its control as '900', counts as
   * unchanged and goes back as the number; 950 typed over it goes back as '950'.
   */
  private sanctionOf(row: SanctionRow): EarlierSanction {
    const { prevSancOrderNo, prevSancAmount, ...dates } = row.getRawValue();
    const blank = {
      intEmployeeId: this.employee.id,
      loanTypeId: this.state.form.controls.search.controls.loanTypeId.value,
      prevSancIdPk: '',
    };
    return withChanges(this.origins.get(row) ?? blank, {
      prevSancOrderNo,
      prevSancAmount,
      prevSancOrderDt: this.dates.parseDate(dates.prevSancOrderDt),
      prevDisbursedDt: this.dates.parseDate(dates.prevDisbursedDt),
      prevPrinRepayDt: this.dates.parseDate(dates.prevPrinRepayDt),
      prevIntRepayDt: this.dates.parseDate(dates.prevIntRepayDt),
    });
  }

  /**
   * No date may lie after the moment the panel was created. The message key only goes with
   * controls that fieldsOf makes required, so the two have to be changed together.
   */
  private date(control: FormControl<Date | null>, label: string, required?: string): DateFieldSettings {
    return { control, label, required, max: this.now };
  }
}
