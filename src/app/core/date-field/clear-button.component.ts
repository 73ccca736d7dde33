/*
 * Draws an icon button and reports its press. It knows the field by its label only, so whoever
 * places it must do the emptying. The label is also joined to the translated text for screen
 * readers, which keeps several such buttons on one screen apart.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { MatIconButton } from '@angular/material/button';
import { mdiClose } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '../icon/icon.component';

/** Empties a field that the user can't empty by typing. */
@Component({
  selector: 'app-clear-button',
  imports: [IconComponent, MatIconButton, TranslatePipe],
  template: `
    <button
      matIconButton
      type="button"
      [attr.aria-label]="('DELETE_BTN' | translate) + ' ' + label()"
      (click)="pressed.emit()"
    >
      <app-icon [path]="icon" />
    </button>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ClearButtonComponent {
  /** The field's label. */
  readonly label = input.required<string>();
  /**
   * Carries no value.
   */
  readonly pressed = output();
  protected readonly icon = mdiClose;
}
