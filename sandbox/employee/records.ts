import { UploadedFile } from '../body';

/** A report that was asked for and may be fetched. */
export interface ReportJob {
  jobId: string;
  reportId: string;
  /** Whose it is. */
  mobileNo: string;
  values: Readonly<Record<string, string>>;
}

export interface SentCode {
  code: string;
  /** Names this code in the request that uses it. */
  clientId: string;
}

export interface TextMessage {
  to: string;
  text: string;
  /** Milliseconds since 1970. */
  time: number;
}

/** What a document belongs to, and what it is. */
export interface DocumentPlace {
  refId: string;
  reqType: string;
  fileDesc: string;
  fileRef1: string;
}

export interface StoredDocument extends DocumentPlace {
  docId: string;
  contentId: string;
  file: UploadedFile;
}
