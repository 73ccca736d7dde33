/*
 * Runs the file transfer of `FileTransfer` over the vendor portal's requests, with `keepsNames`
 * switched on.
 */
import { Injectable, inject } from '@angular/core';
import { FileTransfer } from '../request/file-transfer';
import { YELTReqResControllerService } from './yelt-reqres.controller.service';

@Injectable({ providedIn: 'root' })
export class YELTFileUploadDownloadService extends FileTransfer {
  protected readonly requests = inject(YELTReqResControllerService);
  protected override readonly keepsNames = true;
}
