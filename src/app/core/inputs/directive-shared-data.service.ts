import { Injectable } from '@angular/core';
import { RecordBus } from '../navigation/record-bus';

export interface FocusedElementWrapper {
  focusedElement?: HTMLElement;
}

/** Tells the scroll areas which field has the focus. */
@Injectable({ providedIn: 'root' })
export class DirectiveSharedDataService extends RecordBus<FocusedElementWrapper> {
  constructor() {
    super({});
  }

  /** For whoever takes a form away: its field may never report that it lost the focus. */
  resetData(): void {
    this.sendData({});
  }
}
