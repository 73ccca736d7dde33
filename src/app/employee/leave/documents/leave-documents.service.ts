import { Injectable } from '@angular/core';
import { UploadResult } from '../../application/action-flow';
import { LeaveApplicationDetails } from '../records/leave-application';

/** One additional document as the application lists it. */
export interface AdditionalDoc {
  id: string;
  desc: string;
}

/** The documents of a leave: one for each that its purpose asks for, and any number of additional ones. */
@Injectable()
export class LeaveDocuments {
  /** Builds the rows of an opened application and finds their stored files. */
  showStored(_stored: LeaveApplicationDetails): void {
    return;
  }

  /** The additional rows that have a file. */
  listed(): AdditionalDoc[] {
    return [];
  }

  /** Sends every file that waits. */
  async upload(_applicationNumber: string): Promise<UploadResult> {
    return { sent: 0, failed: 0 };
  }
}
