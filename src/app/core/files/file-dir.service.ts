import { Injectable, inject } from '@angular/core';
import { LocalNotification } from '../../native/contract';
import { NativeService } from '../../native/native.service';
import { DialogTexts } from '../dialogs/dialog-texts.service';
import { DialogsService } from '../dialogs/dialogs.service';
import { base64FromBytes } from '../request/base64';
import { UPLOADED_TYPES, openableType } from './file-kind';
import { safeFileName } from './file-name';

const TITLE = 'File download';
const ICON = 'res://mipmap-xhdpi/icon';

export interface FileToSave {
  name?: string;
  content: Uint8Array<ArrayBuffer>;
  /** The notification that announced the download and now reports its end. */
  notificationId?: number;
  /** What that notification says once the file is saved, unless it names the file. */
  done?: readonly [title: string, text: string];
  /** Shows the file once saved; Android always does. */
  open?: boolean;
}

/** Files on the device: saving, opening, reporting, and the limits of every upload. */
@Injectable({ providedIn: 'root' })
export class FileDirService {
  private readonly native = inject(NativeService);
  private readonly dialogs = inject(DialogsService);
  private readonly texts = inject(DialogTexts);

  readonly folderName = 'ZumKavo';
  readonly validFileTypes: readonly string[] = UPLOADED_TYPES;
  readonly maxFileSize = 1048576;

  async saveFile(file: FileToSave): Promise<void> {
    const name = safeFileName(file.name ?? '') || `mKavo_Download_${Date.now()}.pdf`;
    if (!this.native.isDevice) downloadInBrowser(name, file.content);
    else if (this.native.isAndroid) await this.saveToMediaStore(name, file);
    else await this.saveToFolder(name, file);
  }

  /**
   * Takes the place of the one with the same id. Where notifications are refused, its text is a toast, unless the user is
   * told in another way (`isTold`): by the spinner of a download, or by why it failed.
   */
  localNotification(id: number, title: string, text: string, data?: LocalNotification['data'], isTold = true): void {
    if (!this.native.isDevice) return;
    const shown = this.native.call('Notifications.show', { id, title, text, icon: ICON, data });
    shown.catch(() => isTold || this.dialogs.showToast(text));
  }

  announceDownload(id: number, what: string): void {
    this.localNotification(id, TITLE, `${what} download is in progress...`);
  }

  reportUnsaved(id: number | undefined, name: string, isTold = true): void {
    this.report(id, [TITLE, `Unable to save ${name}`], isTold);
  }

  /** Opens a file whose content was looked at. `failed` gets the phone's reason where no app can. */
  async viewFile(address: string, type: string, failed: (reason: string) => void = () => undefined): Promise<void> {
    if (await this.checkPermission()) this.native.call('Files.open', address, type).catch(failed);
  }

  /** Where a file of the download folder is; undefined when it isn't there. */
  async find(name: string): Promise<string | undefined> {
    const safe = safeFileName(name);
    if (!this.native.isDevice || !safe) return undefined;
    return (await this.native.call('Files.find', this.folderName, safe).catch(() => null)) ?? undefined;
  }

  /** Asks for the storage permission. Where the platform has none, it is granted. */
  async checkPermission(): Promise<boolean> {
    if (!this.native.isAndroid) return true;
    const granted = await this.native.call('Permissions.requestStorage').catch(() => false);
    if (!granted) this.dialogs.showToast(...(await this.texts.of('FILE_STORAGE_PERMISSION_ERROR_MSG')));
    return granted;
  }

  /** Deletes the download folder; a failure is nobody's business. */
  async removeDirectory(): Promise<void> {
    if (!this.native.isDevice || !(await this.checkPermission())) return;
    await this.native.call('Files.removeFolder', this.folderName).catch(() => undefined);
  }

  private async saveToMediaStore(name: string, file: FileToSave): Promise<void> {
    const type = openableType(name, file.content) ?? null;
    try {
      const filePath = await this.native.call('MediaStore.save', name, base64FromBytes(file.content), type);
      await this.show(name, file, filePath, true);
    } catch {
      this.reportUnsaved(file.notificationId, name);
      await this.alertNoFolder();
    }
  }

  private async saveToFolder(name: string, file: FileToSave): Promise<void> {
    // A folder that was there already counts as a failure on some phones: only writing tells.
    const isFolderNew = await this.native.call('Files.createFolder', this.folderName).then(
      () => true,
      () => false,
    );
    try {
      const filePath = await this.native.call('Files.write', this.folderName, name, base64FromBytes(file.content));
      await this.show(name, file, filePath, file.open ?? false);
    } catch {
      this.reportUnsaved(file.notificationId, name, !isFolderNew);
      if (!isFolderNew) await this.alertNoFolder();
    }
  }

  /** Reports a saved file, and opens it. What could do more than be read, such as a program, waits for the user. */
  private async show(name: string, file: FileToSave, filePath: string, open: boolean): Promise<void> {
    const { notificationId, done } = file;
    const type = openableType(name, file.content);
    const isTold = open && !type;
    this.report(notificationId, done ?? [TITLE, `${name} downloaded.`], isTold, type ? { filePath, type } : undefined);
    if (!open) return;
    if (type) await this.viewFile(filePath, type, (reason) => this.dialogs.showToast(`${name}: ${reason}`));
    else this.dialogs.showToast(`${name}: ${(await this.texts.of('FILE_ONLY_SAVED'))[0]}`);
  }

  private report(
    id: number | undefined,
    [title, text]: readonly [title: string, text: string],
    isTold: boolean,
    data?: LocalNotification['data'],
  ): void {
    if (id !== undefined && id >= 0) this.localNotification(id, title, text, data, isTold);
  }

  private async alertNoFolder(): Promise<void> {
    await this.dialogs.alert(...(await this.texts.of('ERROR_TITLE', 'CREATE_DIRECTORY_ERROR_MSG', 'OK_STATUS')));
  }
}

function downloadInBrowser(name: string, content: Uint8Array<ArrayBuffer>): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(new Blob([content]));
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60000);
}
