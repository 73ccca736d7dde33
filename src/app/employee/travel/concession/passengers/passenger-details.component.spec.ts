/*
 * Runs the passenger sheet with its real ConcessionService on a mocked server, so the tests cover
 * the mapping to and from the server's fields too. open() sets up the sheet with a given answer to
 * the fetch, and press() works it through its buttons. The tests then look at what was sent, what
 * the user was told and whether the sheet was dismissed.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { MAT_BOTTOM_SHEET_DATA, MatBottomSheetRef } from '@angular/material/bottom-sheet';
import { provideTranslateService } from '@ngx-translate/core';
import { Observable, of, throwError } from 'rxjs';
import { ReqResControllerService } from '../../../../core/employee-requests/req-res-controller.service';
import { LostAnswer } from '../../../../core/request/lost-answer';
import { ApplicationMessages } from '../../../application/application-messages.service';
import { PassengerDetailsComponent } from './passenger-details.component';

const APPLICATION = {
  ...{ intltcHtcApplicationId: 700077, intEmployeeId: 52001, essFlag: 'Y', headquarter: 'Northtown' },
  ...{ actionType: 'E', requestType: 'LTCAPPLI', requestId: '77', dscFlag: false },
};
/**
 * Ids and ages are numbers here, while the saved rows are expected to hold them as text: 40 comes
 * back as '40'.
 */
const STORED = ['Anita', 'Rahul'].map((passengerName, index) => ({
  passengerDtlId: index + 1,
  passengerName,
  passengerAge: 40 + index,
  relationshipId: 21 + index,
}));

describe('the passengers of a journey', () => {
  let fixture: ComponentFixture<PassengerDetailsComponent>;
  const server = { fetchPassengerList: vi.fn(), savePassengerList: vi.fn() };
  const messages = { alert: vi.fn(), toast: vi.fn(), tellFailure: vi.fn() };
  const dismiss = vi.fn();
  const element = () => fixture.nativeElement as HTMLElement;

  async function open(stored: Observable<unknown>) {
    // The mocks are shared by all tests; without this, calls[0] could be a call from an earlier
    // one.
    vi.clearAllMocks();
    server.fetchPassengerList.mockReturnValue(stored);
    // Passes sources through untouched and wraps the data the way the service unpacks it, so the
    // data sent can be read from the server mock's first argument.
    const session = {
      load: (source: unknown) => source,
      request: (data: object) => ({ req: { data } }),
    };
    // Key 22 of the second passenger is missing on purpose to this list's contents: the row is
    // still expected to be saved with it.
    const relationships = [{ value: '21', name: 'Self' }];
    const data = { session, application: APPLICATION, journeyDetailsId: '31', relationships, employeeName: 'Anita' };
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: MAT_BOTTOM_SHEET_DATA, useValue: data },
        { provide: MatBottomSheetRef, useValue: { dismiss } },
        { provide: ReqResControllerService, useValue: server },
        { provide: ApplicationMessages, useValue: messages },
      ],
    });
    fixture = TestBed.createComponent(PassengerDetailsComponent);
    await fixture.whenStable();
  }

  async function press(name: string) {
    const buttons = [...element().querySelectorAll('button')];
    // Icon buttons are found by their aria label, the others by their text. The first match wins,
    // so the number in 'DELETE_BTN 3' picks the row.
    buttons.find((one) => `${one.ariaLabel} ${one.textContent}`.includes(name))!.click();
    await fixture.whenStable();
  }

  it('are saved with the application, those deleted too, but no row that was never filled in', async () => {
    await open(of({ passengerDtlList: STORED }));
    server.savePassengerList.mockReturnValue(of({ passengerDtlList: null }));
    await press('ADD_MORE_BTN');
    await press('SAVE_BTN');
    // The added row is still blank, and its required fields hold back the whole save.
    expect(server.savePassengerList).not.toHaveBeenCalled();
    await press('DELETE_BTN 3');
    // The blank third row vanishes when deleted, whereas this stored one is still sent, marked
    // 'D'.
    await press('DELETE_BTN 1');
    await press('SAVE_BTN');

    // The rows repeat the application's fields except these two, which are expected at the top
    // level alone.
    const { headquarter, intEmployeeId, ...common } = APPLICATION;
    const row = { ...common, journeyDetailsId: '31' };
    expect(server.savePassengerList.mock.calls[0]![0].data).toEqual({
      ...row,
      ...{ headquarter, intEmployeeId },
      passengerDtlList: [
        {
          ...row,
          passengerDtlId: '1',
          passengerName: 'Anita',
          passengerAge: '40',
          relationshipId: '21',
          passengerDeleteFlag: 'D',
        },
        {
          ...row,
          passengerDtlId: '2',
          passengerName: 'Rahul',
          passengerAge: '41',
          relationshipId: '22',
          passengerDeleteFlag: 'I',
        },
      ],
    });
    // The answer's list was null, yet it counts as a success: one message, and the sheet is
    // dismissed once.
    expect([messages.alert.mock.calls, dismiss.mock.calls.length]).toEqual([[['INFO_TITLE', 'PASSENGER_MSG']], 1]);
  });

  // Each case gives the end of the test's name, the failure and how often the sheet is dismissed.
  it.each([
    ['stay for another try after a refusal', 'E1', 0],
    ['are asked for anew when they may have been saved', new LostAnswer('late'), 1],
  ])('%s', async (_what, failure, closed) => {
    await open(of({ passengerDtlList: STORED }));
    server.savePassengerList.mockReturnValue(throwError(() => failure));
    await press('SAVE_BTN');
    expect([messages.tellFailure.mock.calls, dismiss.mock.calls.length]).toEqual([[[failure]], closed]);
  });

  it('are not made up when they can not be fetched', async () => {
    await open(throwError(() => 'E1'));
    expect([messages.toast.mock.calls, dismiss.mock.calls.length]).toEqual([[[{ text: 'E1' }]], 1]);
    // dismiss() is a mock, so the component is still there to show that no section was rendered.
    expect(element().querySelector('section')).toBeNull();
  });
});
