import { FormControl, FormGroup, Validators } from '@angular/forms';
import { amountOf } from '../../../core/inputs/amount/amount';
import { controlState, enabledWhile } from '../../../core/inputs/control-state';
import { ClaimRows, RowDeletion } from '../../application/rows/claim-rows';

/** What transfers and travel concessions differ in. */
export interface ExpenditureSettings {
  question: 'radio' | 'list';
  /** "YES" adds a row each time, or only when none is shown. */
  yesAddsRow: 'always' | 'whenNone';
  /** "NO", from which such a claim also starts, sets the amounts to 0. Otherwise they stay, unseen. */
  noMeansZero: boolean;
  deletion: RowDeletion;
  /** An approved amount of digits alone, and what its field says beyond the advance. */
  approved: { digits?: number; maxError: string };
}

export const TRANSFER_EXPENDITURE: ExpenditureSettings = {
  question: 'radio',
  yesAddsRow: 'whenNone',
  noMeansZero: true,
  deletion: 'marks',
  approved: { digits: Infinity, maxError: 'ERROR_TOUR_APPROVE_AMOUNT_LIMT_REQUIRED' },
};
export const CONCESSION_EXPENDITURE: ExpenditureSettings = {
  question: 'list',
  yesAddsRow: 'always',
  noMeansZero: false,
  deletion: 'removes',
  approved: { maxError: 'ERROR_ADV_AMOUNT_LIMT_REQUIRED' },
};

const required = (value = '') => new FormControl(value, { nonNullable: true, validators: Validators.required });

/**
 * An advance, and the expenditure that it is asked for. Amounts are kept as they were typed. Needs an injection
 * context.
 */
export class Expenditure extends FormGroup<ReturnType<typeof controlsOf>> {
  readonly isAsked = controlState(
    () => this,
    () => this.controls.advanceReq.value === 'Y',
  );

  constructor(
    readonly settings: ExpenditureSettings,
    /** Only an authority says how much is approved. */
    readonly isApplicant: boolean,
  ) {
    super(controlsOf(settings, isApplicant, () => this.calExpenditure()));
    enabledWhile(this.controls.advanceAmt, this.isAsked);
    enabledWhile(this.controls.approvedAmt, () => this.isAsked() && !isApplicant);
  }

  /** The user has answered the question. */
  answered(): void {
    const { advanceReq, proposedExp, totExp, advanceAmt, approvedAmt } = this.controls;
    const { yesAddsRow, noMeansZero } = this.settings;
    if (advanceReq.value === 'Y') {
      if (yesAddsRow === 'always' || !proposedExp.live().length) proposedExp.add();
      return;
    }
    proposedExp.live().forEach((row) => proposedExp.delete(row));
    if (!noMeansZero) return;
    [totExp, advanceAmt].forEach((amount) => amount.setValue('0'));
    approvedAmt.reset();
  }

  /** Works out the total. One amount that is no number makes it 0. */
  calExpenditure(): void {
    const { proposedExp, totExp } = this.controls;
    const total = proposedExp.live().reduce((sum, { controls }) => sum + amountOf(controls.expAmt.value || 0), 0);
    totExp.setValue((total || 0).toFixed(2));
  }

  deleted(): void {
    this.calExpenditure();
    this.controls.advanceAmt.setValue(this.controls.totExp.value);
  }
}

function controlsOf({ noMeansZero, deletion }: ExpenditureSettings, isApplicant: boolean, typed: () => void) {
  const amount = noMeansZero ? '0' : '';
  const expenditure = () => {
    const expAmt = required();
    // Amounts that come with a stored claim don't tell, and leave its total as it is.
    expAmt.valueChanges.subscribe(typed);
    return { expDesc: required(), expAmt };
  };
  return {
    advanceReq: required(noMeansZero ? 'N' : ''),
    proposedExp: new ClaimRows(expenditure, deletion),
    totExp: new FormControl('0', { nonNullable: true }),
    advanceAmt: required(amount),
    // Whoever approves says how much, be it nothing.
    approvedAmt: required(isApplicant ? amount : ''),
  };
}
