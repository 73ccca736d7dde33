/*
 * Draws one button for each action that has a label and emits the action itself when it is
 * pressed. With an icon template the button shows that template, fed with the action's icon name;
 * without one it shows the label, the first button more prominent than the rest.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, TemplateRef, input, output } from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { CellAction } from '../cells';

/** The buttons of a row: icons where the screen can draw them, else words. */
@Component({
  selector: 'app-cell-actions',
  imports: [MatButtonModule, NgTemplateOutlet],
  template: `
    @for (action of actions(); track $index) {
      @if (action.label && icon(); as template) {
        <!-- A plain one: the kit's takes a slow phone a third of a frame, and there may be thousands. -->
        <button
          type="button"
          class="icon"
          [class.danger]="action.icon === cancel"
          [attr.aria-label]="action.tooltip || action.label"
          [attr.aria-busy]="action === busy()"
          [title]="action.tooltip"
          (click)="pressed.emit(action)"
        >
          <ng-container *ngTemplateOutlet="template; context: { $implicit: action.icon }" />
        </button>
      } @else if (action.label) {
        <button
          type="button"
          [matButton]="$first ? 'tonal' : 'text'"
          [class.danger]="action.icon === cancel"
          [attr.aria-busy]="action === busy()"
          (click)="pressed.emit(action)"
        >
          {{ action.label }}
        </button>
      }
    }
  `,
  styleUrl: './cell-actions.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CellActionsComponent {
  /**
   * An action with an empty label gets no button: rowActions makes one from a text that begins
   * with "#".
   */
  readonly actions = input.required<readonly CellAction[]>();
  readonly icon = input<TemplateRef<{ $implicit: string }>>();
  /** What is at work: of these or of others. */
  readonly busy = input<unknown>();

  /**
   * Emits the same object that came in. As busy is compared by identity, a copy of it would mark
   * no button.
   */
  readonly pressed = output<CellAction>();

  /**
   * Compared with the icon name, which rowActions puts in lower case, so "Cancel#..." matches too.
   */
  protected readonly cancel = 'cancel';
}
