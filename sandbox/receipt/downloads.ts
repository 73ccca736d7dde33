import { Endpoint } from '../endpoint';
import { CHALLAN_PATH } from './menu';
import { portalEndpoint, RECEIPT, VENDOR } from './portal-endpoint';

const OBJECTS = [
  '<< /Type /Catalog /Pages 2 0 R >>',
  '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
  '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 300 200] /Contents 4 0 R /Resources << /Font << /F 5 0 R >> >> >>',
  '<< /Length 48 >>\nstream\nBT /F 18 Tf 60 100 Td (Challan of the sandbox) Tj ET\nendstream',
  '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
];

/** Readers rebuild the missing table of positions. */
const PDF = ['%PDF-1.4', ...OBJECTS.map((object, at) => `${at + 1} 0 obj\n${object}\nendobj`)].join('\n');

export function downloadEndpoints(endpoint: Endpoint): void {
  const rules = { method: 'GET', auth: true } as const;
  portalEndpoint(endpoint)([RECEIPT, VENDOR], `/${CHALLAN_PATH}`, rules, ({ reply }) => {
    reply.header('content-disposition', 'attachment; filename="challan.pdf"').type('application/pdf');
    return Buffer.from(`${PDF}\ntrailer << /Root 1 0 R /Size 6 >>\n%%EOF\n`);
  });
}
