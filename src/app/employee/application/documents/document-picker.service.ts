import { Injectable, inject, signal } from '@angular/core';
import { FileUploadDownloadService } from '../../../core/employee-requests/file-upload-download.service';
import { safeFileName } from '../../../core/files/file-name';
import { DocumentKind } from '../../../native/contract';
import { NativeService } from '../../../native/native.service';

const KINDS: readonly DocumentKind[] = ['public.image', 'public.content', 'public.data'];

/** The document picker of iPhones. Everywhere else, and where it is missing, the web view chooses files itself. */
@Injectable({ providedIn: 'root' })
export class DocumentPicker {
  private readonly native = inject(NativeService);
  private readonly files = inject(FileUploadDownloadService);

  readonly isAvailable = signal(this.native.isIos);

  constructor() {
    if (this.native.isIos) void this.check().then((available) => this.isAvailable.set(available));
  }

  /** Nothing when the user picks nothing, or the file can't be read. */
  async pick(): Promise<File | undefined> {
    if (!(await this.check())) return undefined;
    try {
      const path = await this.native.call('DocumentPicker.open', KINDS);
      const content = await this.native.call('Files.readAsDataUrl', path);
      return this.files.blobToFile(this.files.dataURLtoBlob(content), safeFileName(path));
    } catch {
      return undefined;
    }
  }

  private check(): Promise<boolean> {
    return this.native.call('DocumentPicker.isAvailable').catch(() => false);
  }
}
