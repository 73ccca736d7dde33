/*
 * Keeps the documents attached to applications: upload, list, download and delete all work on
 * state.documents. An upload must name an existing application by its document number, and the
 * answer hands back the docId and contentId that download and delete then ask for together. The
 * upload is registered on the plain endpoint because it comes as a multipart form, while the other
 * three go through the employee endpoint and its session check.
 */
import { UploadedFile } from '../body';
import { Endpoint, success } from '../endpoint';
import { documentNumberOf } from './claims';
import { demand, employeeEndpoint } from './employee-endpoint';
import { DocumentPlace, StoredDocument } from './records';

type Handle = Pick<StoredDocument, 'docId' | 'contentId'>;

const TYPES = ['image/jpeg', 'image/png', 'application/pdf', 'application/xml', 'text/xml'];
/**
 * Equals 1024 * 1024; a file of exactly this length is still accepted.
 */
const LARGEST = 1048576;

export function documentEndpoints(endpoint: Endpoint): void {
  const employee = employeeEndpoint(endpoint);

  endpoint<{ file?: UploadedFile; req?: string }>('/mobile/app/doc/ws/file/upld', ({ body, headers, state }) => {
    demand(headers['app-access-token'], 'without the header app-access-token');
    demand(body.file?.content && body.req, 'no multipart form with "file" and "req"');
    // The metadata travels as JSON text in the form field "req", which holds an envelope with its
    // own "req" and "src".
    const { req, src } = JSON.parse(body.req) as { req: DocumentPlace; src?: object };
    demand(src && Object.values(req).every((value) => typeof value === 'string'), `metadata ${body.req}`);
    // For a loan of the kind LOANFEST with request id 5001 the refId must be "LN5001"; a kind
    // without a prefix uses the bare "5001".
    demand(
      state.applications.some((application) => documentNumberOf(application) === req.refId),
      `no application ${req.refId}`,
    );
    demand(body.file.content.length <= LARGEST && TYPES.includes(body.file.type), `the file ${body.file.fileName}`);
    // The number of a document that was deleted may be given again.
    const docId = String(Math.max(0, ...state.documents.map((document) => Number(document.docId))) + 1);
    // The request's fields are spread first, so the server's own docId, contentId and file win
    // over fields of the same name.
    state.documents.push({ ...req, docId, contentId: `c${docId}`, file: body.file });
    return success({ docId, contentId: `c${docId}` });
  });

  employee<DocumentPlace>('/mobile/app/doc/ws/file/list', { auth: true }, ({ req, state }) => {
    const files = state.documents
      .filter(({ refId, reqType }) => refId === req.refId && reqType === req.reqType)
      .map(({ fileDesc, file, docId, contentId, fileRef1 }) => ({
        fileDesc,
        fileName: file.fileName,
        docId,
        contentId,
        fileRef1,
      }));
    return success({ files });
  });

  employee<Handle>('/mobile/app/doc/ws/file/dwnld/p', { auth: true }, ({ req, state, reply }) => {
    // An unknown handle is refused here, before the reply gets a content type.
    const { file } = find(state.documents, req);
    reply.type(file.type);
    return file.content;
  });

  employee<Handle & { refId: string }>('/mobile/app/doc/ws/file/del', { auth: true }, ({ req, state }) => {
    const found = find(state.documents, req);
    demand(found.refId === req.refId, `document ${req.docId} is not of ${req.refId}`);
    // Compares by identity, so just the record that was found goes.
    state.documents = state.documents.filter((document) => document !== found);
    return success(undefined, { msg: `${found.file.fileName} was deleted.` });
  });
}

function find(documents: StoredDocument[], { docId, contentId }: Handle): StoredDocument {
  const found = documents.find((one) => one.docId === docId && one.contentId === contentId);
  demand(found, `no document ${docId}`);
  return found;
}
