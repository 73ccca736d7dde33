import { FormControl, FormGroup, Validators } from '@angular/forms';
import { Raw, text } from '../../core/request/answer';

/** What is chosen and typed for a loan: a group for each panel, its fields under the names that requests use. */
export class LoanForm extends FormGroup<ReturnType<typeof groups>> {
  constructor() {
    super(groups());
  }

  show(record: Raw): void {
    for (const { controls } of Object.values(this.controls)) {
      for (const [field, control] of Object.entries<FormControl<string>>(controls))
        control.setValue(text(record[field]));
    }
  }
}

function groups() {
  const field = () => new FormControl('', { nonNullable: true, validators: Validators.required });
  return {
    search: new FormGroup({ loanTypeAbbr: field(), loanTypeId: field(), loanAdvanceInstallId: field() }),
    details: new FormGroup({
      appLoanAmt: field(),
      loanAppPrinIntNo: field(),
      gpfCredBal: field(),
      reasonType: field(),
      currPurposeId: field(),
    }),
    sanction: new FormGroup({ sancLoanAmt: field(), sancPrinInstNo: field() }),
  };
}
