import { ChangeDetectionStrategy, Component, model } from '@angular/core';
import { MatIconButton } from '@angular/material/button';
import { mdiEye, mdiEyeOff } from '@mdi/js';
import { IconComponent } from '../../icon/icon.component';

/** Shows what a masked field holds: while a mouse rests on it, or after a press. */
@Component({
  selector: 'p2-password-visibility',
  imports: [IconComponent, MatIconButton],
  template: `
    <button
      matIconButton
      type="button"
      aria-label="Hide password"
      [attr.aria-pressed]="hide()"
      (click)="toggle()"
      (pointerenter)="enter($event)"
      (pointerleave)="leave($event)"
    >
      <app-icon [path]="hide() ? maskedIcon : shownIcon" />
    </button>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PasswordVisibilityComponent {
  readonly hide = model(true);

  protected readonly maskedIcon = mdiEyeOff;
  protected readonly shownIcon = mdiEye;

  protected toggle(): void {
    this.hide.update((hide) => !hide);
  }

  // A finger enters and leaves with each tap, which would undo what the tap itself does.

  protected enter({ pointerType }: PointerEvent): void {
    if (pointerType === 'mouse') this.toggle();
  }

  protected leave({ pointerType }: PointerEvent): void {
    if (pointerType === 'mouse') this.hide.set(true);
  }
}
