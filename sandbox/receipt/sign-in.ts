/*
 * Signs in the users of type 50, either with a password and captcha or with a code sent to their
 * number. The typeId decides the way, and with it the proof that the endpoint demands and the
 * check of the members. Only a request of the right form gets as far as the user lookup, and only
 * a found user gets a session.
 */
import { sha512 } from '../digest';
import { Endpoint, Refusal } from '../endpoint';
import { PASSWORD_FORM } from './forms/department-login';
import { FormChecks } from './forms/form-checks';
import { OFFICE_LISTS } from './forms/offices';
import type { Values } from './forms/records';
import { OFFICE_FORM } from './forms/vendor-login';
import { PASSWORD, UserName, USERS } from './people';
import { Fault, portalEndpoint, RECEIPT, VENDOR } from './portal-endpoint';
import { startSession, tokenOf } from './sessions';

const DEPARTMENT_USERS = (Object.keys(USERS) as UserName[]).filter((name) => USERS[name].type === '50');

const byCode = ({ typeId }: Values) => typeId === '20';
const CODE_MEMBERS = 'key,typeId,uId,uInfo';

/** Tokens for the department's users. */
export function signInEndpoints(endpoint: Endpoint): void {
  const checks = new FormChecks([OFFICE_LISTS]);
  const proof = (values: Values) => (byCode(values) ? ('code' as const) : ('captcha' as const));

  portalEndpoint(endpoint)<Values>(
    [RECEIPT, VENDOR],
    '/oauth2/api/auth/token/admin',
    { unwrapped: true, proof },
    ({ req, state, provenNumber }) => {
      const fault = byCode(req)
        ? codeFault(req, provenNumber)
        : checks.ofSignIn('deptId' in req ? PASSWORD_FORM : OFFICE_FORM, req, state.portals);
      if (fault) throw new Fault(fault);

      const name = DEPARTMENT_USERS.find((one) => [USERS[one].uId, USERS[one].mobileNo].includes(String(req['uId'])));
      // An unknown user and a wrong password get the same answer. A code has been proven already,
      // so no password is compared.
      if (!name || (!byCode(req) && req['pswd'] !== sha512(PASSWORD))) {
        throw new Refusal('Invalid user ID or password.');
      }
      const session = startSession(state, name);
      // This user does get a session, but the answer lists no users.
      return tokenOf(session, name === 'unknown' ? [] : [session.user]);
    },
  );
}

function codeFault(values: Values, provenNumber: string | undefined): string | undefined {
  // Sorted first, so the members may come in any order.
  if (Object.keys(values).sort().join() !== CODE_MEMBERS) return `members ${Object.keys(values)}`;
  return values['uId'] === provenNumber ? undefined : 'another number than the code was sent to';
}
