import { computed, inject, signal } from '@angular/core';
import { Raw, filled, text } from '../../core/request/answer';
import { ApplicationEmployee } from '../application/application-employee.service';
import { ApplicationPdfService } from '../application/application-pdf.service';
import { ApplicationSession } from '../application/application-session';
import { actionTypeOf } from '../application/claim-actions';
import { DocumentSet } from '../application/documents/document-set';
import { DocumentOwner } from '../application/documents/document-settings';
import { FrameButton } from '../application/frame/application-frame.component';
import { Steps } from '../application/steps/steps';
import { Submission } from '../application/submissions';
import { ClaimKind } from './claim-kinds';

/** What a request calls a row: one that a stored claim has gained since has no key yet, one of a new claim an empty one. */
export function rowKey(id: string, { requestId }: Raw): string | null {
  return id || (requestId ? null : '');
}

/**
 * A travel claim as the server has it, with its documents and panels; empty until it was saved or has come. Needs an
 * injection context.
 */
export class StoredClaim {
  private readonly pdf = inject(ApplicationPdfService);
  private readonly session = inject(ApplicationSession);
  private readonly employee = inject(ApplicationEmployee);

  readonly record = signal<Raw>({});
  /** For people; documents go by it, too. */
  readonly number = computed(() => text(this.record()['applicationId']));
  readonly requestId = computed(() => filled(this.record()['requestId']));
  /** The server's own, as it gave it. */
  private readonly key = computed(() => (this.record()[this.kind.keyField] || '') as string | number);

  readonly steps = new Steps();
  readonly documents: DocumentSet;
  readonly uploads = {
    send: (number: string) => this.documents.uploadFiles(number),
    beforeForward: 'list',
  } as const;

  constructor(
    private readonly kind: ClaimKind,
    owner: Pick<DocumentOwner, 'empNo' | 'reqSubType1'>,
  ) {
    this.documents = new DocumentSet(kind.documents, {
      ...owner,
      empId: () => this.employee.id,
      isEditable: () => this.session.isApplicant,
      startsWithRow: () => this.session.isApplicant,
    });
  }

  /** Shows the documents of the claim that was opened, or asks for those of a new one. */
  open(stored: Raw | undefined): void {
    if (stored) {
      this.record.set(stored);
      void this.documents.fetchDownloadFileList(this.number());
    } else if (this.session.isApplicant) {
      this.documents.pushDoc();
    }
  }

  /** What the workflow is told alike for all kinds. */
  get flow() {
    const { sheet, offered, panelAfterSave } = this.kind;
    return {
      sheet,
      offered: () => offered[this.session.modeOf(!this.number())],
      loaders: 'byAction',
      submitted: (submission: Submission) => {
        if (submission === 'save') this.steps.go(panelAfterSave);
      },
      storedNumber: this.number,
    } as const;
  }

  /** What a submission says of the claim as a whole, and of each row again. */
  heading(submission: Submission): Raw {
    return {
      [this.kind.keyField]: this.key(),
      intEmployeeId: this.employee.id,
      actionType: actionTypeOf(submission),
      requestType: this.kind.requestType,
      requestId: this.requestId(),
    };
  }

  /** One acts on the claim, the other takes it home once there is one. */
  buttons(proceed: () => unknown, disabled: boolean): FrameButton[] {
    const download = () => this.pdf.downloadApplicationReport(this.kind.pdf, this.key(), true);
    return [
      { name: 'PROCEED_BTN', press: () => void proceed(), disabled },
      ...(this.number() ? [{ name: 'DOWNLOAD_APPLICATION_BTN', press: download }] : []),
    ];
  }
}
