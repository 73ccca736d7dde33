import { Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent } from 'rxjs';
import { NativeService } from '../../native/native.service';
import { RecordBus } from '../navigation/record-bus';

export interface FocusedElementWrapper {
  focusedElement?: HTMLElement;
}

/**
 * Knows which field has the focus. iOS draws its caret above everything, also when the field has been scrolled out of its
 * area: the field is shrunk to nothing meanwhile.
 */
@Injectable({ providedIn: 'root' })
export class DirectiveSharedDataService extends RecordBus<FocusedElementWrapper> {
  constructor() {
    super({});
    if (!inject(NativeService).isIos) return;
    // Scrolling doesn't bubble: this hears of every area, those of dialogs and the page itself included.
    fromEvent(document, 'scroll', { capture: true, passive: true })
      .pipe(takeUntilDestroyed())
      .subscribe(({ target }) => this.hideWhenScrolledOut(target as Document | HTMLElement));
  }

  /** For whoever takes a form away: its field may never report that it lost the focus. */
  resetData(): void {
    this.sendData({});
  }

  private hideWhenScrolledOut(area: Document | HTMLElement): void {
    const field = this.current.focusedElement;
    if (!field || area === field || !area.contains(field)) return;
    // The centre stays where it is whatever the scale, so the bottom edge follows from it for a hidden field too.
    const { top, height } = field.getBoundingClientRect();
    const bottom = top + height / 2 + field.offsetHeight / 2;
    field.style.scale = bottom < topOf(area) ? '0' : '';
  }
}

/** The page scrolls beneath a header that stays. */
function topOf(area: Document | HTMLElement): number {
  const edge = area instanceof Document ? area.elementFromPoint(innerWidth / 2, 1)?.closest('header') : area;
  if (!edge) return 0;
  const { top, bottom } = edge.getBoundingClientRect();
  return edge === area ? top : bottom;
}
