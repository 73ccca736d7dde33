import { BreakpointObserver } from '@angular/cdk/layout';
import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { skip } from 'rxjs';
import { SheetOpener } from '../../core/dialogs/sheet-opener.service';
import { p2Local } from '../core/state/storage-keys';
import { P2MobilePromptBottomSheet } from '../core/widgets/mobile-prompt/p2-mobile-prompt.component';

/** Suggests the phone app to whom makes the window small, or turns a tablet, until told not to. */
export function offerPhoneApp(): void {
  const sheets = inject(SheetOpener);
  const screen = inject(BreakpointObserver);
  screen
    .observe('(min-width: 950px)')
    .pipe(skip(1), takeUntilDestroyed())
    .subscribe(() => {
      const isDismissed = (p2Local.get('mobile-warning-dismissed') ?? 'N') !== 'N';
      if (!isDismissed && !screen.isMatched('(min-width: 1013px)')) {
        sheets.open(P2MobilePromptBottomSheet, { data: true });
      }
    });
}
