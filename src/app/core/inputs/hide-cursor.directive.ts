import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';
import { NativeService } from '../../native/native.service';
import { DirectiveSharedDataService } from './directive-shared-data.service';

/** Each field of the kit: an iPhone hides its caret while the field is scrolled out of its area. */
@Directive({ selector: 'input[matInput], input[matChipInputFor], textarea[matInput]' })
export class HideCursorDirective {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly shared = inject(DirectiveSharedDataService);

  constructor() {
    if (!inject(NativeService).isIos) return;
    const leave = () => {
      this.host.style.scale = '';
      if (this.shared.current.focusedElement === this.host) this.shared.resetData();
    };
    this.host.addEventListener('focus', () => this.shared.update({ focusedElement: this.host }));
    this.host.addEventListener('blur', leave);
    inject(DestroyRef).onDestroy(leave);
  }
}
