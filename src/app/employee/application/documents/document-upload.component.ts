/*
 * Shows one row of a document list and passes the user's choice of a file on to the list. The row
 * holds the state and the set acts on it; this component keeps nothing of its own but the native
 * file input. A press goes through `openChooser`, which asks the picker or, where there is none,
 * clicks that input, whose choice arrives in `onChosen`. Both ways end in `choose` of the set.
 */
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  computed,
  effect,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { MatButton, MatIconButton } from '@angular/material/button';
import { mdiDeleteOutline } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '../../../core/icon/icon.component';
import { FieldModule } from '../../../core/inputs/field.module';
import { ApplicationSession } from '../application-session';
import { DocumentPicker } from './document-picker.service';
import { DocumentRow, FileFault } from './document-row';
import { DocumentSet } from './document-set';

/** One document to be filled in. */
@Component({
  selector: 'app-document-upload',
  imports: [FieldModule, IconComponent, MatButton, MatIconButton, ReactiveFormsModule, TranslatePipe],
  templateUrl: './document-upload.component.html',
  styleUrl: './document-upload.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DocumentUploadComponent {
  private readonly picker = inject(DocumentPicker);
  /** What is being sent or deleted must not change meanwhile. */
  protected readonly isBusy = inject(ApplicationSession).busy;

  readonly documents = input.required<DocumentSet>();
  readonly row = input.required<DocumentRow>();

  private readonly chooser = viewChild.required<ElementRef<HTMLInputElement>>('chooser');

  /**
   * With `keepsLastRow`, a single free row can't be deleted, but either of two can. A fixed row is
   * not held back by that count.
   */
  protected readonly isDeletable = computed(
    () => this.row().isFixed || !this.documents().settings.keepsLastRow || this.documents().free().length > 1,
  );
  /**
   * An untouched row shows nothing. A touched one without a file shows both rules under
   * `warnsWithoutFile`, in place of the row's own faults.
   */
  protected readonly faults = computed((): readonly FileFault[] => {
    const row = this.row();
    if (!row.isTouched()) return [];
    const warns = this.documents().settings.warnsWithoutFile && !row.hasFile();
    return warns ? ['FILE_SIZE', 'FILE_FORMAT'] : row.faults();
  });
  protected readonly deleteIcon = mdiDeleteOutline;

  constructor() {
    // The web view tells of no choice that repeats the last one: a file that failed must be open to another try.
    effect(() => {
      // Emptying the input by code fires no change event, so `onChosen` isn't called and the row
      // isn't altered by it.
      if (!this.row().waiting()) this.chooser().nativeElement.value = '';
    });
  }

  protected async openChooser(): Promise<void> {
    // Held from here on, because the `row` input may name another row by the time the picker
    // answers.
    const row = this.row();
    // Comes before the choice, so that a chooser closed without a file counts as touched too.
    row.touch();
    if (!this.picker.isAvailable()) {
      this.chooser().nativeElement.click();
      return;
    }
    const picked = await this.picker.pick();
    // Without a pick the set isn't called at all, whereas `onChosen` calls it with undefined when
    // the input holds no file.
    if (picked) this.documents().choose(row, picked);
  }

  protected onChosen({ files }: HTMLInputElement): void {
    this.documents().choose(this.row(), files?.[0]);
  }
}
