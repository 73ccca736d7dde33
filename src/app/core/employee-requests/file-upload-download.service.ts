import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Observable, OperatorFunction, catchError, from, map, of } from 'rxjs';
import { Config } from '../employee-configuration/config';
import { DialogsService } from '../dialogs/dialogs.service';
import { ResponseBody } from './envelope';
import { ReqResControllerService } from './req-res-controller.service';
import { RequestFrame } from './request-frame.service';
import { filled, neededRows, record, texts } from '../request/answer';
import { bytesFromBase64 } from '../request/base64';
import { SOMETHING_WENT_WRONG } from '../request/server-text';

/** The server's handle of one stored document. */
export interface DocumentHandle {
  docId: string;
  contentId: string;
}

/** What is sent beside a file. */
export interface DocumentUploadMeta {
  /** The application's number. */
  refId: string;
  /** The kind of application. */
  reqType: string;
  fileDesc: string;
  /** The document's place on the application; the stored list names it again. */
  fileRef1: string;
  refEmpId: string;
  reqSubType1?: string;
  moduleId?: string;
}

export type DocumentListQuery = Omit<DocumentUploadMeta, 'fileDesc' | 'fileRef1'>;

export interface DocumentDeleteRequest extends DocumentHandle {
  refId: string;
  reqType: string;
}

export interface StoredDocument extends DocumentHandle {
  fileDesc: string;
  fileName: string;
  purposeDocId: string;
}

const HANDLE = { docId: 'docId', contentId: 'contentId' };
const STORED = { ...HANDLE, fileDesc: 'fileDesc', fileName: 'fileName', purposeDocId: 'fileRef1' };

const NOT_DELETED = { eng: 'Failed to delete file!', ben: 'ফাইল মুছে ফেলতে ব্যর্থ!' };

/**
 * The server side of stored documents. Failures are told here and then yield nothing; an abandoned request completes
 * without a value.
 */
@Injectable({ providedIn: 'root' })
export class FileUploadDownloadService {
  private readonly server = inject(ReqResControllerService);
  private readonly frame = inject(RequestFrame);
  private readonly dialogs = inject(DialogsService);
  private readonly translate = inject(TranslateService);
  private readonly config = inject(Config);

  uploadFile(file: File, meta: DocumentUploadMeta): Observable<DocumentHandle | null> {
    const form = new FormData();
    form.append('file', file, file.name);
    form.append('req', JSON.stringify(this.frame.jsonFormation(meta)));
    return this.server.fileUpload(form).pipe(
      map((handle) => texts(record(handle), HANDLE, filled)),
      this.nullAfterToast(),
    );
  }

  downloadFile({ docId, contentId }: DocumentHandle): Observable<Uint8Array<ArrayBuffer> | null> {
    return this.server.fileDownload({ docId, contentId }).pipe(
      map((reply) => reply.bytes),
      this.nullAfterToast(),
    );
  }

  /**
   * Nothing after a failure, which isn't told: it must not be taken for an application without documents. A success
   * without a list says that there are none.
   */
  getFileList(query: DocumentListQuery): Observable<StoredDocument[] | null> {
    return this.server.getDownloadFileList(query).pipe(
      map((data) => neededRows(record(data)['files'] ?? []).map((file) => texts(file, STORED, filled))),
      catchError(() => of(null)),
    );
  }

  deleteFile(request: DocumentDeleteRequest, { silent = false } = {}): Observable<ResponseBody | null> {
    return this.server.deleteFile(request).pipe(
      catchError((failure: string) => {
        const told = silent ? Promise.resolve() : this.tellNotDeleted(failure);
        return from(told).pipe(map(() => null));
      }),
    );
  }

  /** The content of a "data:" address that holds base64. */
  dataURLtoBlob(address: string): Blob {
    const [head = '', content = ''] = address.split(',');
    const type = head.slice(head.indexOf(':') + 1).split(';')[0];
    return new Blob([bytesFromBase64(content)], { type });
  }

  blobToFile(content: Blob, name: string): File {
    return new File([content], name, { type: content.type, lastModified: Date.now() });
  }

  private nullAfterToast<T>(): OperatorFunction<T, T | null> {
    return catchError((failure: string) => {
      this.dialogs.showToast(failure);
      return of(null);
    });
  }

  private async tellNotDeleted(failure: string): Promise<void> {
    const message = failure && failure !== SOMETHING_WENT_WRONG ? failure : this.notDeleted();
    const [title, status, close] = ['INFO_ERROR_TITLE', 'INFO_ERROR_STATUSTXT', 'INFO_STATUS'].map(
      (key) => this.translate.instant(`INFO_ALERT.${key}`) as string,
    );
    await this.dialogs.infoalert(title!, status!, message, close!, false);
  }

  private notDeleted(): string {
    return this.config.getLang() === 'ben' ? NOT_DELETED.ben : NOT_DELETED.eng;
  }
}
