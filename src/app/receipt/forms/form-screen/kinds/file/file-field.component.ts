/*
 * Lets the user choose files for one field and sends them to the servers ahead of the form itself.
 * A choice goes into the HeldFiles record that the screen gives out for the field's id, and what
 * is shown, open or wrong is computed from that record. An upload builds a body from the files,
 * posts it to the address in the field's action, and then hands the values of the reply to the
 * same record, which writes them into the scope. Replacing the files takes an earlier upload back,
 * so the order is choose, upload, send.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MatIconButton } from '@angular/material/button';
import { mdiArrowExpandAll, mdiEye, mdiFileUploadOutline } from '@mdi/js';
import { finalize, from, switchMap } from 'rxjs';
import { FileViewer } from '../../../../../core/files/file-viewer.service';
import { IconComponent } from '../../../../../core/icon/icon.component';
import { FileBoxComponent } from '../../../../../core/inputs/file-box/file-box.component';
import { readableFailure } from '../../../../../core/request/readable-failure';
import { asText } from '../../../../core/dialogs/markup';
import { P2DialogsService } from '../../../../core/dialogs/p2-dialogs.service';
import { REQUEST_CONTROLLER } from '../../../../core/portal-services';
import { FileField } from '../../../../../form-engine/form/field';
import { filledBy } from '../../../../../form-engine/rules/service-answer';
import { Renewal } from '../../proofs';
import { ProofComponent } from '../proof-component';
import { UploadAnswer, readUploadAnswer, uploadBody } from './upload';

const MEGABYTE = 1024 * 1024;

/** Files are chosen, then uploaded; the form is sent with the reference that the servers give for them. */
@Component({
  selector: 'app-file-field',
  imports: [FileBoxComponent, IconComponent, MatIconButton],
  templateUrl: './file-field.component.html',
  styleUrl: './file-field.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FileFieldComponent extends ProofComponent<FileField> {
  private readonly requests = inject(REQUEST_CONTROLLER);
  private readonly dialogs = inject(P2DialogsService);
  private readonly viewer = inject(FileViewer);
  private readonly destroyed = inject(DestroyRef);

  /**
   * The base classes run their initialisers first, so the screen, the scope and the field can be
   * used here. The computed values below read this record and must stay after it.
   */
  private readonly held = this.screen.filesOf(this.field.id);
  protected readonly files = this.held.files.asReadonly();
  protected readonly isUploaded = computed(() => this.held.areUploaded(this.scope));
  protected readonly isUploading = signal(false);
  /** Whoever chooses a file wants it sent. */
  protected readonly isOpen = computed(() =>
    this.field.mandatory ? !this.held.suffice(this.scope) : !this.held.areSettled(this.scope),
  );
  /**
   * Set only when the form asks isGiven, so a field that nobody has asked about is not marked
   * wrong, however open it is.
   */
  private readonly isMissed = signal(false);
  protected override readonly isWrong = computed(() => this.isMissed() && this.isOpen());
  protected readonly names = computed(() => {
    const [first, ...others] = this.files();
    return first ? first.name + (others.length ? ` + ${others.length}` : '') : '';
  });

  private readonly habits = this.scope.profile;
  protected readonly isClosed = computed(
    () =>
      this.isUploading() ||
      (this.habits.closesFiles === 'with-record' && this.scope.isLocked()) ||
      (this.habits.closesFiles === 'with-submit' && this.scope.isSubmitOff()),
  );
  protected readonly accept = this.habits.filtersFiles ? this.field.accept : '';
  protected readonly previews = this.habits.previewsFiles;
  protected readonly expandIcon = mdiArrowExpandAll;
  protected readonly viewIcon = mdiEye;
  protected readonly uploadIcon = mdiFileUploadOutline;

  protected async onFileChange(chosen: readonly File[]): Promise<void> {
    const { maxSize } = this.field;
    // The limit is in megabytes and is itself too much: with maxSize 2, a file of 2097152 bytes
    // gives 2 >= 2 and is refused.
    const isTooLarge = ({ size }: File) => maxSize !== undefined && size / MEGABYTE >= maxSize;
    const accepted = chosen.filter((file) => !isTooLarge(file));
    // When all chosen files are too large, the files held before stay, together with their upload.
    if (accepted.length) this.held.replace(accepted, this.scope);
    for (const file of chosen.filter(isTooLarge)) await this.refuse(file);
  }

  protected viewfile(): void {
    const [file, ...others] = this.files();
    if (others.length) void this.openFileDialog();
    else if (file) void this.viewer.view(file);
  }

  protected async openFileDialog(): Promise<void> {
    // The dialog gets a copy, and its result is not read: a removal shows only as this array
    // having become shorter.
    const left = [...this.files()];
    const view = this.previews ? (file: File) => void this.viewer.view(file) : undefined;
    await this.dialogs.fileDialog(left, 'File Details', 'Ok', { view });
    // The map keeps the last file of a name at the place of the first: a, b and a newer a become
    // the newer a, then b.
    const kept = this.habits.oneFileToName ? [...new Map(left.map((file) => [file.name, file])).values()] : left;
    if (kept.length < this.files().length) this.held.replace(kept, this.scope);
  }

  protected uploadFile(): void {
    if (this.isUploaded() || this.isUploading()) return;
    const files = this.files();
    const [, path = ''] = this.field.action.split('@');
    // Set before the body is read, which takes time too, so a second press meanwhile is turned
    // away. The finalize below clears it after success, failure or the end of the component.
    this.isUploading.set(true);
    from(uploadBody(files, this.field.multipart))
      .pipe(
        switchMap((body) => this.requests.upLoadFromUrl(body, path)),
        readableFailure(),
        finalize(() => this.isUploading.set(false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (reply) => this.receive(readUploadAnswer(reply, this.habits)),
        error: (text: string) => this.services.showToast(text),
      });
  }

  /** Marked from then on, until the files are there. */
  override isGiven(): boolean {
    this.isMissed.set(this.isOpen());
    return super.isGiven();
  }

  renew(after: Renewal): void {
    if (after === 'reset') this.held.replace([], this.scope);
  }

  private receive({ isTaken, values, message }: UploadAnswer): void {
    if (values) {
      // Empty values are dropped before take, so the reply can not blank an entry with them.
      const patches = filledBy(values, this.scope).filter(({ id, value }) => value !== '' && this.isFilled(id));
      this.held.take(patches, this.scope);
    }
    this.held.areTaken.set(isTaken);
    // This has to follow take, which notes the old areStored so that replace can bring it back.
    if (isTaken) this.held.areStored.set(false);
    void this.services.alert(isTaken ? 'SUCCESS' : 'ERROR', message, isTaken);
  }

  /** By what the servers say of an upload. */
  private isFilled(id: string): boolean {
    return id === this.field.id || !this.habits.uploadFillsGaps || !this.scope.value(id);
  }

  private refuse({ name, size }: File): Promise<void> {
    const message =
      `Uploaded file <b>${asText(name)}</b> of size <b>${Math.ceil(size / MEGABYTE)} MB</b> exceeds maximum allowed ` +
      `file size of <b>${this.field.maxSize} MB</b> <br>Please try again`;
    return this.services.alert('ERROR', message, false);
  }
}
