import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** Draws a 24 x 24 path in the text's colour. Purely decorative: the control around it carries the label. */
@Component({
  selector: 'app-icon',
  template: `<svg viewBox="0 0 24 24" aria-hidden="true"><path [attr.d]="path()" /></svg>`,
  styles: `
    :host {
      display: inline-flex;
      flex: none;
      vertical-align: middle;
    }

    svg {
      width: var(--icon-size, 24px);
      height: var(--icon-size, 24px);
      overflow: visible; /* Clipping hundreds of them takes a slow phone long. */
      fill: currentcolor;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IconComponent {
  readonly path = input.required<string>();
}
