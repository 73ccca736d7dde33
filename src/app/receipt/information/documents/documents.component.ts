/*
 * Fetches the rows for `request`, reduces each to a description and a file name, and lists them
 * with a number. A row without a file name keeps its place and number but gets no download button.
 * Pressing the button builds the file's address from the server settings and hands it to
 * `OutsideAddress`.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { mdiDownload } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { textsOf } from '../../../core/request/answer';
import { OutsideAddress } from '../../core/navigation/outside-address.service';
import { P2ConfigService } from '../../core/state/p2-config.service';
import { ContentRequest, contentOf } from '../content';

const FILE_PATH = '/PAVEX/getFile.do?file=';

/** A numbered list of files that lie on the department's site. */
@Component({
  selector: 'app-documents',
  imports: [IconComponent, MatButton],
  template: `
    <ol>
      @for (document of documents(); track $index) {
        <li>
          <span>{{ $index + 1 }}. {{ document.file_desc }}</span>
          @if (document.doc_file_name) {
            <button
              matButton="elevated"
              type="button"
              [attr.aria-label]="'Download ' + document.file_desc"
              (click)="openDoc(document.doc_file_name)"
            >
              Download <app-icon iconPositionEnd [path]="downloadIcon" />
            </button>
          }
        </li>
      }
    </ol>
  `,
  styles: `
    ol {
      margin: 0;
      padding: 0;
      list-style: none;
    }

    li {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: 8px 16px;
      padding-block: 12px;
    }

    li + li {
      border-top: 1px solid var(--mat-sys-outline-variant);
    }

    span {
      flex: 1 1 200px;
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DocumentsComponent {
  private readonly outside = inject(OutsideAddress);
  private readonly state = inject(P2ConfigService);

  readonly request = input.required<ContentRequest>();

  /**
   * `contentOf` injects services, so it has to be called while the component is being created. The
   * required input has no value yet at that moment; this works because the signal itself is passed
   * on and is read only later.
   */
  private readonly rows = contentOf(this.request);
  protected readonly documents = computed(() => this.rows().map((row) => textsOf(row, 'file_desc', 'doc_file_name')));
  protected readonly downloadIcon = mdiDownload;

  protected openDoc(fileName: string): void {
    // Without a `base_domain` the address begins with `FILE_PATH` itself.
    const site = this.state.serverSettings().base_domain ?? '';
    // The name is encoded because it becomes the value of a query parameter: "a&b.pdf" goes out as
    // "a%26b.pdf", where a bare "&" would end the value after "a".
    this.outside.open(site + FILE_PATH + encodeURIComponent(fileName));
  }
}
