/*
 * Lists the actions of an application in a bottom sheet and closes it with the id of the one that
 * is tapped. The caller passes the buttons as the sheet's data; the first becomes the close button
 * at the bottom, and the others are filtered and ordered above it.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MAT_BOTTOM_SHEET_DATA, MatBottomSheetRef } from '@angular/material/bottom-sheet';
import { MatButton } from '@angular/material/button';
import { TranslatePipe } from '@ngx-translate/core';

/** One entry; `id` is its position. Entry 0 closes the sheet. */
export interface ActionSheetButton {
  /**
   * Survives filtering and sorting, so the caller can still find its entry by it.
   */
  id: number;
  name: string;
  hidden: boolean;
  disabled: boolean;
  isDangerous?: boolean;
  /**
   * Decides the look ahead of isDangerous, but not the place in the list.
   */
  isMain?: boolean;
}

/** Closes with the position of the chosen entry, or with nothing when the back key takes it away. */
@Component({
  selector: 'app-forms-action-sheet',
  imports: [MatButton, TitleCasePipe, TranslatePipe],
  template: `
    @for (button of actions; track button.id) {
      <button
        [matButton]="button.isMain ? 'filled' : button.isDangerous ? 'outlined' : 'tonal'"
        [class.danger]="button.isDangerous"
        [disabled]="button.disabled"
        (click)="sheet.dismiss(button.id)"
      >
        {{ button.name | translate | titlecase }}
      </button>
    }
    <button matButton (click)="sheet.dismiss(close.id)">{{ close.name | translate | titlecase }}</button>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: 8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FormsActionSheetComponent {
  protected readonly sheet = inject<MatBottomSheetRef<FormsActionSheetComponent, number>>(MatBottomSheetRef);
  private readonly buttons = inject<{ buttonList: ActionSheetButton[] }>(MAT_BOTTOM_SHEET_DATA).buttonList;
  /**
   * Needs a list with at least one entry. Its hidden and disabled flags are not looked at.
   */
  protected readonly close = this.buttons[0]!;
  /**
   * Dangerous actions go last, and the order is otherwise kept: if 1 and 3 of four are dangerous,
   * the sheet shows 2, 4, 1, 3. The slice makes a copy, so sorting leaves the caller's list alone.
   */
  protected readonly actions = this.buttons
    .slice(1)
    .filter((button) => !button.hidden)
    .sort((one, other) => Number(!!one.isDangerous) - Number(!!other.isDangerous));
}
