/*
 * Reports how an action ended, with an icon for success or failure, a status line and a message.
 * Its one button closes it with false in both cases, so the result tells that it was read and not
 * how the action went.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { MAT_DIALOG_DATA, MatDialogModule } from '@angular/material/dialog';
import { mdiAlertCircleOutline, mdiCheckCircleOutline } from '@mdi/js';
import { IconComponent } from '../../icon/icon.component';

/**
 * The texts are shown as plain text, without markup.
 */
export interface InfoDialogData {
  title: string;
  statusTxt: string;
  message: string;
  close: string;
  /** Success or failure. */
  flag: boolean;
}

/**
 * The close value must stay false: `InAppDialogs.info` compares with it to tell the button from
 * other ways of closing.
 */
@Component({
  selector: 'app-info-dialog',
  imports: [IconComponent, MatButton, MatDialogModule],
  template: `
    <h2 mat-dialog-title>{{ data.title }}</h2>
    <mat-dialog-content>
      <app-icon class="outcome" [class.failure]="!data.flag" [path]="data.flag ? success : failure" />
      <strong class="status">{{ data.statusTxt }}</strong>
      <p class="message">{{ data.message }}</p>
    </mat-dialog-content>
    <mat-dialog-actions align="center">
      <button matButton="filled" [mat-dialog-close]="false">{{ data.close }}</button>
    </mat-dialog-actions>
  `,
  styleUrl: './info-dialog.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InfoDialogComponent {
  readonly data = inject<InfoDialogData>(MAT_DIALOG_DATA);
  /**
   * Icon paths, of which `flag` picks one.
   */
  protected readonly success = mdiCheckCircleOutline;
  protected readonly failure = mdiAlertCircleOutline;
}
