/*
 * Prepares one raw block of a report's answer for drawing, and saves it as a PNG on request.
 * Presses inside the block go out to the parent unchanged. For a picture the result component
 * first draws everything, then its host element is captured and the bytes go to the file service;
 * a signal shuts out a second press until that has ended.
 */
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  computed,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { TranslatePipe } from '@ngx-translate/core';
import { FileDirService } from '../../../core/files/file-dir.service';
import { pictureOf } from '../../../core/pictures/picture-of';
import { Raw } from '../../../core/request/answer';
import { prepareBlock } from '../../../form-engine/results/block';
import { RowPress } from '../../../form-engine/results/cells';
import { ResultBlockComponent } from '../../../form-engine/results/result-block/result-block.component';
import { REPORT_RESULTS } from '../../../form-engine/results/result-profile';
import { ReportService } from '../report.service';

/** One block of a report's answer, which can be taken along as a picture. */
@Component({
  selector: 'report-output',
  imports: [MatButtonModule, ResultBlockComponent, TranslatePipe],
  template: `
    @if (block(); as block) {
      <app-result-block [block]="block" [profile]="profile" [busy]="busy()" (pressed)="actionBtnEv.emit($event)" />
      <button matButton type="button" [attr.aria-busy]="isDrawing()" (click)="downloadImage()">
        {{ 'SHARE_BTN' | translate }}
      </button>
    }
  `,
  styleUrl: './reports-output.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReportsOutputComponent {
  private readonly files = inject(FileDirService);
  private readonly services = inject(ReportService);

  readonly table_row = input.required<Raw>();
  /** The widths that the report's definition gives its tables. */
  readonly tableCss = input('');
  readonly busy = input<unknown>();
  readonly actionBtnEv = output<RowPress>();

  protected readonly profile = REPORT_RESULTS;
  /**
   * Prepared again only when the row or the widths change; the template shows neither result nor
   * button while this is empty.
   */
  protected readonly block = computed(() =>
    prepareBlock(
      this.table_row(),
      { columns: {}, css: this.tableCss(), picture: '', insideForm: false },
      REPORT_RESULTS,
    ),
  );
  /**
   * Two queries for the same child: this one gives the component, to call drawAll, the next its
   * host element, to capture. Both are undefined until a block is drawn.
   */
  private readonly drawn = viewChild(ResultBlockComponent);
  private readonly element = viewChild(ResultBlockComponent, { read: ElementRef<HTMLElement> });

  protected readonly isDrawing = signal(false);

  protected async downloadImage(): Promise<void> {
    const element = this.element()?.nativeElement;
    if (this.isDrawing() || !element) return;
    this.isDrawing.set(true);
    try {
      // Must be awaited before the capture, or the picture could lack what was not drawn yet.
      await this.drawn()?.drawAll();
      const { png, isCut } = await pictureOf(element);
      await this.files.saveFile({ name: 'screenshot.png', content: png, notificationId: 0 });
      // A cut picture is still saved; the toast only tells the user that it is incomplete.
      if (isCut) this.services.showToast(this.services.text('PICTURE_CUT_MSG'));
    } catch (error) {
      console.error(error);
      this.services.fail(this.services.text('DIALOG.ERROR_MSG'));
    } finally {
      // Runs after a failure too, or the button would stay blocked.
      this.isDrawing.set(false);
    }
  }
}
