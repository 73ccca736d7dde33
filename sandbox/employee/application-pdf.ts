import { Endpoint, Refusal } from '../endpoint';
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
    const id = Object.values(reportParameters)[0];
    reply.type('application/pdf');
    reply.header('Content-Disposition', `attachment; filename="${title} ${id}.pdf"`);
    reply.header('Access-Control-Expose-Headers', 'Content-Disposition');
    return smallPdf(`${title} ${id}`);
  });
}

/** One page with one line. */
export function smallPdf(line: string): Buffer {
  const text = `BT /F1 18 Tf 40 780 Td (${line.replace(/[^\w .,-]/g, '')}) Tj ET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];
  let pdf = '%PDF-1.4\n';
  const offsets = objects.map((object, index) => {
    const offset = pdf.length;
    pdf += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return String(offset).padStart(10, '0') + ' 00000 n \n';
  });
  const table = pdf.length;
  pdf += `xref\n0 6\n0000000000 65535 f \n${offsets.join('')}trailer << /Size 6 /Root 1 0 R >>\nstartxref\n${table}\n%%EOF`;
  return Buffer.from(pdf, 'latin1');
}
