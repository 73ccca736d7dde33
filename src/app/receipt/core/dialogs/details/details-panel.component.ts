/*
 * Draws a tinted box around whatever is placed inside it, with an optional heading. Long unbroken
 * values wrap at any character instead of running out of the box.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { MatDivider } from '@angular/material/divider';

/** What the user is to look through, below a dialog's heading. */
@Component({
  selector: 'p2-details-panel',
  imports: [MatDivider],
  template: `
    @if (title()) {
      <h3>{{ title() }}</h3>
      <mat-divider />
    }
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
      padding: 16px;
      border-radius: 12px;
      background: var(--mat-sys-secondary-container);
      overflow-wrap: anywhere;
    }

    h3 {
      margin: 0 0 12px;
      font: var(--mat-sys-title-medium);
    }

    mat-divider {
      margin-bottom: 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DetailsPanelComponent {
  /**
   * When empty, the heading and its divider are both left out and the content starts at the top.
   */
  readonly title = input('');
}
