/*
 * Lists, saves and prints recovery heads for officers. Listing and printing share search, which
 * checks the criteria and builds rows from the current heads. Listing also stores its rows in
 * shownHeads, and saving accepts only a row that was stored there, so a list must come first. A
 * saved ID goes into savedHeads, which makes the head active in the next search. Malformed
 * requests throw Fault, while Refusal carries a message for the user.
 */
import { isDeepStrictEqual } from 'node:util';
import { Endpoint, Refusal, success } from '../../endpoint';
import { smallPdf } from '../../small-pdf';
import { Fault, PortalCall, portalEndpoint, RECEIPT, SITE } from '../portal-endpoint';
import type { PortalState } from '../state';
import { currentHeads, headRow, HeadRow, NATURES, OWNERS } from './heads';

interface Criteria {
  fromDate: string;
  toDate: string;
  deptCd?: string;
}

interface Saving {
  roleId: string;
  userId: string;
  phoneNo: string;
  hoaDtls: HeadRow[];
}

export function recoveryHeadEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);

  portal([RECEIPT], '/api/json/pvx.dept2.lov', {}, () => success(OWNERS));
  portal([RECEIPT], '/api/json/pvx.hoaType.svc', { unwrapped: true }, ({ req }) => {
    if (!isDeepStrictEqual(req, {})) throw new Fault('the natures are asked for with nothing');
    return success(NATURES);
  });

  portal<Criteria & { hoaType: string }>([RECEIPT], '/api/json/pvx.recHead.list.svc', {}, (call) => {
    const { req, state } = call;
    expectOfficer(call);
    if (req.hoaType && !NATURES.some(({ key }) => key === req.hoaType)) throw new Fault(`no nature ${req.hoaType}`);
    const rows = search(req, state.portals, req.hoaType);
    if (!rows.length) throw new Refusal('There are no such heads.');
    // Replaces the rows of the previous list, so a head that only an older list showed can no
    // longer be saved. Printing leaves them alone.
    state.portals.shownHeads = rows;
    return success([rows]);
  });

  portal<Saving>([SITE], '/PAVEX/ws/rest/saveRecoveryHead.do', { bare: true }, (call) => {
    const { req, state } = call;
    const { id, mobileNo } = expectOfficer(call);
    // The body repeats who is signed in, and this must agree with the session.
    if (req.roleId !== '10' || req.userId !== id || req.phoneNo !== mobileNo) throw new Fault('another user');
    const [row, ...more] = req.hoaDtls;
    const shown = state.portals.shownHeads.find(({ hoa_id }) => hoa_id === row?.hoa_id);
    // The row has to come back just as it was sent, down to its serial number, except that its box
    // is now ticked. An empty list fails too, since no shown row has an undefined ID.
    if (more.length || !shown || !isDeepStrictEqual(row, { ...shown, checked_box: 'Y' })) {
      throw new Fault('not one row as it was answered');
    }
    if (state.portals.savedHeads.includes(row.hoa_id)) {
      // Answered as a normal response with status F, not thrown.
      return { resp: { sts: 'F', data: { msg: `${row.hoa} has been saved already.` } } };
    }
    state.portals.savedHeads.push(row.hoa_id);
    return { resp: { sts: 'S', data: { msg: `${row.hoa} has been saved.` } } };
  });

  portal<Criteria & { headNature: string; reportType: string }>(
    [SITE],
    '/PAVEX/ws/rest/printHeadList.do',
    { bare: true },
    (call) => {
      const { req, reply, state } = call;
      expectOfficer(call);
      if (req.headNature !== '' || !['1', '2'].includes(req.reportType)) throw new Fault('no such report');
      const rows = search(req, state.portals);
      const isPdf = req.reportType === '1';
      reply
        .header('content-disposition', `attachment; filename="recovery-heads.${isPdf ? 'pdf' : 'xls'}"`)
        .type(isPdf ? 'application/pdf' : 'application/vnd.ms-excel');
      // The second report type is plain text with one account a line, although its content type is
      // that of Excel.
      return isPdf ? smallPdf(`${rows.length} recovery heads`) : rows.map(({ hoa }) => hoa).join('\n');
    },
  );
}

function expectOfficer({ session }: PortalCall<unknown>) {
  if (!session || session.user.roles[0].roleAbbr === 'PUBL') throw new Refusal('Only departments may see this.');
  return session.user;
}

function search({ fromDate, toDate, deptCd }: Criteria, state: PortalState, nature = ''): HeadRow[] {
  const [from, to] = [fromDate, toDate].map((date) => {
    if (!/^\d{2}\/\d{2}\/\d{4}$/.test(date)) throw new Fault(`${date} is no date`);
    // 14/05/2025 becomes 2025-05-14, the form of addedOn, so that comparing text also compares
    // dates. Both ends of the range count.
    return date.split('/').reverse().join('-');
  });
  if (deptCd !== undefined && !OWNERS.some(({ key }) => key === deptCd)) throw new Fault(`no department ${deptCd}`);
  // A criterion that is left out falls back to the head's own value and so matches. Filtering
  // comes before headRow, whose index argument numbers the rows from 1 without gaps.
  return currentHeads(state)
    .filter(({ addedOn }) => addedOn >= from && addedOn <= to)
    .filter((head) => (deptCd ?? head.deptId) === head.deptId && (nature || head.nature) === head.nature)
    .map(headRow);
}
