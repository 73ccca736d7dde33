import { Endpoint } from '../endpoint';
import { Fault, portalEndpoint, RECEIPT } from './portal-endpoint';

const MEMBERS = 'userRoleId,userRoleDesc,userName,userAddress,userMob';

/** What the grievance system wants to be sent, so that a user of the portal is known there. */
export function grievanceEndpoints(endpoint: Endpoint): void {
  portalEndpoint(endpoint)<Record<string, unknown>>([RECEIPT], '/api/json/rt/p/gtw.pvx.quibon.sso', {}, (call) => {
    const { req, headers } = call;
    const isWhole = Object.keys(req).join() === MEMBERS && Object.values(req).every((one) => typeof one === 'string');
    if (!isWhole) throw new Fault(`members ${JSON.stringify(req)}`);
    const quibonSsoUrl = `http://${headers['host']}/sandbox/grievances`;
    const encData = Buffer.from(String(req['userName'])).toString('base64');
    return { status: 'S', res: { encData, cs: 'C&S "1"', src: 'PAVEX', quibonSsoUrl } };
  });
}
