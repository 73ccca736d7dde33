import { InjectionToken, inject } from '@angular/core';
import { FileTransfer } from './request/file-transfer';
import { P2FileUploadDownloadService } from './request/p2-file-upload-download.service';
import { P2ReqResControllerService } from './request/p2-reqres.controller.service';
import { PortalRequests } from './request/portal-requests';
import { P2ConfigService } from './state/p2-config.service';

// What screens that serve both portals ask for. They get the receipt portal's, unless a route provides the vendor's.

export const REQUEST_CONTROLLER = new InjectionToken<PortalRequests>('request controller', {
  providedIn: 'root',
  factory: () => inject(P2ReqResControllerService),
});

export const FILE_TRANSFER = new InjectionToken<FileTransfer>('file transfer', {
  providedIn: 'root',
  factory: () => inject(P2FileUploadDownloadService),
});

export const APPLICATION_STATE = new InjectionToken<P2ConfigService>('application state', {
  providedIn: 'root',
  factory: () => inject(P2ConfigService),
});
