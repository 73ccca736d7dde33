/*
 * Answers the profile screen with two lists of choices and with the signed-in member's own
 * profile. The view endpoint finds the member by the session's mobile number and hands it to
 * rowOf, which flattens user and profile into one row. The profile holds choices as keys, so rowOf
 * looks up their names in the lists of choices.
 */
import { Endpoint, Refusal, success } from '../endpoint';
import { GENDERS, ID_TYPES } from './member-profile';
import type { Member } from './members';
import { STATES } from './payments/departments';
import { Fault, portalEndpoint, RECEIPT } from './portal-endpoint';

export function profileEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);
  portal([RECEIPT], '/api/json/pvx.govt.id', {}, () => success(ID_TYPES));
  portal([RECEIPT], '/api/json/pvx.gender.list', { auth: true }, () => success(GENDERS));

  portal<{ mobile_no: string }>([RECEIPT], '/api/json/pvx.userprofile.view', {}, ({ req, session, state }) => {
    // A page that is loaded anew asks before it knows.
    if (!session) throw new Refusal('E401:Your session has ended. Please log in again.');
    // Read from the state and not from the session, because a profile update gives the member new
    // user and profile objects.
    const member = state.portals.members.find(({ user }) => user.mobileNo === session.user.mobileNo);
    if (!member || req.mobile_no !== member.user.mobileNo) throw new Fault(`no profile of ${req.mobile_no}`);
    return success([rowOf(member)]);
  });
}

/** As the profile's screen gets it: the names of choices, and the keys of some. */
function rowOf({ user, profile }: Member) {
  // The profile's keys are text, so the list's keys are turned into text before they are compared.
  // A key that the list lacks gives an empty name.
  const nameOf = (choices: readonly { key: unknown; val: string }[], key: string) =>
    choices.find((choice) => String(choice.key) === key)?.val ?? '';
  return {
    user_first_name: profile.userFirstName,
    user_middle_name: profile.userMiddleName,
    user_last_name: profile.userLastName,
    dob: profile.dob.split('/').reverse().join('-'),
    email_id: profile.emailId,
    address1: profile.address1,
    address2: profile.address2,
    state_name: nameOf(STATES, profile.stateId),
    state_id: profile.stateId,
    pin: profile.pin,
    govt_id: nameOf(ID_TYPES, profile.govtId),
    govt_userid: profile.govtId,
    govt_userid_desc: profile.govtIdNo,
    mobile_no: user.mobileNo,
    gender: nameOf(GENDERS, profile.gender),
    pavex_user_id: user.id,
  };
}
