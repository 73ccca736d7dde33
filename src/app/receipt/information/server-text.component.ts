import { ChangeDetectionStrategy, Component, ViewEncapsulation, computed, inject, input } from '@angular/core';
import { ENVIRONMENT } from '../../core/environment/environment';
import { withLinksOutside } from '../../core/markup/links-outside';

/** A text with markup that the servers keep. The binding sanitises it. */
@Component({
  selector: 'app-server-text',
  template: `<div [innerHTML]="safeLinks()"></div>`,
  styles: `
    app-server-text {
      display: block;
      overflow-wrap: anywhere;

      p,
      ul,
      ol {
        margin-block: 0 12px;
      }

      > div > :last-child {
        margin-bottom: 0;
      }

      a[href] {
        color: var(--mat-sys-tertiary);
      }

      img {
        max-width: 100%;
        height: auto;
      }

      table {
        display: block;
        overflow-x: auto;
      }
    }
  `,
  // The text comes without the marks that tie styles to this component.
  encapsulation: ViewEncapsulation.None,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ServerTextComponent {
  private readonly site = inject(ENVIRONMENT).baseUrl;

  readonly text = input.required<string>();

  protected readonly safeLinks = computed(() => withLinksOutside(this.text(), this.site));
}
