import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  TemplateRef,
  booleanAttribute,
  computed,
  contentChild,
  inject,
  input,
} from '@angular/core';
import { MatButton } from '@angular/material/button';
import { mdiDownload, mdiPlus } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '../../../core/icon/icon.component';
import { ApplicationSession } from '../application-session';
import { NotLoadedComponent } from '../not-loaded/not-loaded.component';
import { DocumentRow } from './document-row';
import { DocumentSet } from './document-set';
import { DocumentUploadComponent } from './document-upload.component';

/**
 * The documents of an application, to be filled in or to be read. A template inside the element stands in each row that
 * is read; it is given the `DocumentRow`.
 */
@Component({
  selector: 'app-document-rows',
  imports: [DocumentUploadComponent, IconComponent, MatButton, NgTemplateOutlet, NotLoadedComponent, TranslatePipe],
  templateUrl: './document-rows.component.html',
  styleUrl: './document-rows.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DocumentRowsComponent {
  protected readonly isBusy = inject(ApplicationSession).busy;

  readonly documents = input.required<DocumentSet>();
  readonly editable = input.required<boolean>();
  /** Shows the documents that the application asks for, not those that the user adds. */
  readonly fixed = input(false, { transform: booleanAttribute });
  /** Translation keys of the headings; none where the panel's own says it. */
  readonly uploadTitle = input('UPLOAD_DOCUMENT');
  readonly downloadTitle = input('DOWNLOAD_DOCUMENT');

  protected readonly extra = contentChild(TemplateRef<{ $implicit: DocumentRow }>);
  protected readonly rows = computed(() => (this.fixed() ? this.documents().fixed() : this.documents().free()));
  protected readonly addIcon = mdiPlus;
  protected readonly downloadIcon = mdiDownload;
}
