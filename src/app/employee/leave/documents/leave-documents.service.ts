import { Injectable, inject } from '@angular/core';
import { DocumentRow } from '../../application/documents/document-row';
import { DocumentSet } from '../../application/documents/document-set';
import { LeaveState, withItem } from '../leave-state';
import { LEAVE_DOCUMENTS } from '../leave.settings';
import { LeaveCheckItem } from '../records/choices';
import { LeaveApplicationDetails } from '../records/leave-application';

/** One additional document as the application lists it. */
export interface AdditionalDoc {
  id: string;
  desc: string;
}

/** The documents of a leave: one for each that its purpose asks for, and any number of additional ones. */
@Injectable()
export class LeaveDocuments extends DocumentSet {
  private readonly state: LeaveState;

  constructor() {
    const state = inject(LeaveState);
    super(LEAVE_DOCUMENTS, {
      empId: () => state.employee()?.empId ?? '',
      empNo: () => state.form.controls.employee.controls.empNo.value,
      reqSubType1: () => 'LEAVEAPP',
      isEditable: () => state.isEditable(),
    });
    this.state = state;
  }

  /** Builds the rows of an opened application and finds their stored files. */
  showStored({ additionalDocList, leaveResponse }: LeaveApplicationDetails): void {
    this.showPurposeDocs();
    const additional = JSON.parse(additionalDocList) as AdditionalDoc[];
    this.setFree(additional.map(({ id, desc }) => ({ reference: id, description: desc })));
    void this.fetchDownloadFileList(leaveResponse.reqId);
  }

  showPurposeDocs(): void {
    this.setFixed(
      this.state
        .leavePurposeDocs()
        .map(({ id, desc, required }) => ({ reference: id, description: desc, isRequired: required })),
    );
  }

  /** An office was satisfied with the file of before: it has yet to look at this one. */
  override choose(row: DocumentRow, picked: File | undefined): void {
    super.choose(row, picked);
    if (picked) this.state.leavePurposeDocs.update((docs) => withItem(docs, row.reference, { satisfiedVal: false }));
  }

  /** The additional documents that have a file. Authorities pass on the list as they got it. */
  listed(): AdditionalDoc[] {
    return this.free()
      .filter((row) => !this.state.isEditable() || row.hasFile())
      .map((row) => ({ id: this.placeOf(row), desc: row.description.value }));
  }

  isSubmitted({ id, value }: LeaveCheckItem): boolean {
    const row = this.fixed().find(({ reference }) => reference === id);
    return row && this.state.isEditable() ? row.hasFile() : value;
  }
}
