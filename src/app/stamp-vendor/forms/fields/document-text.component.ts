/*
 * Shows a text through the ordinary typed field and, when the field names a document and holds a
 * value, puts a download button beside it. The condition reads this field, but the request is
 * built from two other members of the same scope. Scope and field both come from the injected
 * place, so the component takes no inputs.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { MatIconButton } from '@angular/material/button';
import { mdiDownload } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { FieldPlace } from '../../../form-engine/fields/field-place';
import { TypedFieldComponent } from '../../../form-engine/fields/typed-field/typed-field.component';
import { FILE_TRANSFER } from '../../../receipt/core/portal-services';

const DOWNLOAD = 'api/file/dwnld/p/yelt.ucm.file.downld';

/** A text. Some stand for the document that belongs to the form, and bring it. */
@Component({
  selector: 'app-document-text',
  imports: [IconComponent, MatIconButton, TypedFieldComponent],
  template: `
    <app-typed-field />
    @if (field.namesDocument && scope.value(field.id)) {
      <button
        matIconButton
        type="button"
        [attr.aria-label]="'Download ' + field.label"
        [disabled]="isLoading()"
        (click)="downloadFile()"
      >
        <app-icon [path]="icon" />
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: start;
    }

    app-typed-field {
      flex: 1;
      min-width: 0;
    }

    button {
      margin-top: 6px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DocumentTextComponent {
  private readonly place = inject(FieldPlace);
  private readonly transfer = inject(FILE_TRANSFER);

  protected readonly scope = this.place.scope();
  protected readonly field = this.place.state().field;
  protected readonly icon = mdiDownload;
  protected readonly isLoading = signal(false);

  /** The form names the document in members of their own, whatever stands in this field. */
  protected async downloadFile(): Promise<void> {
    // A missing dID or fileName goes out as an empty string, and contentId is sent empty whatever
    // the form holds.
    const document = {
      docId: this.scope.value('dID') ?? '',
      contentId: '',
      fileName: this.scope.value('fileName') ?? '',
    };
    // The template disables the button while this is true, so that a second press starts no second
    // download during the transfer.
    this.isLoading.set(true);
    await this.transfer.downloadFile(document, DOWNLOAD);
    this.isLoading.set(false);
  }
}
