/*
 * Saves tour applications and reopens them from the inbox. A save is checked first, then filed,
 * and only then gets its record, with the stored journeys in place of those sent. An application
 * that has no record when it is opened gets a sample one, which stays with it in the state. Both
 * operations answer with the record plus the application's numbers.
 */
import { Endpoint, success } from '../../endpoint';
import { Application } from '../applications';
import { ClaimRecord, fileClaim, numbersOf, storedRows } from '../claims';
import { demand } from '../employee-endpoint';
import { openedApplication } from '../filing';
import { gateway } from '../gateway';
import { isDate } from '../leave/leave-applications';

interface TourRecord extends ClaimRecord {
  travelTypeId: number;
  intTourApplicationId: number | string;
  tourList: Record<string, string>[];
}

export function tourEndpoints(endpoint: Endpoint): void {
  const operation = gateway(endpoint);

  operation<TourRecord>('saveTourApplication', (call) => {
    const { data } = call;
    demand(data.travelTypeId === 61, `travelTypeId ${data.travelTypeId}`);
    demand(data.requestType === 'TOURAPPLI', `requestType ${data.requestType}`);
    // A blank date passes, as does an empty list of journeys.
    demand(
      data.tourList.every(({ journeySourceDate, journeyDestDate }) =>
        [journeySourceDate!, journeyDestDate!].every((date) => date === '' || isDate(date)),
      ),
      'dates of journeys',
    );
    const subject = `Tour for ${String(data['stayPurpose'])}`;
    const application = fileClaim(call, { subject, keyField: 'intTourApplicationId' });
    const tourList = storedRows(data.tourList, { id: 'journeyDetailsId', flag: 'journeyDeleteFlag' });
    // The tourList comes last so that the rows from storedRows replace the ones in the request.
    application.record = { ...data, tourList };
    return success(stored(application));
  });

  operation<{ requestId: string }>('searchTourApplicationDetailsFromInbox', (call) => {
    const application = openedApplication(call, call.data.requestId);
    // Evaluated only if there is no record, so a tour that was saved or opened before keeps its
    // own.
    application.record ??= seededRecord();
    return success(stored(application));
  });
}

function stored(application: Application) {
  // These are set after the spread and so replace values of the same names in the record.
  const { requestId, applicationNo, key } = numbersOf(application);
  return { ...application.record, requestId, applicationId: applicationNo, intTourApplicationId: key };
}

/** Of a tour that waited in the inbox from the start. */
function seededRecord() {
  // Goes through storedRows like a saved tour, with journeyDetailsId as the name of the key.
  return {
    in_travel_type_code: 'TOUR',
    headquarter: 'Northtown',
    residentialAddress: '12 Hill Road, Northtown',
    stayPurpose: 'Inspection of the district treasury',
    stayDuration: 3,
    advancedReqFlag: 'Y',
    advanceAmt: 500,
    approveAdvancedAmt: null,
    tourList: storedRows(
      [
        journey('Northtown', '04/01/2027', 'Rivertown', '04/01/2027'),
        journey('Rivertown', '06/01/2027', 'Northtown', '07/01/2027'),
      ],
      { id: 'journeyDetailsId' },
    ),
  };
}

/**
 * Spares the sample journeys from repeating the mode and the fare they share.
 */
function journey(
  journeySource: string,
  journeySourceDate: string,
  journeyDestination: string,
  journeyDestDate: string,
) {
  return { journeySource, journeySourceDate, journeyDestination, journeyDestDate, modeOfTravel: 'Train', farePaid: 80 };
}
