import { Injectable, inject } from '@angular/core';
import { NativeService } from '../../native/native.service';
import { FileDirService } from './file-dir.service';

/** What a browser shows without running anything in it. Any other file could act in the app's name. */
const SHOWN = /^(application\/pdf|text\/plain|image\/(png|jpeg|gif|webp|bmp))$/;

/** Lets users look again at files that they have chosen. */
@Injectable({ providedIn: 'root' })
export class FileViewer {
  private readonly native = inject(NativeService);
  private readonly saving = inject(FileDirService);

  async view(file: File): Promise<void> {
    if (this.native.isDevice || !SHOWN.test(file.type)) {
      const content = new Uint8Array(await file.arrayBuffer());
      return this.saving.saveFile({ name: file.name, content, open: true });
    }
    const address = URL.createObjectURL(file);
    open(address, '_blank', 'noopener');
    setTimeout(() => URL.revokeObjectURL(address), 60000);
  }
}
