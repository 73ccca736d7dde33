/*
 * Takes an application in two steps that share the portal state. Uploads come first, each filed
 * under a new reference with its name, type and size but not its bytes; then comes the form, which
 * must name three filed references and is kept as a record with its values as sent. Malformed
 * requests end in a `Fault`, a file of another type in a `Refusal`.
 */
import { Endpoint, Refusal, success } from '../endpoint';
import { nextNumber } from '../receipt/forms/records';
import { Fault, portalEndpoint, VENDOR } from '../receipt/portal-endpoint';

/** By their first bytes. */
const TYPES = { '%PDF': 'application/pdf', '\xff\xd8\xff': 'image/jpeg' };

/**
 * The order counts too: the keys of a form are joined as they arrive and compared with this text.
 */
const MEMBERS =
  'mob,vendorName,treasuryCd,vendorType,licenseNo,pan,address,dID,dDocName,fileName,fileType,' +
  'dDocNameLicense,dIDLicense,fileTypeLicense,fileNameLicense,dDocNamePhoto,dIDPhoto,fileTypePhoto,fileNamePhoto';

/** Stamp vendors apply for registration, with three documents. */
export function vendorRegistration(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);

  portal<{ fileName?: string; file?: string }>(
    [VENDOR],
    '/api/file/upld/b64/json/test.ucm.base64file.upld.new',
    { auth: true },
    ({ req: { fileName: name, file = '', ...more }, state: { portals } }) => {
      const bytes = Buffer.from(file, 'base64');
      // `Buffer.from` skips characters outside base64 instead of throwing, so encoding again is
      // the test: "QUJD" comes back unchanged, but with a line break after it, it does not.
      if (!name || !file || bytes.toString('base64') !== file || Object.keys(more).length) throw new Fault('no base64');
      // As latin1 each byte is one character, so the JPEG mark compares byte by byte.
      const [, type] = Object.entries(TYPES).find(([start]) => bytes.toString('latin1').startsWith(start)) ?? [];
      if (!type) throw new Refusal('E7:Only PDF and JPEG files are accepted.');
      const reference = nextNumber('DOC', portals.documents.length);
      portals.documents.push({ reference, files: [{ name, type, size: bytes.length }] });
      return success({ dID: reference, dDocName: `UCM_${reference}`, fileName: name, fileType: type });
    },
  );

  portal<Record<string, string>>([VENDOR], '/api/json/gtw.yelt.reg.save.service', {}, ({ req, state: { portals } }) => {
    const documents = [req['dID'], req['dIDLicense'], req['dIDPhoto']];
    const isKnown = (id: string) => portals.documents.some(({ reference }) => reference === id);
    if (Object.keys(req).join() !== MEMBERS || !documents.every(isKnown)) {
      throw new Fault(`registers ${JSON.stringify(req)}`);
    }
    portals.records.push({ number: nextNumber('VND', portals.records.length), form: 'registration', values: req });
    return success();
  });
}
