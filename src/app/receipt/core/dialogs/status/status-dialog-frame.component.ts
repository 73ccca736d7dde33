/*
 * Draws what status dialogs have in common: a coloured icon, a status line and the message, set
 * inside the general dialog frame. The type within the data picks icon and colour from one table.
 * Button texts and the danger mark are only handed through to the frame.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { mdiAlert, mdiCheckCircleOutline, mdiCloseCircleOutline, mdiInformation } from '@mdi/js';
import { IconComponent } from '../../../../core/icon/icon.component';
import { ServerTextComponent } from '../../../../core/markup/server-text.component';
import { DialogFrameComponent } from '../frame/dialog-frame.component';

/** Success, failure, warning, information. */
export type StatusType = 'S' | 'F' | 'W' | 'I';

export interface StatusDialogData {
  title: string;
  /**
   * When empty, the heading above the message is left out.
   */
  statusTxt: string;
  message: string;
  type: StatusType;
  /**
   * Leaving it out counts as false.
   */
  isDangerous?: boolean;
}

/**
 * Keyed by StatusType, so a type added there doesn't compile until it has a look here. 'F', for
 * example, gives the crossed circle in the theme's error colour.
 */
const LOOKS: Readonly<Record<StatusType, { icon: string; color: string }>> = {
  S: { icon: mdiCheckCircleOutline, color: 'var(--success-color)' },
  F: { icon: mdiCloseCircleOutline, color: 'var(--mat-sys-error)' },
  W: { icon: mdiAlert, color: 'var(--warning-color)' },
  I: { icon: mdiInformation, color: 'var(--mat-sys-primary)' },
};

/** A dialog that reports or asks about an outcome. */
@Component({
  selector: 'p2-status-dialog-frame',
  imports: [DialogFrameComponent, IconComponent, ServerTextComponent, TitleCasePipe],
  template: `
    <p2-dialog-frame
      [title]="data().title | titlecase"
      [okTxt]="okTxt()"
      [cancelTxt]="cancelTxt()"
      [isDangerous]="!!data().isDangerous"
    >
      <app-icon class="picture" [path]="look().icon" [style.color]="look().color" />
      @if (data().statusTxt) {
        <h3>{{ data().statusTxt }}</h3>
      }
      <app-server-text [text]="data().message" />
    </p2-dialog-frame>
  `,
  styleUrl: './status-dialog-frame.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StatusDialogFrameComponent {
  readonly data = input.required<StatusDialogData>();
  readonly okTxt = input<string>();
  readonly cancelTxt = input<string>();

  /**
   * Worked out again when the data changes, so icon and colour stay in step with the type.
   */
  protected readonly look = computed(() => LOOKS[this.data().type]);
}
