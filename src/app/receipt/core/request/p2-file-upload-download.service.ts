/*
 * Binds FileTransfer to the receipt portal's requests. `keepsNames` stays false, so `downloadFile`
 * drops names on Android.
 */
import { Injectable, inject } from '@angular/core';
import { FileTransfer } from './file-transfer';
import { P2ReqResControllerService } from './p2-reqres.controller.service';

@Injectable({ providedIn: 'root' })
export class P2FileUploadDownloadService extends FileTransfer {
  protected readonly requests = inject(P2ReqResControllerService);
}
