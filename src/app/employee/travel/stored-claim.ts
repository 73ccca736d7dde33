import { computed, inject, signal } from '@angular/core';
import { Raw, filled, text } from '../../core/request/answer';
import { ApplicationPdf, ApplicationPdfService } from '../application/application-pdf.service';
import { FrameButton } from '../application/frame/application-frame.component';

/** A travel claim as the server has it; empty until it was saved or has come. Needs an injection context. */
export class StoredClaim {
  private readonly pdf = inject(ApplicationPdfService);

  readonly record = signal<Raw>({});
  /** For people; documents go by it, too. */
  readonly number = computed(() => text(this.record()['applicationId']));
  readonly requestId = computed(() => filled(this.record()['requestId']));
  /** The server's own, as it gave it. */
  readonly key = computed(() => (this.record()[this.keyField] || '') as string | number);

  constructor(
    private readonly keyField: string,
    private readonly report: ApplicationPdf,
  ) {}

  /** One acts on the claim, the other takes it home once there is one. */
  buttons(proceed: () => unknown, disabled: boolean): FrameButton[] {
    const download = () => this.pdf.downloadApplicationReport(this.report, this.key(), true);
    return [
      { name: 'PROCEED_BTN', press: () => void proceed(), disabled },
      ...(this.number() ? [{ name: 'DOWNLOAD_APPLICATION_BTN', press: download }] : []),
    ];
  }
}
