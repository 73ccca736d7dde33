/*
 * Serves the definitions of reports, their rows, their documents and the files of bills. For a
 * report, reportFor finds it and makes sure that the caller may have it, checkedValues turns the
 * request into texts, and runOf adds what run needs besides. Two kinds take two requests: a report
 * with a code field first sends the code, and a queued one first hands out a ticket.
 */
import { randomUUID } from 'node:crypto';
import { Endpoint, Refusal, success } from '../../endpoint';
import type { Field } from '../../receipt/forms/definition';
import { smallPdf } from '../../small-pdf';
import { sendCode, sentTo, takeCode } from '../codes';
import { EmployeeCall, demand, employeeEndpoint } from '../employee-endpoint';
import { isOffered } from '../modules';
import { accountOf } from '../sign-in';
import { BILL_FILES } from './registers';
import { REPORTS } from './reports';
import type { ReportRun, ServedReport, Values } from './served-report';

type Texts = Readonly<Record<string, string>>;

const CODE = 'highSecurityPass';
const DATE = /^\d{2}\/\d{2}\/\d{4}$/;

export function reportEndpoints(endpoint: Endpoint): void {
  const employee = employeeEndpoint(endpoint);

  employee('/mobile/app/ws/ui/g', { method: 'GET', auth: true }, (call) =>
    success(reportFor(call).definition, { msg: 'Success' }),
  );

  employee<Values>('/mobile/app/ws/q/r/p', { auth: true }, (call) => {
    const report = reportFor(call);
    const { definition, isQueued } = report;
    // Documents have a path of their own below, with the opposite demand, so each report answers
    // on one of the two.
    demand(definition.type !== 'report', `${call.id} is a document`);
    const { req, state } = call;
    const mobileNo = call.session?.mobileNo ?? '';
    // A ticket comes instead of the fields. The values are those checked when the job was queued,
    // and number and report must match the job's. The job stays in the list, so its result can be
    // fetched again.
    if ('jobId' in req) {
      const job = state.reportJobs.find(({ jobId }) => jobId === req['jobId']);
      demand(job?.mobileNo === mobileNo && job.reportId === call.id, `no job ${req['jobId']} for ${mobileNo}`);
      return success(report.run(runOf(call, job.values)));
    }
    const values = checkedValues(report, call);
    // checkedValues returns an entry for each field, even an empty one, so this is true exactly
    // for reports that have a code field.
    if (CODE in values) {
      const payer = values['highSecurityMob']!;
      // The first request leaves the code empty: it gets a code sent and returns before the report
      // runs.
      if (!values[CODE]) {
        sendCode(state, payer, 'OTP');
        return success(undefined, { msg: sentTo(payer) });
      }
      // Has to stay ahead of both the queue and the run.
      takeCode(state, payer, values[CODE]);
    }
    if (isQueued) {
      // The job keeps the checked values, since the later request won't repeat them. The times in
      // the answer are fixed texts; nothing holds the result back until then.
      const job = { jobId: randomUUID(), reportId: call.id, mobileNo, values };
      state.reportJobs.push(job);
      const msg = 'The report will be ready in a few minutes. Press LAST REPORT then.';
      return success({ jobId: job.jobId, createdOn: '25/12/2026 10:00', expectedOn: '25/12/2026 10:05', msg });
    }
    return success(report.run(runOf(call, values)));
  });

  employee<Values>('/mobile/app/ws/q/d/p', { auth: true }, (call) => {
    const report = reportFor(call);
    demand(report.definition.type === 'report', `${call.id} is no document`);
    call.reply.type('application/pdf');
    call.reply.header('Content-Disposition', `attachment; filename="${call.id}.pdf"`);
    return smallPdf(String(report.run(runOf(call, checkedValues(report, call)))));
  });

  endpoint(BILL_FILES, ({ tail: [billNo], headers, reply }) => {
    // A browser's own window comes without the app's headers.
    demand(headers['app-access-token'] || headers['sec-fetch-mode'] === 'navigate', 'without app-access-token');
    reply.type('application/pdf');
    return smallPdf(`Bill ${billNo}`);
  });
}

function reportFor(call: EmployeeCall<unknown>): ServedReport {
  const report = REPORTS.find(({ definition }) => definition.id === call.id);
  // Nested reports are in no menu, so they skip the question whether the role offers them.
  demand(report && (report.isNested || isOffered(call.id, call)), `no report ${call.id} for this role`);
  return report;
}

function runOf({ state, session, headers }: EmployeeCall<unknown>, values: Texts): ReportRun {
  return { values, state, mobileNo: session?.mobileNo ?? '', site: `http://${headers['host']}` };
}

/** One entry for each field, and none besides but the dates of pickers. */
function checkedValues({ definition: { fields } }: ServedReport, call: EmployeeCall<Values>): Texts {
  const { req } = call;
  // Runs even for a report without session fields, so a caller without a session is refused here
  // with E511.
  const identifiers = identifiersOf(call);
  const isCodeAsked = fields.some(({ id }) => id === CODE) && !req[CODE];
  // A date field may bring a second value named after its id and seq, such as "from-20". It is
  // tolerated but left out of the result.
  const pickers = fields.filter(({ type }) => type === 'date').map(({ id, seq }) => `${id}-${seq}`);
  const stray = Object.keys(req).find((name) => !pickers.includes(name) && !fields.some(({ id }) => id === name));
  demand(stray === undefined, `no field ${stray}`);
  return Object.fromEntries(
    fields.map((field) => {
      const { id, type, mandatory } = field;
      const value = req[id];
      // Session fields must equal the caller's own identifier. Other fields must be present, even
      // when they are empty.
      if (type === 'session') demand(value === identifiers[id], `${id} is ${JSON.stringify(value)}`);
      else demand(id in req, `without ${id}`);
      // Zero is not empty and goes on to be checked as a value.
      const isEmpty = value === '' || value === null || value === undefined;
      demand(!isEmpty || mandatory !== 'Y' || (id === CODE && isCodeAsked), `${id} is empty`);
      demand(isEmpty || fits(field, value), `${id} is ${JSON.stringify(value)}`);
      return [id, isEmpty ? '' : String(value)];
    }),
  );
}

function fits({ id, type, options = [] }: Field, value: unknown): boolean {
  // 128 lowercase hex digits, the length of a SHA-512 digest.
  if (id === CODE) return /^[0-9a-f]{128}$/.test(String(value));
  if (type === 'number') return typeof value === 'number';
  if (type === 'date') return DATE.test(String(value));
  // Options from a lookup aren't in the definition, so such a value is merely checked to be text
  // and run has to cope with unknown keys.
  if (type === 'select' && !('lov' in options)) return options.some(({ key }) => String(key) === value);
  return typeof value === 'string';
}

/** Of the ID under which the caller acts. */
function identifiersOf({ state, session, headers }: EmployeeCall<unknown>): Record<string, string> {
  if (!session) throw new Refusal('E511:Session timed out! please login', 511);
  const user = accountOf(state, session.mobileNo)?.users.find(({ uId }) => uId === headers['app-uid']);
  // A header that names no user of this account yields no identifiers, so a session field that
  // carries a value then fails.
  return user ? { ...user.extras, role_abbr: String(headers['app-rid']) } : {};
}
