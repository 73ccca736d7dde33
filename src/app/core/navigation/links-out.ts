import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent } from 'rxjs';
import { NativeService } from '../../native/native.service';
import { DialogTexts } from '../dialogs/dialog-texts.service';
import { DialogsService } from '../dialogs/dialogs.service';

/** A phone's web view opens no windows. Links that lead out of the app, to a mail or a call go by the phone's own call. */
export function leadLinksToPhone(): void {
  const native = inject(NativeService);
  const dialogs = inject(DialogsService);
  const texts = inject(DialogTexts);
  if (!native.isDevice) return;
  const clicks = fromEvent<MouseEvent>(window, 'click').pipe(takeUntilDestroyed());
  clicks.subscribe((event) => {
    const link = (event.target as Element).closest<HTMLAnchorElement | HTMLAreaElement>('a[href], area[href]');
    if (!link || event.defaultPrevented || (link.origin === location.origin && link.target !== '_blank')) return;
    event.preventDefault();
    native
      .call('Browser.open', link.href, 'outside')
      .catch(async () => dialogs.showToast(...(await texts.of('LINK_ERROR_MSG'))));
  });
}
