/*
 * Runs SanctionDetailsComponent against a real LoanState, with the session and the employee
 * replaced by plain objects. The tests press the buttons of the rendered page and then look at
 * recordedSanctions, the list in which the component keeps its rows. One test takes the part of
 * the applicant, who edits, the other that of an authority, who reads.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { signal } from '@angular/core';
import { provideTranslateService } from '@ngx-translate/core';
import { provideTestEnvironment } from '../../../core/environment/testing/test-environment';
import { ApplicationEmployee } from '../../application/application-employee.service';
import { ApplicationSession } from '../../application/application-session';
import { LoanState } from '../loan-state';
import { SanctionDetailsComponent } from './sanction-details.component';

/**
 * Has no disbursed date on purpose, which leaves a required control empty. The amount is a number,
 * so that a change to text would show.
 */
const STORED = { prevSancIdPk: 7, prevSancOrderNo: 'A/1', prevSancOrderDt: '01/04/2019', prevSancAmount: 900 };

describe('earlier sanctions recorded by hand', () => {
  let fixture: ComponentFixture<SanctionDetailsComponent>;
  let state: LoanState;
  const element = () => fixture.nativeElement as HTMLElement;
  const cards = () => element().querySelectorAll('section');
  // An aria-label is matched before the text of a button. With several matches the last one is
  // pressed.
  const press = async (name: string) => {
    const found = [...element().querySelectorAll('button')].filter((one) =>
      (one.getAttribute('aria-label') ?? one.textContent).includes(name),
    );
    found.at(-1)!.click();
    await fixture.whenStable();
  };

  async function open(isApplicant: boolean, stored: object[]) {
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        provideTestEnvironment(),
        LoanState,
        { provide: ApplicationSession, useValue: { isApplicant } },
        { provide: ApplicationEmployee, useValue: { id: '52001', details: signal(undefined) } },
      ],
    });
    // The state must be ready before the component is created, because the constructor reads the
    // stored sanctions and a field initializer asks once whether the screen is sanctioning.
    state = TestBed.inject(LoanState);
    state.show({ loanTypeAbbr: 'PFNR', loanTypeId: 32 });
    state.recordedSanctions.set(stored);
    fixture = TestBed.createComponent(SanctionDetailsComponent);
    await fixture.whenStable();
  }

  it('begin with a blank one, are added and taken away, and stay with the loan', async () => {
    await open(true, []);
    // Fields left empty don't appear, since withChanges sees no difference between an empty
    // control and a missing value.
    const blank = { intEmployeeId: '52001', loanTypeId: '32', prevSancIdPk: '' };
    expect(state.recordedSanctions()).toEqual([blank]);
    expect(element().querySelector('[aria-label^="DELETE_BTN"]')).toBeNull();
    await press('ADD_MORE_BTN');
    expect(cards()).toHaveLength(2);
    fixture.componentInstance.stepForm.at(0).patchValue({
      prevSancOrderNo: 'B/2',
      prevDisbursedDt: new Date(2020, 0, 5),
    });
    await press('DELETE_BTN 2');
    // Month 0 is January, hence 05/01/2020. Only the two patched fields join the blank ones.
    expect(state.recordedSanctions()).toEqual([{ ...blank, prevSancOrderNo: 'B/2', prevDisbursedDt: '05/01/2020' }]);
    // The order date and the amount are required and still empty.
    expect(fixture.componentInstance.stepForm.invalid).toBe(true);
  });

  it('are read only by an authority, and checked all the same', async () => {
    await open(false, [STORED]);
    expect(element().querySelector('input')).toBeNull();
    expect(element().textContent).toContain('01/04/2019');
    expect(fixture.componentInstance.stepForm.invalid).toBe(true);
    // Adding a row makes the component write the whole list back, so this shows that a stored
    // sanction survives the round trip, with its id 7 and its amount still the number 900.
    await press('ADD_MORE_BTN');
    expect(state.recordedSanctions()[0]).toEqual(STORED);
  });
});
