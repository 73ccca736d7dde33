/*
 * Shows headed paragraphs in the shared dialog frame, above a single button. The button's value is
 * bound to undefined, which replaces the frame's default of true, so there is no yes for a caller
 * to wait for.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MAT_DIALOG_DATA } from '@angular/material/dialog';
import { ListItem } from '../../state/common-config';
import { DialogFrameComponent } from '../frame/dialog-frame.component';

@Component({
  selector: 'app-alert-list-dialog',
  imports: [DialogFrameComponent],
  template: `
    <p2-dialog-frame [title]="data.title" [okTxt]="data.okTxt" [okValue]="undefined">
      @for (item of data.listItems; track $index) {
        <h3>{{ item.header }}</h3>
        <p>{{ item.content }}</p>
      }
    </p2-dialog-frame>
  `,
  styles: `
    h3 {
      margin: 0 0 4px;
      font: var(--mat-sys-title-medium);
    }

    p {
      margin: 0 0 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2AlertListDialogComponent {
  /**
   * Header and content are interpolated, so markup in them would show as plain characters.
   */
  protected readonly data = inject<{ title: string; listItems: readonly ListItem[]; okTxt: string }>(MAT_DIALOG_DATA);
}
