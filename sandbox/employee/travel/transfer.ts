/*
 * Saves transfer applications, reopens them from the inbox and looks up the transfer orders an
 * employee can choose from. A save passes its checks, is filed, and then gets a record with its
 * expenditure rows stored. Opening an application without a record gives it a sample one that
 * stays in the state. Both operations share one function for the answer, but the answer to a save
 * leaves out the key of the order.
 */
import { Endpoint, success } from '../../endpoint';
import { Application } from '../applications';
import { ClaimRecord, fileClaim, numbersOf, storedRows } from '../claims';
import { demand } from '../employee-endpoint';
import { openedApplication } from '../filing';
import { gateway } from '../gateway';
import { isDate } from '../leave/leave-applications';
import { lookupsOf } from '../lookup-table';
import { employeeByInternalId } from '../people';

interface TransferRecord extends ClaimRecord {
  travelTypeId: number;
  intTransferApplicationId: number | string;
  manualSystemRadioBtn: string;
  intTransferOrderNo: string;
  transferOrderDate: string;
  dateOfRelease: string;
  dscFlag: boolean;
  expendList: Record<string, string>[];
}

const order = (int_hr_td_tfr_order: number, order_number: string, order_date: string) => ({
  int_hr_td_tfr_order,
  order_number,
  order_date,
});
/** Of the demo applicant. Nobody else has been transferred. */
const ORDERS = [order(8101, 'TR/2026/114', '05/01/2026'), order(8102, 'TR/2026/131', '12/01/2026')];

export const TRANSFER_LOOKUPS = lookupsOf({
  Transfer_Memo_Lov: {
    keys: ['int_employee_id'],
    // Compares the employeeNo of the person found, not the internal id in the request. Others get
    // an empty list.
    rows: (req, state) => (employeeByInternalId(state, req['int_employee_id']!).employeeNo === '2001' ? ORDERS : []),
  },
});

export function transferEndpoints(endpoint: Endpoint): void {
  const operation = gateway(endpoint);

  operation<TransferRecord>('saveTransferApplication', (call) => {
    const { data } = call;
    demand(data.travelTypeId === 62, `travelTypeId ${data.travelTypeId}`);
    demand(data.requestType === 'TRANSAPPLI' && data.dscFlag === false, 'requestType or dscFlag');
    // Both dates are required here; a blank isn't let through separately as it is for the journeys
    // of a tour.
    demand(isDate(data.transferOrderDate) && isDate(data.dateOfRelease), 'the date of the order or of the release');
    const isRecorded = data.manualSystemRadioBtn === 'Y';
    // The key of an order has to be there exactly when the radio button says 'Y'. With 'Y' and
    // '8101' both sides are false and match; with 'N' and '' both are true; 'Y' with '' gives true
    // against false and fails.
    demand(!data.intTransferOrderNo === !isRecorded, `intTransferOrderNo "${data.intTransferOrderNo}"`);
    const subject = `Transfer to ${String(data['newHeadQuater'])}`;
    const application = fileClaim(call, { subject, keyField: 'intTransferApplicationId' });
    const expendList = storedRows(data.expendList, { id: 'intExpenditureId', flag: 'expDeleteFlag' });
    // The record keeps intTransferOrderNo, so a later search from the inbox returns it even though
    // the answer below drops it.
    application.record = { ...data, expendList };
    // What a submission answers doesn't name the order's key.
    return success({ ...stored(application), intTransferOrderNo: undefined });
  });

  operation<{ requestId: string; dscFlag: boolean }>('searchTransferApplicationDtlFromInbox', (call) => {
    demand(call.data.dscFlag === false, 'dscFlag');
    const application = openedApplication(call, call.data.requestId);
    // Saved applications already have a record, so this reaches only those that were never saved
    // or opened.
    application.record ??= seededRecord();
    return success(stored(application));
  });
}

function stored(application: Application) {
  // The application's numbers are set after the spread, so they override the record's own
  // intTransferApplicationId.
  const { requestId, applicationNo, key } = numbersOf(application);
  return { ...application.record, requestId, applicationId: applicationNo, intTransferApplicationId: key };
}

/** Of a transfer that waited in the inbox from the start. */
function seededRecord() {
  // Amounts are text here and may hold a thousands separator, as in '1,200.50', so they can't be
  // added up without parsing.
  const expenditure = (expenditureDesc: string, amount: string) => ({ expenditureDesc, amount, expDeleteFlag: 'I' });
  return {
    actionType: 'F',
    manualSystemRadioBtn: 'N',
    transferOrderNo: 'HO/77',
    transferOrderDate: '02/02/2026',
    oldHeadQuater: 'Northtown',
    oldResAddress: '12 Hill Road, Northtown',
    newHeadQuater: 'Rivertown',
    newResAddress: '3 Ferry Lane, Rivertown',
    dateOfRelease: '06/02/2026',
    foreOrAfterNoon: 1,
    remarks: 'Transferred on request',
    advanceReqFlag: 'Y',
    appliedAdvanceAmt: 1500,
    approveAdvancedAmt: null,
    expendList: storedRows([expenditure('Lorry', '1,200.50'), expenditure('Fares', '800.00')], {
      id: 'intExpenditureId',
    }),
  };
}
