/*
 * Tests the advance and its expenditure through the rendered fields, with the form and its
 * component together and no server. open() builds the form with the settings of a transfer or a
 * concession, and answer() and type() then act as the user would. Totals, limits and deleted rows
 * are checked after each step.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { CONCESSION_EXPENDITURE, Expenditure, ExpenditureSettings, TRANSFER_EXPENDITURE } from './expenditure';
import { ExpenditureComponent } from './expenditure.component';

describe('an advance and its expenditure', () => {
  let fixture: ComponentFixture<ExpenditureComponent>;
  let form: Expenditure;
  const element = () => fixture.nativeElement as HTMLElement;
  // Raw values, because the amounts are disabled while no advance is asked for and would be
  // missing from `value`.
  const amounts = () => {
    const { totExp, advanceAmt, approvedAmt } = form.getRawValue();
    return [totExp, advanceAmt, approvedAmt];
  };

  async function open(settings: ExpenditureSettings, isApplicant = true) {
    TestBed.configureTestingModule({ providers: [provideTranslateService()] });
    // The form sets up signals in its constructor and so has to be created within an injection
    // context.
    form = TestBed.runInInjectionContext(() => new Expenditure(settings, isApplicant));
    fixture = TestBed.createComponent(ExpenditureComponent);
    fixture.componentRef.setInput('form', form);
    await fixture.whenStable();
  }

  async function answer(value: 'Y' | 'N') {
    // The value has to be set first, since answered() reads it to decide whether to add or delete
    // rows.
    form.controls.advanceReq.setValue(value);
    form.answered();
    await fixture.whenStable();
  }

  // `row` picks among fields with the same label, counted from 0. The blur follows the input so
  // that the field counts as touched and can show its error.
  async function type(label: string, value: string, row = 0) {
    const fields = [...element().querySelectorAll('mat-form-field')].filter(
      (one) => one.querySelector('mat-label')!.textContent === label,
    );
    const field = fields[row]!.querySelector('input')!;
    field.value = value;
    field.dispatchEvent(new Event('input', { bubbles: true }));
    field.dispatchEvent(new Event('blur'));
    await fixture.whenStable();
  }

  // After "N", a transfer keeps its stored row 41 marked 'D' and drops the one without an id, and
  // its amounts become 0. A concession removes both rows and keeps its amounts.
  it.each([
    ['a transfer', TRANSFER_EXPENDITURE, ['D'], ['0', '0', '0']],
    ['a travel concession', CONCESSION_EXPENDITURE, [], ['300.50', '300', '']],
  ])('of %s follow its answers', async (_, settings, rowsAfterNo, amountsAfterNo) => {
    await open(settings);
    await answer('Y');
    form.controls.proposedExp.fill([
      { id: '41', expDesc: 'Lorry', expAmt: '100.5' },
      { expDesc: 'Fare', expAmt: '200' },
    ]);
    await fixture.whenStable();
    // Filling rows leaves the total alone, so an amount is typed again to have it worked out:
    // 100.5 + 200 gives '300.50'.
    await type('AMOUNT', '200', 1);
    await type('ADVANCE_AMOUNT_REQUIRED', '300');
    expect([form.valid, form.controls.totExp.value]).toEqual([true, '300.50']);
    await answer('N');
    expect([form.valid, amounts()]).toEqual([true, amountsAfterNo]);
    expect(form.controls.proposedExp.getRawValue().map(({ deleteFlag }) => deleteFlag)).toEqual(rowsAfterNo);
    await answer('Y');
    expect(form.controls.proposedExp.shown()).toHaveLength(1);
  });

  it('keep each amount within the one before, which follows the rows', async () => {
    await open(TRANSFER_EXPENDITURE, false);
    await answer('Y');
    form.controls.proposedExp.fill([
      { id: '41', expDesc: 'Lorry', expAmt: '1000' },
      { expDesc: 'Fare', expAmt: 'abc' },
    ]);
    await fixture.whenStable();
    // One amount that isn't a number turns the whole total into 0.00, despite the 1000 beside it.
    await type('AMOUNT', 'abc', 1);
    expect(form.controls.totExp.value).toBe('0.00');
    await type('AMOUNT', '20.50', 1);
    // One hundredth more than the total of 1000 + 20.50.
    await type('ADVANCE_AMOUNT_REQUIRED', '1020.51');
    await type('APPROVED_AMOUNT', '-9.5');
    const errors = () => [...element().querySelectorAll('mat-error')].map((error) => error.textContent!.trim());
    expect(errors()).toEqual(['PROPOSED_EXPD_ERR', 'ERROR_LOAN_AMOUNT_REQUIRED']);
    await type('APPROVED_AMOUNT', '95');
    expect([form.controls.approvedAmt.value, errors()]).toEqual(['95', ['PROPOSED_EXPD_ERR']]);

    const remove = async () => {
      element().querySelector<HTMLElement>('[aria-label^=DELETE_BTN]')!.click();
      await fixture.whenStable();
    };
    await remove();
    // Deleting the 1000 also sets the advance to the new total, 20.50. The approved 95 isn't
    // adjusted and now exceeds it.
    expect([amounts(), errors()]).toEqual([['20.50', '20.50', '95'], ['ERROR_TOUR_APPROVE_AMOUNT_LIMT_REQUIRED']]);
    await remove();
    // The row that remains is the stored one, marked as deleted and counted in the length but not
    // in the total.
    expect([form.controls.proposedExp.length, amounts()]).toEqual([1, ['0.00', '0.00', '95']]);
  });
});
