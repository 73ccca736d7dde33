/*
 * Answers a request for a report with a small PDF that shows only a title and an ID. The report's
 * name and parameters arrive as JSON in the query's data field, and the name has to be one of
 * those in REPORTS.
 */
import { Endpoint, Refusal } from '../endpoint';
import { smallPdf } from '../small-pdf';
import { demand } from './employee-endpoint';

/** The report service knows them by name; what else the description holds is never opened or run. */
const REPORTS: Record<string, string> = {
  LeaveApplicationReport: 'Leave application',
  'Station Leave Application': 'Station leave application',
  LeaveJoiningReport: 'Joining report',
  'GPF_Loan_app.jrxml': 'Loan application',
  TA_DA_application_rpt: 'Tour application',
  ta_transfer_appli: 'Transfer application',
  ltc_htc_tc_application_rpt: 'Travel concession application',
};

export function applicationPdfEndpoint(endpoint: Endpoint): void {
  endpoint('/harnel-services/api/report/pdf', ({ query, headers, reply }) => {
    demand(headers['app-access-token'], 'without the header app-access-token');
    const { reportName, reportParameters } = JSON.parse(query['data'] ?? '') as {
      reportName: string;
      reportParameters: Record<string, string>;
    };
    const title = REPORTS[reportName];
    if (!title) throw new Refusal(`E404:No report "${reportName}"`);
    // The first parameter counts as the ID, whatever its name: a LeaveApplicationReport whose
    // first value is "1001" is saved as "Leave application 1001.pdf".
    const id = Object.values(reportParameters)[0];
    reply.type('application/pdf');
    reply.header('Content-Disposition', `attachment; filename="${title} ${id}.pdf"`);
    // Without this, a browser hides Content-Disposition from a page of another origin, which then
    // could not read the file name.
    reply.header('Access-Control-Expose-Headers', 'Content-Disposition');
    return smallPdf(`${title} ${id}`);
  });
}
