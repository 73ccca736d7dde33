/*
 * Animates the children of an element whenever an observer reports it in view. The observer is
 * made after the first render, which happens in browsers only, and is disconnected with the
 * directive.
 */
import { DestroyRef, Directive, ElementRef, afterNextRender, inject, input } from '@angular/core';

const START = { up: '0 16px', left: '-16px 0', right: '16px 0' };

/** Lets what stands inside slide in each time that the element comes into view. The element itself keeps its place. */
@Directive({ selector: '[p2Entrance]' })
export class P2EntranceDirective {
  readonly p2Entrance = input.required<keyof typeof START>();

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyRef = inject(DestroyRef);
    afterNextRender(() => {
      if (matchMedia('(prefers-reduced-motion: reduce)').matches) return;
      const observer = new IntersectionObserver((entries) => {
        // One batch can hold several changes of the same element; the last is its present state.
        if (entries.at(-1)?.isIntersecting) this.play(host);
      });
      observer.observe(host);
      destroyRef.onDestroy(() => observer.disconnect());
    });
  }

  private play(host: HTMLElement): void {
    for (const element of host.children) {
      // The empty keyframe stands for the child's own styles.
      element.animate([{ opacity: 0, translate: START[this.p2Entrance()] }, {}], { duration: 600, easing: 'ease-out' });
    }
  }
}
