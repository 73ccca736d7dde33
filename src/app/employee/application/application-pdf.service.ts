import { Injectable, inject } from '@angular/core';
import { Observable, Subscription, catchError, concatMap, of } from 'rxjs';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { ENVIRONMENT } from '../../core/environment/environment';
import { FileDirService } from '../../core/files/file-dir.service';
import { fileNameFrom } from '../../core/files/file-name';
import { isPdf } from '../../core/files/file-kind';
import { HttpReply } from '../../core/request/exchange';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { ApplicationMessages } from './application-messages.service';
import { ApplicationSession } from './application-session';

/** The description of an application's PDF, in the order in which the report service reads it. */
export interface ApplicationReportRequest {
  reportName: string;
  relativePath: string;
  reportParameters: Record<string, string | number>;
  subReportAvailable: boolean;
  subReportParamName: string | null;
  subReportFolderName: string | null;
  dbHelperNeeded: boolean;
  dbHelperName: string | null;
  dbHelperExecutionValues: (string | number)[] | null;
}

export interface ApplicationPdf {
  /** The application as its notification names it. */
  title: string;
  /** What is said while there is none: a key of the group `DIALOG`. */
  missing: string;
  /** Builds the request around the application's id. */
  request: (id: string | number) => ApplicationReportRequest;
}

interface ReportFacts {
  title: string;
  missing?: string;
  reportName: string;
  relativePath: string;
  /** The parameter that holds the application's id. */
  idName: string;
  /** Only for reports that are made of several. */
  subReportFolderName?: string;
  /** A procedure that prepares the report, and the values that follow the id. */
  dbHelper?: { name: string; values: string[] };
}

/** The reports differ in a few facts. */
export function applicationPdf({
  title,
  missing = 'APPLICATION_DOWNLOAD_ERROR_MSG',
  idName,
  dbHelper,
  ...report
}: ReportFacts): ApplicationPdf {
  const { reportName, relativePath, subReportFolderName = null } = report;
  return {
    title,
    missing,
    request: (id) => ({
      reportName,
      relativePath,
      reportParameters: { [idName]: id },
      subReportAvailable: subReportFolderName !== null,
      subReportParamName: subReportFolderName === null ? null : 'SUBREPORT_DIR',
      subReportFolderName,
      dbHelperNeeded: !!dbHelper,
      dbHelperName: dbHelper?.name ?? null,
      dbHelperExecutionValues: dbHelper ? [id, ...dbHelper.values] : null,
    }),
  };
}

/** Takes an application home as a PDF. A download goes on when its screen is left. */
@Injectable()
export class ApplicationPdfService {
  private readonly session = inject(ApplicationSession);
  private readonly server = inject(ReqResControllerService);
  private readonly files = inject(FileDirService);
  private readonly dialogs = inject(DialogsService);
  private readonly messages = inject(ApplicationMessages);
  private readonly environment = inject(ENVIRONMENT);
  private running?: Subscription;

  downloadApplicationReport(
    { title, missing, request }: ApplicationPdf,
    id: string | number | undefined,
    open: boolean,
  ): void {
    if (!id) {
      this.messages.toast(missing);
      return;
    }
    if (this.running?.closed === false) return;
    const notificationId = Date.now();
    this.files.announceDownload(notificationId, title);
    this.running = this.session.counted(this.fetch(request(id)), 'DOWNLOAD_LOADER').subscribe((reply) => {
      if (!reply) return;
      const name = fileNameFrom(reply.headers.get('content-disposition')) || `${notificationId}.pdf`;
      void this.files.saveFile({ name, content: reply.bytes, notificationId, open });
    });
  }

  private fetch(request: ApplicationReportRequest): Observable<HttpReply | null> {
    return this.server.downloadFromUrl(reportAddress(this.environment.baseUrl, request)).pipe(
      concatMap((reply) => {
        if (isPdf(reply.bytes)) return of(reply);
        throw SOMETHING_WENT_WRONG;
      }),
      catchError((failure: string) => {
        this.dialogs.showToast(failure);
        return of(null);
      }),
    );
  }
}

/** Ids come from outside: a character that ends or changes a query parameter must not reach the address as it is. */
export function reportAddress(baseUrl: string, request: ApplicationReportRequest): string {
  const data = encodeURI(JSON.stringify(request)).replace(/[&#+?]/g, encodeURIComponent);
  return encodeURI(`${baseUrl}/harnel-services/api/report/pdf`) + `?data=${data}`;
}
