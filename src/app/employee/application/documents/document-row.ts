import { computed, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, Validators } from '@angular/forms';
import { DocumentHandle } from '../../../core/employee-requests/file-upload-download.service';

/** Translation keys that say what is wrong with a file. */
export type FileFault = 'FILE_SIZE' | 'FILE_FORMAT';

export interface StoredFile extends DocumentHandle {
  fileName: string;
  fileDesc: string;
}

export interface DocumentPlace {
  /** Names the document's place on the application: an upload sends it, the stored list returns it. */
  reference?: string;
  description?: string;
  /** The application asks for this very document: its row can be emptied, but not taken away. */
  isFixed?: boolean;
  isRequired?: boolean;
}

/** Without the whole of it the server can neither hand a file out nor delete it: the file counts as not stored. */
export function hasHandle({ docId, contentId }: DocumentHandle): boolean {
  return !!docId && !!contentId;
}

/**
 * One document of an application. A newly chosen file hides the stored one, which stays until the new one has taken its
 * place on the server.
 */
export class DocumentRow {
  /** Empty until an added document needs it. */
  reference: string;
  readonly isFixed: boolean;
  readonly isRequired: boolean;
  readonly description: FormControl<string>;

  /** Files that the stored one replaced, as far as the server still has them. */
  replaced: readonly DocumentHandle[] = [];

  private readonly choice = signal<{ file: File; faults: readonly FileFault[] } | undefined>(undefined);
  private readonly storedFile = signal<StoredFile | undefined>(undefined);
  private readonly touched = signal(false);
  private readonly descriptionStatus;

  /** The file that goes out with the next upload. */
  readonly waiting = computed(() => this.choice()?.file);
  readonly stored = this.storedFile.asReadonly();
  readonly faults = computed(() => this.choice()?.faults ?? []);
  readonly fileName = computed(() => this.waiting()?.name ?? this.stored()?.fileName);
  readonly hasFile = computed(() => this.fileName() !== undefined);
  readonly isDownloadable = computed(() => !!this.stored() && !this.waiting());
  /** The user has been at the chooser, or wants to go on. */
  readonly isTouched = this.touched.asReadonly();
  /** What is entered is wrong. Whether a file is missing depends on what the server has. */
  readonly isInvalid = computed(() => this.faults().length > 0 || this.descriptionStatus() === 'INVALID');

  constructor({ reference = '', description = '', isFixed = false, isRequired = false }: DocumentPlace) {
    this.reference = reference;
    this.isFixed = isFixed;
    this.isRequired = isRequired;
    this.description = new FormControl(description, { nonNullable: true });
    this.descriptionStatus = toSignal(this.description.statusChanges, { manualCleanup: true });
  }

  touch(): void {
    this.touched.set(true);
  }

  /** The user wants to go on. A row that may stay empty is left alone. */
  touchAll(): void {
    if (this.hasFile() || this.isRequired) this.touch();
    this.description.markAsTouched();
  }

  choose(file: File, faults: readonly FileFault[]): void {
    this.choice.set({ file, faults });
    this.requireDescription(true);
  }

  /** Takes the choice away: what is stored shows again. */
  dropChoice({ keepsDescriptionRequired = false } = {}): void {
    this.choice.set(undefined);
    if (!keepsDescriptionRequired || this.stored()) this.requireDescription(false);
  }

  /** The server holds this file, and no other, in the document's place. */
  store(file: StoredFile | undefined): void {
    this.storedFile.set(file && hasHandle(file) ? file : undefined);
  }

  /** The file sent has become the stored one. A later choice still waits. */
  settle(file: File, handle: DocumentHandle): void {
    this.storedFile.set({ ...handle, fileName: file.name, fileDesc: this.description.value });
    if (this.waiting() === file) this.choice.set(undefined);
  }

  private requireDescription(required: boolean): void {
    if (this.isFixed) return;
    if (required) this.description.addValidators(Validators.required);
    else this.description.removeValidators(Validators.required);
    this.description.updateValueAndValidity();
  }
}
