/*
 * Lets the user choose files, refuses those that are too large, uploads the rest and writes the
 * servers' answer into the form. Choosing, removing and resetting all end in hold(), which swaps
 * the files, drops the uploaded mark and takes back what an earlier upload wrote. An answer with
 * values goes through receive(), which fills the form and remembers what it filled for that
 * purpose.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MatIconButton } from '@angular/material/button';
import { mdiArrowExpandAll, mdiCheck, mdiFileUploadOutline } from '@mdi/js';
import { finalize, from, switchMap } from 'rxjs';
import { IconComponent } from '../../../../core/icon/icon.component';
import { readableFailure } from '../../../../core/request/readable-failure';
import { asText } from '../../../../receipt/core/dialogs/markup';
import { P2DialogsService } from '../../../../receipt/core/dialogs/p2-dialogs.service';
import { REQUEST_CONTROLLER } from '../../../../receipt/core/portal-services';
import { FileField } from '../../../form/field';
import { FieldValue } from '../../../form/form-record';
import { filledBy, takenBack } from '../../../rules/service-answer';
import { Renewal } from '../../proofs';
import { ProofComponent } from '../proof-component';
import { UploadAnswer, readUploadAnswer, uploadBody } from './upload';

const MEGABYTE = 1024 * 1024;

/** Files are chosen, then uploaded; the form is sent with the reference that the servers give for them. */
@Component({
  selector: 'app-file-field',
  imports: [IconComponent, MatIconButton],
  templateUrl: './file-field.component.html',
  styleUrl: './file-field.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FileFieldComponent extends ProofComponent<FileField> {
  private readonly requests = inject(REQUEST_CONTROLLER);
  private readonly dialogs = inject(P2DialogsService);
  private readonly destroyed = inject(DestroyRef);

  protected readonly files = signal<readonly File[]>([]);
  protected readonly isUploaded = signal(false);
  protected readonly isUploading = signal(false);
  protected readonly isOpen = computed(() => !!this.field.mandatory && !this.isUploaded());
  private readonly isMissed = signal(false);
  /**
   * The missed mark stays set after an upload, but isOpen() turns false then and lifts the error
   * without another call of isGiven().
   */
  protected override readonly isWrong = computed(() => this.isMissed() && this.isOpen());
  /**
   * Three files of which the first is a.pdf read as "a.pdf + 2".
   */
  protected readonly names = computed(() => {
    const [first, ...others] = this.files();
    return first ? first.name + (others.length ? ` + ${others.length}` : '') : 'No file chosen...';
  });

  /** What the upload wrote into the form. */
  private given: ReadonlyMap<string, FieldValue> = new Map();

  protected readonly viewIcon = mdiArrowExpandAll;
  protected readonly uploadIcon = mdiFileUploadOutline;
  protected readonly doneIcon = mdiCheck;

  protected async onFileChange(chooser: HTMLInputElement): Promise<void> {
    // Copied into an array before the chooser is emptied, since its own list would lose the files
    // with it.
    const chosen = [...(chooser.files ?? [])];
    // So that the same file can be chosen again.
    chooser.value = '';
    const { maxSize } = this.field;
    // Compared in megabytes: 6,291,456 bytes give 6, which a maxSize of 5 refuses. Without a
    // maxSize no file is too large.
    const isTooLarge = ({ size }: File) => maxSize !== undefined && size / MEGABYTE >= maxSize;
    const accepted = chosen.filter((file) => !isTooLarge(file));
    // If all the chosen files are refused, those held before stay, and so does their upload.
    if (accepted.length) this.hold(accepted);
    for (const file of chosen.filter(isTooLarge)) await this.refuse(file);
  }

  protected async openFileDialog(): Promise<void> {
    // The dialog works on a copy, so a removal shows as a copy shorter than the signal's list. If
    // none was removed, the upload stays valid.
    const left = [...this.files()];
    await this.dialogs.fileDialog(left, 'File Details', 'Ok');
    if (left.length < this.files().length) this.hold(left);
  }

  protected uploadFile(): void {
    if (this.isUploaded() || this.isUploading()) return;
    const files = this.files();
    // The path is what follows the first @, up to a second one if there is any: "a@b/c" gives
    // "b/c". Without an @ it is empty.
    const [, path = ''] = this.field.action.split('@');
    // The finalize step sets this back after an answer, a failure or the end of the component, so
    // a failed upload can be tried again.
    this.isUploading.set(true);
    from(uploadBody(files, this.field.multipart))
      .pipe(
        switchMap((body) => this.requests.upLoadFromUrl(body, path)),
        readableFailure(),
        finalize(() => this.isUploading.set(false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (reply) => this.receive(readUploadAnswer(reply)),
        error: (text: string) => this.services.showToast(text),
      });
  }

  /** Marked from then on, until the files are there. */
  override isGiven(): boolean {
    this.isMissed.set(this.isOpen());
    return super.isGiven();
  }

  renew(after: Renewal): void {
    // Other renewals leave the files and their upload as they are.
    if (after === 'reset') this.hold([]);
  }

  private receive({ isTaken, values, message }: UploadAnswer): void {
    if (values) {
      // Empty strings are left out, so they neither overwrite what the form holds nor count as
      // given by the upload.
      const patches = filledBy(values, this.scope).filter(({ value }) => value !== '');
      this.scope.apply(patches);
      // Read back from the scope after apply(), so that the map holds the values as the form has
      // them, not as they were sent.
      this.given = new Map(patches.map(({ id }) => [id, this.scope.value(id)]));
      this.isUploaded.set(true);
    }
    // Told also when the answer brought no values; the files then still count as not uploaded.
    void this.services.alert(isTaken ? 'SUCCESS' : 'ERROR', message, isTaken);
  }

  private refuse({ name, size }: File): Promise<void> {
    // The name stands among tags, hence asText(). The size is rounded up: 5.2 MB is told as 6 MB
    // and doesn't look equal to a limit of 5.
    const message =
      `Uploaded file <b>${asText(name)}</b> of size <b>${Math.ceil(size / MEGABYTE)} MB</b> exceeds maximum allowed ` +
      `file size of <b>${this.field.maxSize} MB</b> <br>Please try again`;
    return this.services.alert('ERROR', message, false);
  }

  /** Other files than before are to be uploaded anew: the reference is that of the old ones. */
  private hold(files: readonly File[]): void {
    this.files.set(files);
    this.isUploaded.set(false);
    this.scope.apply(takenBack(this.given, this.scope));
  }
}
