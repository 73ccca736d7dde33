/*
 * Translates an icon name into a drawable path through a fixed table.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IconComponent } from '../../../../core/icon/icon.component';
import { SERVER_ICONS, UNKNOWN_ICON } from './server-icons';

/** An icon that the servers name. */
@Component({
  selector: 'p2-server-icon',
  imports: [IconComponent],
  template: `<app-icon [path]="path()" />`,
  styles: `
    :host {
      display: inline-flex;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ServerIconComponent {
  readonly name = input<string>();

  /**
   * Blanks around the name are ignored, so " home " is looked up as "home". A missing name or one
   * that the table lacks gets UNKNOWN_ICON.
   */
  protected readonly path = computed(() => SERVER_ICONS[this.name()?.trim() ?? ''] ?? UNKNOWN_ICON);
}
