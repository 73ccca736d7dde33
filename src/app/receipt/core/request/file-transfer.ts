import { inject } from '@angular/core';
import { Observable } from 'rxjs';
import { FileDirService } from '../../../core/files/file-dir.service';
import { safeFileName } from '../../../core/files/file-name';
import { HttpReply } from '../../../core/request/exchange';
import { NativeService } from '../../../native/native.service';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { PortalRequests } from './portal-requests';

/** Brings files of the servers to the user. The receipt and the vendor portal bind it to their requests. */
export abstract class FileTransfer {
  protected abstract readonly requests: PortalRequests;
  private readonly files = inject(FileDirService);
  private readonly native = inject(NativeService);
  private readonly dialogs = inject(P2DialogsService);

  /** From a path on the portal's own servers. */
  downloadFile(body: unknown, path: string): void {
    this.save(this.requests.downloadFromUrl(body, path));
  }

  /** From a whole address. */
  downloadFileType1(body: unknown, url: string): void {
    this.save(this.requests.downloadFromUrlType1(body, url));
  }

  private save(download: Observable<HttpReply>): void {
    download.subscribe({
      next: ({ headers, bytes }) => {
        const now = Date.now();
        const name = this.native.isAndroid ? `ZUKAVO_${now}` : nameIn(headers) || `ZUKAVO_${now}${endingOf(headers)}`;
        void this.files.saveFile({ name, content: bytes, notificationId: now, open: true });
      },
      error: (failure: string) => this.dialogs.showToast(failure),
    });
  }
}

function nameIn(headers: Headers): string {
  const [, quoted, bare] = /filename=(?:"([^"]*)|([^;]*))/i.exec(headers.get('content-disposition') ?? '') ?? [];
  return safeFileName(quoted ?? bare ?? '');
}

const ENDINGS: Readonly<Record<string, string>> = {
  'application/pdf': '.pdf',
  'application/xml': '.xml',
  'text/xml': '.xml',
  'text/csv': '.csv',
  'text/plain': '.txt',
  'image/jpeg': '.jpg',
  'image/png': '.png',
  'application/zip': '.zip',
  'application/vnd.ms-excel': '.xls',
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet': '.xlsx',
};

function endingOf(headers: Headers): string {
  return ENDINGS[(headers.get('content-type') ?? '').split(';')[0].trim().toLowerCase()] ?? '';
}
