/*
 * Answers what the payment wizard asks, from the tables of departments and services. Calls about a
 * service go through serviceOf, which throws for an unknown pair of codes, so the handlers can
 * read the service at once. Two handlers use shared state: one looks up how a dependent list
 * should fare, the other searches the members for a proven number. The gateway's calls answer in
 * the form made by answered(), the others mostly through success().
 */
import { createHash } from 'node:crypto';
import { setTimeout as wait } from 'node:timers/promises';
import { Endpoint, Refusal, success } from '../../endpoint';
import { registrationOf } from '../member-sign-in';
import { PASSWORD } from '../people';
import { Fault, RECEIPT, portalEndpoint } from '../portal-endpoint';
import {
  FOLLOWING,
  MESSAGES,
  ORGANIZATIONS,
  RESTRICTED,
  SERVICES,
  STATES,
  SUB_SERVICES,
  fixedHeadsOf,
  headsOf,
  listOf,
} from './departments';

type Address = Record<'deptCode' | 'serviceCode' | 'dUserType', string>;

function serviceOf({ deptCode, serviceCode }: Address) {
  // Codes are compared as strings, so '099' and '99' are different services.
  const service = SERVICES[deptCode]?.find(({ key }) => key === serviceCode);
  if (!service) throw new Fault(`there is no service ${serviceCode} of ${deptCode}`);
  return service;
}

const answered = (res: object) => ({ status: 'S', res });

/** What the wizard asks about departments and their services. */
export function choiceEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);
  const plain = { unwrapped: true };
  const fields = '/api/json/rt/p/gtw.payment.dynfields';

  portal([RECEIPT], '/api/json/pvx.state', {}, () => success(STATES));
  portal([RECEIPT], '/api/json/pvx.organization.list', {}, () => success(ORGANIZATIONS));
  portal([RECEIPT], '/api/json/pvx.restricted.services', {}, () => success({ restrictedServices: RESTRICTED }));
  // Only key and val go out, while the questions, challan fields and flags of a service stay
  // behind. An unknown department gets an empty list here and not a fault as in serviceOf.
  portal<{ dept_code: string }>([RECEIPT], '/api/json/pvx.servNameList', {}, ({ req }) =>
    success((SERVICES[req.dept_code] ?? []).map(({ key, val }) => ({ key, val }))),
  );
  portal<{ deptCd: string }>([RECEIPT], '/api/json/pvx.payment.dept.specialmsg', {}, ({ req }) =>
    success([{ message: MESSAGES[req.deptCd] ?? '' }]),
  );
  portal<Record<string, string>>([RECEIPT], '/api/json/pvx.payment.dept.authentication', { auth: true }, ({ req }) => {
    // A wrong user or password is no error: the call succeeds and says N. The password is expected
    // as a hexadecimal MD5 digest, unlike the sha512 digests that members sign in with.
    const isRight = req['userId'] === 'D1001' && req['pass'] === createHash('md5').update(PASSWORD).digest('hex');
    return success([{ isAuthorized: isRight ? 'Y' : 'N' }]);
  });

  portal<Address>([RECEIPT], `${fields}.usertypelist`, plain, ({ req }) =>
    answered({ userTypeList: serviceOf(req).userTypes ?? [] }),
  );
  portal<Address>([RECEIPT], `${fields}.usertypeonchange`, plain, ({ req }) =>
    answered({ depFieldListDynamic: serviceOf(req).questions ?? [], depFieldListFixed: [] }),
  );
  portal<Address>([RECEIPT], `${fields}.challanfields`, plain, ({ req }) => {
    const service = serviceOf(req);
    const { refusesChallan, challan = [] } = service;
    // This refusal is an ordinary answer with status F and not a thrown error. It follows the
    // lookup, so an unknown service is still a fault.
    if (refusesChallan) return { status: 'F', statusDesc: 'GW01 ERROR::No fine is due.' };
    return answered({ challanFieldList: challan, hoaDtlsBeanList: fixedHeadsOf(service, req) });
  });
  portal<Record<string, string>>([RECEIPT], `${fields}.querydtls`, plain, ({ req, state }) => {
    const query = req['inputFieldQueryId'] ?? '';
    const list = FOLLOWING[query];
    if (!list) throw new Fault(`there is no query ${query}`);
    // The shared state may set a fate for each query: 'lost' fails with status F, 'late' holds the
    // answer back, and without an entry it comes at once.
    const fate = state.portals.payments.lists[query];
    if (fate === 'lost') return { status: 'F', statusDesc: 'GW02 ERROR::The list is not there.' };
    // The value chosen in the field that this list depends on. As long as it is missing, the list
    // is empty and the call still succeeds.
    const above = req[list.input];
    const answer = answered({ dataSet: above ? listOf(list.name, above) : [] });
    // The timer resolves to the answer itself, so a late list differs only in coming 1.5 seconds
    // later.
    return fate === 'late' ? wait(1500, answer) : answer;
  });
  portal<Address & { applicableYear?: string }>(
    [RECEIPT],
    '/api/json/rt/p/gtw.payment.subservice',
    plain,
    ({ req }) => {
      // Both sides have to agree, and 'in' binds tighter than '!=='. Service 099 without a year
      // gives true !== false and another service with a year false !== true, so both are faults.
      if ((req.serviceCode === '099') !== 'applicableYear' in req) throw new Fault('the year is for land tax only');
      return answered({ dataSet: SUB_SERVICES, lbBankAccFlag: serviceOf(req).toBankAccount ? 'Y' : 'N' });
    },
  );
  portal<Address & { subService1: string }>(
    [RECEIPT],
    '/api/json/rt/p/gtw.payment.subservice.hoadtls',
    plain,
    ({ req }) => answered({ dataSet: headsOf(req.deptCode, req.subService1) }),
  );

  portal<{ mob: string }>(
    [RECEIPT],
    '/api/json/pvx.payment.withoutreg.mvalidation',
    { auth: true, proof: 'code' },
    ({ req, provenNumber, state }) => {
      // The code proves one number only, so a question about another is refused before the members
      // are searched.
      if (req.mob !== provenNumber) throw new Refusal('E105:The code was sent to another number.');
      const member = state.portals.members.find(({ user }) => user.mobileNo === provenNumber);
      // A number that nobody has registered is no error: registrationOf then answers N for all its
      // flags.
      return { resp: { status: 'S', ...registrationOf(member) } };
    },
  );
}
