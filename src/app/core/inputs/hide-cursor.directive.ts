import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';
import { NativeService } from '../../native/native.service';
import { DirectiveSharedDataService } from './directive-shared-data.service';

/**
 * iOS draws the caret of a focused field above everything, also when the field has been scrolled out of its area.
 * On a field and on the areas that scroll it, this shrinks the field to nothing meanwhile.
 */
@Directive({ selector: '[hideCursor]' })
export class HideCursorDirective {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly shared = inject(DirectiveSharedDataService);

  constructor() {
    if (!inject(NativeService).isIos) return;
    if (this.host.matches('input, textarea')) this.followFocus();
    else this.host.addEventListener('scroll', () => this.hideWhenScrolledOut(), { passive: true });
  }

  private followFocus(): void {
    const leave = () => {
      this.host.style.scale = '';
      if (this.shared.current.focusedElement === this.host) this.shared.resetData();
    };
    this.host.addEventListener('focus', () => this.shared.update({ focusedElement: this.host }));
    this.host.addEventListener('blur', leave);
    inject(DestroyRef).onDestroy(leave);
  }

  private hideWhenScrolledOut(): void {
    const field = this.shared.current.focusedElement;
    if (!field || !this.host.contains(field)) return;
    // The centre stays where it is whatever the scale, so the bottom edge follows from it for a hidden field too.
    const { top, height } = field.getBoundingClientRect();
    const bottom = top + height / 2 + field.offsetHeight / 2;
    field.style.scale = bottom < this.host.getBoundingClientRect().top ? '0' : '';
  }
}
