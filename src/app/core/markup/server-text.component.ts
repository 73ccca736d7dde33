import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  ViewEncapsulation,
  afterRenderEffect,
  computed,
  inject,
  input,
} from '@angular/core';
import { ENVIRONMENT } from '../environment/environment';
import { leadLinksOutside } from './links-outside';

/** A text with markup that a server keeps. The binding sanitises it. */
@Component({
  selector: 'app-server-text',
  template: `<div [innerHTML]="body()"></div>`,
  styles: `
    app-server-text {
      display: block;
      overflow-wrap: anywhere;

      h1,
      h2,
      h3 {
        font: var(--mat-sys-title-large);
      }

      > div > :first-child {
        margin-top: 0;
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
  readonly text = input.required<string>();
  /** Where the text's paths lead; with an empty one they lead nowhere. */
  readonly site = input(inject(ENVIRONMENT).baseUrl);

  /** Of a whole page, the title would show as text. */
  protected readonly body = computed(() => new DOMParser().parseFromString(this.text(), 'text/html').body.innerHTML);

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect(() => {
      if (this.body()) leadLinksOutside(host, this.site());
    });
  }
}
