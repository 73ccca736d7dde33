/*
 * Lists files and lets the user remove some before going on. It keeps no copy: the list on the
 * screen is the caller's array, so closing the dialog in another way doesn't bring a removed file
 * back.
 */
import { UpperCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MatIconButton } from '@angular/material/button';
import { MAT_DIALOG_DATA } from '@angular/material/dialog';
import { mdiDelete, mdiFolder } from '@mdi/js';
import { IconComponent } from '../../../../core/icon/icon.component';
import { DetailsPanelComponent } from '../details/details-panel.component';
import { DialogFrameComponent } from '../frame/dialog-frame.component';

export interface FileDialogData {
  /** The caller's own list: files removed here are gone from it at once. */
  fileObjArray: { name: string }[];
  title: string;
  okTxt: string;
  /** Shows a file whose name is pressed. */
  view?: (file: { name: string }) => void;
}

@Component({
  selector: 'file-dialog',
  imports: [DetailsPanelComponent, DialogFrameComponent, IconComponent, MatIconButton, UpperCasePipe],
  templateUrl: './p2-file-dialog.component.html',
  styleUrl: './p2-file-dialog.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2FileDialogComponent {
  protected readonly data = inject<FileDialogData>(MAT_DIALOG_DATA);
  protected readonly fileIcon = mdiFolder;
  protected readonly deleteIcon = mdiDelete;

  /**
   * The index must be that of the current list: 1 in a, b, c leaves a, c. No signal reports the
   * change; the view is redrawn because the press is an event of its own template, which marks an
   * OnPush component for checking.
   */
  protected deleteFile(index: number): void {
    this.data.fileObjArray.splice(index, 1);
  }
}
