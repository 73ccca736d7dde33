/*
 * Sets a new QPIN or web password for a member whose number has been proven by a code. The request
 * takes one of two ways: with secType, checkProof compares an answer or a known fact, and without
 * it, checkOther accepts the secret of the other build. The form of the request is checked first,
 * then the proof, and only then is the member changed, so a failed attempt leaves everything as it
 * was.
 */
import { sha512 } from '../digest';
import { Endpoint, Refusal, success } from '../endpoint';
import { fromPhoneApp } from './member-sign-in';
import { DIGEST, Fact, Member, QUESTIONS } from './members';
import { Fault, portalEndpoint, RECEIPT } from './portal-endpoint';

const MEMBERS = 'typeId,pavexUserId,loginId,mob,qpin,secId,secType,secAns,deviceId,webPaswd';

/** New passwords and QPINs for those who have forgotten theirs, or never had one. */
export function recoveryEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);

  portal([RECEIPT], '/api/json/pvx.sq', {}, () => success(QUESTIONS));

  portal<Record<string, string>>([RECEIPT], '/api/json/pvx.fgp.updt', { auth: true, proof: 'code' }, (call) => {
    const { req, state, provenNumber } = call;
    const isApp = fromPhoneApp(call);
    const { mob, pavexUserId, secId, secType, secAns, qpin, webPaswd } = req;
    // The phone app sets the QPIN, any other client the web password.
    const secret = isApp ? qpin : webPaswd;
    const member = state.portals.members.find(({ user }) => user.mobileNo === mob);
    const isByOther = secType === undefined;
    // Pairs of a condition and the fault to report if it fails. The first failure wins, so the
    // order decides the message. Members must also come in the order of MEMBERS, because the keys
    // are joined unsorted.
    const rightful: [unknown, string][] = [
      [
        Object.keys(req).join() === (isByOther ? MEMBERS.replace('secType,', '') : MEMBERS),
        `members ${Object.keys(req)}`,
      ],
      [mob === provenNumber, 'another number than the code was sent to'],
      [member?.user.id === pavexUserId, `${mob} is not user ${pavexUserId}`],
      [secId === (isByOther ? '' : member?.user.secId), `question ${secId}`],
      [
        req['typeId'] === (isApp ? '20' : '10') &&
          req['loginId'] === '' &&
          req['deviceId'] === (isByOther ? 'X12345' : 'P71029'),
        'fixed members',
      ],
      [DIGEST.test(secret) && (isByOther || (isApp ? webPaswd : qpin) === ''), 'not one new secret'],
    ];
    const fault = rightful.find(([right]) => !right)?.[1];
    if (!member || fault) throw new Fault(fault ?? '');

    if (isByOther) checkOther(member, isApp, req);
    else checkProof(member, secType, secAns);
    member[isApp ? 'qpin' : 'password'] = secret;
    member.mustChange = false;
    return success(undefined, { msg: `Your ${isApp ? 'QPIN' : 'password'} has been changed.` });
  });
}

function checkProof(member: Member, type: string, given: string): void {
  const fact = member.facts[type as Fact];
  // The stored answer is a digest already, while facts are kept as plain text and hashed here. An
  // unknown type or an empty fact leaves no proof and is a Fault, not a wrong answer.
  const proof = type === 'S' ? member.answer : fact && sha512(fact);
  if (!proof) throw new Fault(`nothing known of type ${type}`);
  if (given !== proof) throw new Refusal('What you have answered does not match our records.');
}

/** Who has a secret in one build of the app only sets that of the other by it. */
function checkOther({ password, qpin }: Member, isApp: boolean, given: Readonly<Record<string, string>>): void {
  // For the app, the QPIN must be missing and the web password present, and the request's webPaswd
  // has to match the latter. In the browser the two change places.
  const [here, elsewhere, proof] = isApp ? [qpin, password, given['webPaswd']] : [password, qpin, given['qpin']];
  if (here || !elsewhere || given['secAns'] !== '') throw new Fault('nothing is missing here');
  if (proof !== elsewhere) throw new Refusal(`Your ${isApp ? 'web password' : 'QPIN'} is not right.`);
}
