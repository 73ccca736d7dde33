import { computed, inject, signal } from '@angular/core';
import { Observable, firstValueFrom } from 'rxjs';
import { Config } from '../../../core/employee-configuration/config';
import { SourceDevice } from '../../../core/employee-configuration/source-device';
import { FileDirService } from '../../../core/files/file-dir.service';
import {
  DocumentHandle,
  FileUploadDownloadService,
  StoredDocument,
} from '../../../core/employee-requests/file-upload-download.service';
import { UploadResult } from '../action-flow';
import { ApplicationMessages } from '../application-messages.service';
import { ApplicationSession } from '../application-session';
import { DocumentPlace, DocumentRow, FileFault, hasHandle } from './document-row';
import { DocumentOwner, DocumentSettings } from './document-settings';

/** The places of documents that users add. */
const OWN_PLACE = /^upload_.*_(\d+)$/;
const DELETED = { eng: 'File deleted successfully', ben: 'ফাইল সফলভাবে মুছে ফেলা হয়েছে' };

/** The documents of one application, from the choice of a file to its deletion. Needs an injection context. */
export class DocumentSet {
  private readonly session = inject(ApplicationSession);
  private readonly messages = inject(ApplicationMessages);
  private readonly server = inject(FileUploadDownloadService);
  private readonly files = inject(FileDirService);
  private readonly device = inject(SourceDevice);
  private readonly config = inject(Config);

  private readonly rows = signal<readonly DocumentRow[]>([]);
  /** Documents that the application asks for. */
  readonly fixed = computed(() => this.rows().filter((row) => row.isFixed));
  /** Documents that the user adds. */
  readonly free = computed(() => this.rows().filter((row) => !row.isFixed));
  /** A file is too large or of another type. */
  readonly hasFaults = computed(() => this.rows().some((row) => row.faults().length > 0));
  readonly isInvalid = computed(
    () => this.isOpen() || this.rows().some((row) => row.isInvalid() || this.lacksFile(row)),
  );

  /** The application's number on the server. */
  private refId = '';
  /** Stored documents that no row shows. */
  private unclaimed: StoredDocument[] = [];
  /** The server's list of them. A new application has none to ask for. */
  private readonly store = signal<'known' | 'asked' | 'failed'>(this.session.taken ? 'asked' : 'known');
  readonly isStoreKnown = computed(() => this.store() === 'known');
  readonly hasStoreFailed = computed(() => this.store() === 'failed');
  /** Whoever fills the application in can't send it before the list is known: a mandatory file may be missing. */
  readonly isOpen = computed(() => this.owner.isEditable() && !this.isStoreKnown());
  readonly isAwaited = computed(() => this.isOpen() && !this.hasStoreFailed());
  /** The highest number of an added document's place that was ever seen. */
  private lastNumber = 0;

  constructor(
    readonly settings: DocumentSettings,
    private readonly owner: DocumentOwner,
  ) {}

  /** Asks for other documents. Every choice is dropped, as it may have been made for the earlier ones. */
  setFixed(places: readonly DocumentPlace[]): void {
    for (const row of this.fixed()) {
      const files = [...row.replaced, ...(row.stored() ? [row.stored()!] : [])];
      const place = { fileDesc: row.description.value, purposeDocId: row.reference };
      this.unclaimed.push(...files.map((file) => ({ fileName: '', ...file, ...place })));
    }
    this.free().forEach((row) => row.dropChoice());
    this.rows.set([...places.map((place) => this.fixedRow(place)), ...this.free()]);
  }

  setFree(places: readonly DocumentPlace[]): void {
    this.rows.set([...this.fixed(), ...places.map((place) => new DocumentRow(place))]);
  }

  pushDoc(): void {
    this.rows.update((rows) => [...rows, new DocumentRow({})]);
  }

  /** An added document gets its place only when it is needed: by then it is known which ones are taken. */
  placeOf(row: DocumentRow): string {
    this.rows().forEach(({ reference }) => this.noteNumber(reference));
    row.reference ||= `upload_${this.owner.empNo()}_${++this.lastNumber}`;
    return row.reference;
  }

  choose(row: DocumentRow, picked: File | undefined): void {
    if (picked) {
      // Browsers know XML by its older name.
      const file = picked.type === 'text/xml' ? new File([picked], picked.name, { type: 'application/xml' }) : picked;
      row.choose(file, this.faultsOf(file));
    } else if (this.settings.emptyChoice === 'empties') {
      this.dropChoice(row);
    }
  }

  touchAll(): void {
    this.rows().forEach((row) => row.touchAll());
  }

  /** A file waits for its upload. */
  get dirty(): boolean {
    return this.rows().some((row) => row.waiting());
  }

  lacksFile(row: DocumentRow): boolean {
    return row.isRequired && this.isStoreKnown() && !row.hasFile();
  }

  /** The user wants to go on, but a file that he needs isn't there. */
  isMissing(row: DocumentRow): boolean {
    return row.isTouched() && this.lacksFile(row);
  }

  /** A stored file keeps its description, unless the application itself lists it. */
  isDescriptionLocked(row: DocumentRow): boolean {
    return this.settings.storedList === 'makes' && row.isDownloadable();
  }

  /** Sends every file that waits, all at once. */
  async uploadFiles(applicationNumber: string): Promise<UploadResult> {
    this.refId = applicationNumber;
    const waiting = this.rows().filter((row) => row.waiting());
    const results = await Promise.all(waiting.map((row) => this.uploadFile(row)));
    const stored = waiting.filter((_, index) => results[index]);
    // Not before all have arrived: a server may give a deleted file's id to the next one.
    await Promise.all(stored.map(async (row) => (row.replaced = await this.discard(row.replaced))));
    return { sent: waiting.length, failed: waiting.length - stored.length };
  }

  /** Shows what the server holds for an application that was opened. */
  fetchDownloadFileList(applicationNumber: string): Promise<void> {
    this.refId = applicationNumber;
    return this.retryStored();
  }

  /** Asks again for a list that didn't come. */
  retryStored(): Promise<void> {
    return this.session.unlessAbandoned(() => this.fetchStored());
  }

  downloadFile(row: DocumentRow): Promise<void> {
    return this.session.act(async () => {
      if (this.settings.asksPermission && !(await this.files.checkPermission())) return;
      const { fileName: name, docId, contentId } = row.stored()!;
      const notificationId = this.rows().indexOf(row);
      this.files.announceDownload(notificationId, name);
      const content = await this.ask(this.server.downloadFile({ docId, contentId }), 'DOWNLOAD_LOADER');
      if (content?.length) await this.files.saveFile({ name, content, notificationId });
      else this.files.reportUnsaved(notificationId, name);
    });
  }

  deleteDoc(row: DocumentRow): Promise<void> {
    return this.session.act(async () => {
      if (row.stored()) {
        if (!(await this.messages.confirm('FILE_DELETE_MSG'))) return;
        const reply = await this.ask(this.deletion(row.stored()!));
        if (!reply) return;
        await this.discard(row.replaced);
        const done = reply.msg || (this.config.getLang() === 'ben' ? DELETED.ben : DELETED.eng);
        await this.messages.showSuccess('INFO_DELETED_STATUSTXT', done);
      }
      this.takeAway(row);
    });
  }

  private async fetchStored(): Promise<void> {
    this.store.set('asked');
    const query = {
      refId: this.refId,
      reqType: this.settings.reqType,
      refEmpId: this.owner.empId(),
      reqSubType1: this.owner.reqSubType1(),
      ...this.moduleId('list'),
    };
    let documents: StoredDocument[] | null = null;
    try {
      documents = await this.ask(this.server.getFileList(query), 'FILE_LIST_LOADER');
    } finally {
      this.store.set(documents ? 'known' : 'failed');
    }
    if (documents) this.show(documents);
  }

  /** Each stored file has a row. Only a document that the application asks for is one place, whatever it holds. */
  private show(documents: readonly StoredDocument[]): void {
    this.unclaimed = documents.filter(hasHandle);
    documents.forEach(({ purposeDocId }) => this.noteNumber(purposeDocId));
    this.fixed().forEach((row) => this.claim(row));
    if (this.settings.storedList === 'makes') this.makeRows(documents);
    else this.matchRows();
  }

  /** Rows that were begun before the list came stay below it. */
  private makeRows(documents: readonly StoredDocument[]): void {
    const begun = this.rows().filter((row) => !row.stored() && (row.waiting() || row.description.value));
    this.rows.set([...documents.map((file) => this.rowOf(file)), ...begun]);
    this.unclaimed = [];
    if (!this.rows().length && this.owner.startsWithRow?.()) this.pushDoc();
  }

  private matchRows(): void {
    for (const row of this.free()) {
      const found = this.unclaimed.filter(({ purposeDocId }) => purposeDocId === row.reference);
      const file = found.find(({ fileDesc }) => fileDesc === row.description.value) ?? found[0];
      if (!file) continue;
      if (row.waiting()) {
        // Chosen without sight of the stored one, which it must not replace.
        row.reference = '';
      } else {
        this.unclaimed = this.unclaimed.filter((one) => one !== file);
        row.store(file);
        if (!row.description.value) row.description.setValue(file.fileDesc);
      }
    }
    const unlisted = this.unclaimed.filter(({ purposeDocId }) => OWN_PLACE.test(purposeDocId));
    this.unclaimed = this.unclaimed.filter((file) => !unlisted.includes(file));
    this.rows.update((rows) => [...rows, ...unlisted.map((file) => this.rowOf(file))]);
  }

  private rowOf(file: StoredDocument): DocumentRow {
    const description = file.fileDesc || (this.settings.describedByFileName ? file.fileName : '');
    const row = new DocumentRow({ reference: file.purposeDocId, description });
    row.store({ ...file, fileDesc: description });
    return row;
  }

  private fixedRow(place: DocumentPlace): DocumentRow {
    const row = new DocumentRow({ ...place, isFixed: true });
    this.claim(row);
    return row;
  }

  /** Of several files in one place the newest counts: ids grow, or else the list does. */
  private claim(row: DocumentRow): void {
    const found = this.unclaimed.filter(({ purposeDocId }) => purposeDocId === row.reference);
    if (!found.length) return;
    const newest = found.reduce((one, other) => (Number(other.docId) < Number(one.docId) ? one : other));
    this.unclaimed = this.unclaimed.filter((one) => !found.includes(one));
    row.store(newest);
    row.replaced = found.filter((one) => one !== newest);
  }

  private noteNumber(reference: string): void {
    this.lastNumber = Math.max(this.lastNumber, Number(OWN_PLACE.exec(reference)?.[1] ?? 0));
  }

  private async uploadFile(row: DocumentRow): Promise<boolean> {
    const file = row.waiting()!;
    const position = String(this.rows().indexOf(row));
    const meta = {
      refId: this.refId,
      reqType: this.settings.reqType,
      fileDesc: row.description.value,
      fileRef1: this.settings.fileRef1 === 'position' ? position : this.placeOf(row),
      refEmpId: this.owner[this.settings.uploadedFor](),
      reqSubType1: this.owner.reqSubType1(),
      ...this.moduleId('upload'),
    };
    const handle = await this.ask(this.server.uploadFile(file, meta), 'UPLOAD_LOADER');
    if (!handle || !hasHandle(handle)) {
      this.dropChoice(row, this.settings);
      return false;
    }
    this.forget(handle);
    row.replaced = [...row.replaced, ...(row.stored() ? [row.stored()!] : [])];
    row.settle(file, handle);
    return true;
  }

  /** Whoever still holds the handle that a new file was given holds a deleted one. */
  private forget(handle: DocumentHandle): void {
    const isOther = (file: DocumentHandle) => file.docId !== handle.docId || file.contentId !== handle.contentId;
    for (const row of this.rows()) {
      row.replaced = row.replaced.filter(isOther);
      if (row.stored() && !isOther(row.stored()!)) row.store(undefined);
    }
  }

  private dropChoice(row: DocumentRow, habits?: DocumentSettings): void {
    row.dropChoice(habits);
    if (this.isDescriptionLocked(row)) row.description.setValue(row.stored()!.fileDesc);
  }

  /** Nobody asked for this, so its failures aren't told. Yields what the server still has. */
  private async discard(files: readonly DocumentHandle[]): Promise<DocumentHandle[]> {
    const attempt = (file: DocumentHandle) => this.ask(this.deletion(file, { silent: true }));
    const replies = await Promise.all(files.map(async (file) => (await attempt(file)) ?? (await attempt(file))));
    return files.filter((_, index) => !replies[index]);
  }

  private deletion({ docId, contentId }: DocumentHandle, options?: { silent: true }) {
    const request = { refId: this.refId, reqType: this.settings.deletedAs, docId, contentId };
    return this.server.deleteFile(request, options);
  }

  private takeAway(row: DocumentRow): void {
    if (row.isFixed) {
      row.dropChoice();
      row.store(undefined);
      row.replaced = [];
      return;
    }
    this.rows.update((rows) => rows.filter((one) => one !== row));
    if (!this.free().length) this.pushDoc();
  }

  private faultsOf({ size, type }: File): FileFault[] {
    return [
      ...(size > this.files.maxFileSize ? ['FILE_SIZE' as const] : []),
      ...(this.files.validFileTypes.includes(type) ? [] : ['FILE_FORMAT' as const]),
    ];
  }

  private moduleId(request: DocumentSettings['moduleIdWith']): { moduleId?: string } {
    return this.settings.moduleIdWith === request ? { moduleId: this.device.getSrcId() } : {};
  }

  private ask<T>(source: Observable<T>, loader?: string): Promise<T> {
    const counted = loader ? this.session.counted(source, loader) : source;
    return firstValueFrom(this.settings.outliveScreen ? counted : this.session.untilClosed(counted));
  }
}
