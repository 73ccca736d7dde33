import { sha512 } from '../digest';
import { Endpoint, Refusal, success } from '../endpoint';
import { fromPhoneApp } from './member-sign-in';
import { Fact, QUESTIONS } from './members';
import { Fault, portalEndpoint, RECEIPT } from './portal-endpoint';

const MEMBERS = 'typeId,pavexUserId,loginId,mob,qpin,secId,secType,secAns,deviceId,webPaswd';
const DIGEST = /^[0-9a-f]{128}$/;

/** New passwords and QPINs for those who have forgotten theirs, or never had one. */
export function recoveryEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);

  portal([RECEIPT], '/api/json/pvx.sq', {}, () => success(QUESTIONS));

  portal<Record<string, string>>([RECEIPT], '/api/json/pvx.fgp.updt', { auth: true, proof: 'code' }, (call) => {
    const { req, state, provenNumber } = call;
    const isApp = fromPhoneApp(call);
    const { mob, pavexUserId, secId, secType, secAns, qpin, webPaswd } = req;
    const secret = isApp ? qpin : webPaswd;
    const member = state.portals.members.find(({ user }) => user.mobileNo === mob);
    const rightful: [unknown, string][] = [
      [Object.keys(req).join() === MEMBERS, `members ${Object.keys(req)}`],
      [mob === provenNumber, 'another number than the code was sent to'],
      [member?.user.id === pavexUserId && member?.user.secId === secId, `${mob} is not user ${pavexUserId}`],
      [
        req['typeId'] === (isApp ? '20' : '10') && req['loginId'] === '' && req['deviceId'] === 'P71029',
        'fixed members',
      ],
      [DIGEST.test(secret) && (isApp ? webPaswd : qpin) === '', 'not one new secret'],
    ];
    const fault = rightful.find(([right]) => !right)?.[1];
    if (!member || fault) throw new Fault(fault ?? '');

    const proof = secType === 'S' ? member.answer : member.facts[secType as Fact];
    if (!proof) throw new Fault(`nothing known of type ${secType}`);
    if (secAns !== sha512(proof)) throw new Refusal('What you have answered does not match our records.');
    member[isApp ? 'qpin' : 'password'] = secret;
    member.mustChange = false;
    return success(undefined, { msg: `Your ${isApp ? 'QPIN' : 'password'} has been changed.` });
  });
}
