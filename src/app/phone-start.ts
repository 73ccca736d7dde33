import { Injector, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { DialogsService } from './core/dialogs/dialogs.service';
import { leadLinksToPhone } from './core/navigation/links-out';
import { SOMETHING_WENT_WRONG } from './core/request/server-text';
import { NativeService } from './native/native.service';

/** What the app owes the phone around it from its start, whichever portal it opens. */
export function greetPhone(): void {
  const native = inject(NativeService);
  const injector = inject(Injector);
  const dialogs = inject(DialogsService);
  if (!native.isDevice) return;
  leadLinksToPhone();
  // That of a page that died, or was loaded anew in the midst of a request, would cover the app for good.
  native.tell('Spinner.hide');
  const taps = native.events('notificationTap').pipe(takeUntilDestroyed());
  taps.subscribe(async ({ data }) => {
    if (!data?.filePath || !data.type) return;
    try {
      const { FileDirService } = await import('./core/files/file-dir.service');
      await injector.get(FileDirService).viewFile(data.filePath, data.type);
    } catch {
      dialogs.showToast(SOMETHING_WENT_WRONG);
    }
  });
  native.tell('App.listen');
}
