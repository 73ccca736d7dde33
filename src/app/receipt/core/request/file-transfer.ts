import { inject } from '@angular/core';
import { Observable, firstValueFrom } from 'rxjs';
import { FileDirService } from '../../../core/files/file-dir.service';
import { fileNameFrom, safeFileName } from '../../../core/files/file-name';
import { record, text } from '../../../core/request/answer';
import { HttpReply } from '../../../core/request/exchange';
import { refusalIn } from '../../../core/request/refusal';
import { NativeService } from '../../../native/native.service';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { P2ResponseBody } from './envelope';
import { P2ErrorService } from './p2-error.service';
import { PortalRequests } from './portal-requests';

/** Brings files of the servers to the user. The receipt and the vendor portal bind it to their requests. */
export abstract class FileTransfer {
  protected abstract readonly requests: PortalRequests;
  private readonly files = inject(FileDirService);
  private readonly native = inject(NativeService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly errors = inject(P2ErrorService);
  /** Files from a path keep their names on Android, too. */
  protected readonly keepsNames: boolean = false;

  // Both end with the download, whatever came of it: the user may wait for minutes.

  /** From a path on the portal's own servers. */
  downloadFile(body: unknown, path: string): Promise<void> {
    const wanted = safeFileName(text(record(body)['fileName']));
    return this.save(this.requests.downloadFromUrl(body, path), wanted, this.keepsNames || !this.native.isAndroid);
  }

  /** From a whole address. */
  downloadFileType1(body: unknown, url: string): Promise<void> {
    return this.save(this.requests.downloadFromUrlType1(body, url));
  }

  private async save(download: Observable<HttpReply>, wanted = '', keepsName = true): Promise<void> {
    try {
      const reply = await firstValueFrom(download);
      const refusal = refusalIn<P2ResponseBody>(reply.bytes);
      if (refusal) this.dialogs.showToast(this.errors.parseMsg(text(refusal.errDesc)));
      else this.keep(reply, wanted, keepsName);
    } catch (failure) {
      this.dialogs.showToast(text(failure));
    }
  }

  /** Under the servers' name, else under that by which it was asked for. */
  private keep({ headers, bytes }: HttpReply, wanted: string, keepsName: boolean): void {
    const now = Date.now();
    const type = (headers.get('content-type') ?? '').split(';')[0].trim().toLowerCase();
    const plain = `ZUKAVO_${now}`;
    const name = keepsName
      ? fileNameFrom(headers.get('content-disposition')) || wanted || plain + (ENDINGS[type] ?? '')
      : plain;
    void this.files.saveFile({ name, content: bytes, notificationId: now, open: true });
  }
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
