import { Directive, ElementRef, afterNextRender, inject } from '@angular/core';

/** On a heading that comes later than its screen: it takes the focus over from what surrounds it, if that still waits. */
@Directive({ selector: '[focusOnArrival]', host: { tabindex: '-1' } })
export class FocusOnArrivalDirective {
  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const takeOver = () => {
      const { activeElement, body } = document;
      if (activeElement !== body && activeElement?.contains(element)) element.focus({ preventScroll: true });
    };
    afterNextRender({ read: takeOver });
  }
}
