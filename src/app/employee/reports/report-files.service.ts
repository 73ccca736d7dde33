/*
 * Opens a report's file from its web address. In a browser that is a new tab; on a device a file
 * found under the address's fileName is viewed, and otherwise the file is downloaded, checked to
 * be a PDF, saved and opened. Calls for an address that is still being fetched share one promise.
 */
import { Injectable, inject } from '@angular/core';
import { concatMap, lastValueFrom } from 'rxjs';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { FileDirService } from '../../core/files/file-dir.service';
import { isPdf, openableType } from '../../core/files/file-kind';
import { isWebAddress } from '../../core/request/address';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { NativeService } from '../../native/native.service';
import { ReportService } from './report.service';

/** Opens the files that reports offer. A download goes on when the screen is left. */
@Injectable()
export class ReportFiles {
  private readonly native = inject(NativeService);
  private readonly requests = inject(ReqResControllerService);
  private readonly files = inject(FileDirService);
  private readonly services = inject(ReportService);

  private readonly loading = new Map<string, Promise<void>>();

  async open(address: string): Promise<void> {
    if (!isWebAddress(address)) return this.services.fail(this.services.text('DIALOG.ERROR_MSG'));
    if (!this.native.isDevice) {
      window.open(address, '_blank', 'noopener');
      return;
    }
    // A second press waits for the first instead of loading twice. The entry goes on success and
    // failure alike, so a later press starts afresh; finally calls back asynchronously, so its
    // delete cannot come before the set below.
    const opened = this.loading.get(address) ?? this.fetch(address).finally(() => this.loading.delete(address));
    this.loading.set(address, opened);
    await opened;
  }

  private async fetch(address: string): Promise<void> {
    const name = fileNameIn(address);
    const path = await this.files.find(name);
    if (path) await this.files.viewFile(path, openableType(name) ?? 'application/pdf');
    else await this.download(address);
  }

  private async download(address: string): Promise<void> {
    // One id ties the progress, success and error notices to the same download.
    const id = Date.now();
    this.services.clearFailure();
    this.files.localNotification(id, 'Downloading...', 'File download is in progress');
    const saved = this.requests.downloadFromUrl(address).pipe(
      concatMap(({ bytes }) => {
        // Thrown inside the stream, this reaches the catch below before anything is saved.
        if (!isPdf(bytes)) throw SOMETHING_WENT_WRONG;
        const done = ['Download Success', 'File download is completed'] as const;
        return this.files.saveFile({ name: `${id}.pdf`, content: bytes, notificationId: id, done, open: true });
      }),
    );
    try {
      // Without the default, a stream that completes with no value would reject and be reported as
      // a failed download.
      await lastValueFrom(this.services.counted(saved), { defaultValue: undefined });
    } catch (failure) {
      this.files.localNotification(id, 'Download Error', 'Error while file downloading');
      this.services.fail(failure);
    }
  }
}

/** By this name an earlier download of the file would stand in the app's folder. */
function fileNameIn(address: string): string {
  // From "get?part=1&fileName=bill.pdf" come the pairs part/1 and fileName/bill.pdf, and the
  // result is "bill.pdf". The parameter's name must match in case.
  const parameters = (address.split('?')[1] ?? '').split('&').map((parameter) => parameter.split('='));
  return parameters.find(([name]) => name === 'fileName')?.[1] ?? '';
}
