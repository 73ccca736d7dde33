/*
 * Saves travel concession applications, reopens them from the inbox and keeps the passengers of
 * their journeys. A save is checked, filed and then given a record whose rows carry keys;
 * reopening fills in a sample record if the application has none. Both answer through the same
 * function, which adds the application's numbers and the dates of its block. Passengers live apart
 * from the record, in the shared state under the journey's key, so a journey has to be in some
 * application's record before its passengers can be read or saved.
 */
import { Endpoint, success } from '../../endpoint';
import type { SandboxState } from '../../state';
import { Application } from '../applications';
import { ClaimRecord, fileClaim, numbersOf, storedRows } from '../claims';
import { demand } from '../employee-endpoint';
import { openedApplication } from '../filing';
import { gateway } from '../gateway';
import { isDate } from '../leave/leave-applications';
import { BLOCKS, COUNTRIES, MODES } from './concession-lookups';

type Row = Record<string, unknown>;

interface ConcessionRecord extends ClaimRecord {
  intltcHtcApplicationId: number | string;
  travelTypeId: number;
  expendList: Row[];
  journeyList: Row[];
}

/**
 * Serves both passenger operations. The search reads neither essFlag nor the list, hence they are
 * optional.
 */
interface PassengerRequest {
  journeyDetailsId: string;
  dscFlag: boolean;
  essFlag?: string;
  passengerDtlList?: Row[];
}

const TYPE_IDS: Record<string, number> = { LTC: 63, HTC: 64, TC: 65 };

export function concessionEndpoints(endpoint: Endpoint): void {
  const operation = gateway(endpoint);

  operation<ConcessionRecord>('saveLtcHtcTcApplication', (call) => {
    const { data } = call;
    // Comes before fileClaim, so that the data is checked before an application is filed for it.
    check(data);
    const subject = `Travel concession of the kind ${String(data['ltcHtctcTypeRadioFlag'])}`;
    const application = fileClaim(call, { subject, keyField: 'intltcHtcApplicationId' });
    // Filing has to come first because the journey keys derive from the requestId. The keyed lists
    // are spread last to replace the ones that came in.
    application.record = { ...data, ...keyed(application, data) };
    return success(stored(application));
  });

  operation<{ requestId: string; dscFlag: boolean }>('searchLtcHtcTcApplicationDetailsFromInbox', (call) => {
    demand(call.data.dscFlag === false, 'dscFlag');
    const application = openedApplication(call, call.data.requestId);
    // Only a missing record is filled in, so a second opening keeps the journey keys under which
    // passengers may already be stored.
    application.record ??= { ...SEEDED, ...keyed(application, SEEDED) };
    return success(stored(application));
  });

  operation<PassengerRequest>('searchPassengerDetails', ({ data, state }) => {
    checkJourney(data, state);
    return success({ passengerDtlList: state.passengers[data.journeyDetailsId] ?? [] });
  });

  operation<PassengerRequest>('saveLtcHtcTcAppRelationShipDetails', ({ data, state, headers }) => {
    checkJourney(data, state);
    const rows = data.passengerDtlList ?? [];
    // 'Y' belongs to the app-rid ULVO; any other value of the header, or none, calls for 'N'.
    demand(data.essFlag === (headers['app-rid'] === 'ULVO' ? 'Y' : 'N'), `essFlag ${data.essFlag}`);
    // An empty list passes. Age 0 is allowed, but a missing age becomes NaN and fails the
    // comparison.
    demand(
      rows.every((row) => row['passengerName'] && row['relationshipId'] && Number(row['passengerAge']) >= 0),
      `passengers ${JSON.stringify(rows)}`,
    );
    const passengerDtlList = storedRows(rows, { id: 'passengerDtlId', flag: 'passengerDeleteFlag' });
    // Replaces the journey's whole list instead of adding to it, so a request has to carry the
    // passengers that are to stay.
    state.passengers[data.journeyDetailsId] = passengerDtlList;
    return success({ passengerDtlList });
  });
}

function check(data: ConcessionRecord): void {
  const type = String(data['ltcHtctcTypeRadioFlag']);
  // Kind and number have to agree: HTC goes with 64. The comparison is strict, so the string '64'
  // doesn't match.
  demand(TYPE_IDS[type] === data.travelTypeId, `travelTypeId ${data.travelTypeId} of ${type}`);
  demand(data.requestType === 'LTCAPPLI' && data['dscFlag'] === false, 'requestType or dscFlag');
  demand(
    BLOCKS.some((block) => block.int_ta_da_block_year_id === data['intBlockYrId']),
    `intBlockYrId ${String(data['intBlockYrId'])}`,
  );
  // Three dates of the application and two of each journey, so two journeys make seven. Blank ones
  // pass the check below.
  const dates = [
    ...['lastLtctakenDate', 'leaveFromDt', 'leaveToDt'].map((field) => data[field]),
    ...data.journeyList.flatMap((journey) => [journey['journeySourceDate'], journey['journeyDestDate']]),
  ] as string[];
  demand(
    dates.every((date) => date === '' || isDate(date)),
    `dates ${dates.join()}`,
  );
  const isAbroad = type === 'LTC' && data['ltcLocTypeRadioFlag'] === 'O';
  for (const journey of data.journeyList) {
    const places = [
      [journey['intSourceCountryId'], journey['journeySource']],
      [journey['intCountryId'], journey['journeyDestination']],
    ];
    // Abroad, the name has to be the one listed for the id, such as Nepal for 7. Otherwise the id
    // has to be blank and the place only named.
    demand(
      places.every(([id, name]) => (isAbroad ? COUNTRIES[Number(id)] === name : id === '' && name)),
      `places ${JSON.stringify(places)}`,
    );
    // Mode 3 needs 'Train'. A blank id becomes 0, which has no entry, so modeOfTravel has to be
    // blank too.
    demand((MODES[Number(journey['intModeId'])] ?? '') === journey['modeOfTravel'], 'modeOfTravel');
  }
}

/**
 * Looks through the records of all applications. Those without a record or a journeyList add
 * nothing, so the journeys of a seeded application are known only once it has been opened.
 */
function checkJourney({ journeyDetailsId, dscFlag }: PassengerRequest, state: SandboxState): void {
  const journeys = state.applications.flatMap(({ record }) => (record?.['journeyList'] ?? []) as Row[]);
  const isKnown = journeys.some((journey) => String(journey['journeyDetailsId']) === journeyDetailsId);
  demand(isKnown && dscFlag === false, `journeyDetailsId ${journeyDetailsId}`);
}

/** Passengers are found by the key of their journey alone, so that no two applications may share one. */
function keyed(
  { requestId }: Application,
  { journeyList, expendList }: Pick<ConcessionRecord, 'journeyList' | 'expendList'>,
) {
  // The requestId 12 gives `after: 1200` and 13 gives `after: 1300`, so the starting points lie
  // 100 apart. Expenditure isn't looked up by its key here and gets no such start.
  return {
    journeyList: storedRows(journeyList, { id: 'journeyDetailsId', after: 100 * Number(requestId) }),
    expendList: storedRows(expendList, { id: 'intExpenditureId' }),
  };
}

/**
 * The numbers follow the record in the spread, so they win over whatever the client sent under
 * those names.
 */
function stored(application: Application) {
  const { requestId, applicationNo, key } = numbersOf(application);
  // Compared as text, so 92 and '92' find the same block. Without a match both dates stay
  // undefined.
  const block = BLOCKS.find(
    ({ int_ta_da_block_year_id }) => String(int_ta_da_block_year_id) === String(application.record?.['intBlockYrId']),
  );
  return {
    ...application.record,
    requestId,
    applicationId: applicationNo,
    intltcHtcApplicationId: key,
    blockYrFromDt: block?.bl_from_date,
    blockYrToDt: block?.bl_to_date,
  };
}

/** Of a concession that waited in the inbox from the start. */
const SEEDED = {
  travelTypeId: 63,
  intEmployeeId: 52001,
  ltcHtctcTypeRadioFlag: 'LTC',
  ltcLocTypeRadioFlag: 'I',
  intBlockYrId: 92,
  lastLtctakenDate: '03/02/2020',
  headquarter: 'Northtown',
  placeVisitedDesc: 'The hills, and the lake below them',
  advancedReqFlag: 'Y',
  totalAmount: 1800.5,
  appliedAdvanceAmt: 1500,
  approveAdvancedAmt: null,
  leaveReqFlag: 'Y',
  natureOfLeave: 'Earned Leave',
  leaveFromDt: '04/01/2027',
  leaveToDt: '08/01/2027',
  periodOfLeave: 5,
  expendList: [
    { expenditureDesc: 'Train', amount: 1000 },
    { expenditureDesc: 'Bus', amount: 800.5 },
  ],
  journeyList: [
    {
      journeySource: 'Northtown',
      journeySourceDate: '04/01/2027',
      departureTime: '9:05 AM',
      journeyDestination: 'Hillview',
      journeyDestDate: '04/01/2027',
      arrivalTime: '6:30 PM',
      intModeId: 3,
      modeOfTravel: 'Train',
      journeyDistance: 240,
    },
    {
      journeySource: 'Hillview',
      journeySourceDate: '08/01/2027',
      departureTime: '8:00 AM',
      journeyDestination: 'Northtown',
      journeyDestDate: '08/01/2027',
      arrivalTime: '7:45 PM',
      intModeId: 4,
      modeOfTravel: 'Bus',
      journeyDistance: null,
    },
  ],
};
