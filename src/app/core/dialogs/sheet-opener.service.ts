import { DestroyRef, Injectable, Type, inject } from '@angular/core';
import { MatBottomSheet, MatBottomSheetConfig, MatBottomSheetRef } from '@angular/material/bottom-sheet';
import { firstValueFrom } from 'rxjs';
import { OpenLayers } from './open-layers.service';

/** Opens bottom sheets so that the back key and a sign-out find them. */
@Injectable({ providedIn: 'root' })
export class SheetOpener {
  private readonly sheets = inject(MatBottomSheet);
  private readonly layers = inject(OpenLayers);

  open<Component, Result = unknown>(
    component: Type<Component>,
    config: MatBottomSheetConfig = {},
  ): MatBottomSheetRef<Component, Result> {
    const sheet = this.sheets.open<Component, unknown, Result>(component, config);
    this.layers.sheet = sheet;
    sheet.afterDismissed().subscribe(() => {
      if (this.layers.sheet === sheet) this.layers.sheet = undefined;
    });
    return sheet;
  }

  /** What the sheet closes with. It goes with the screen that opened it, and only by its own buttons or the back key. */
  async result<Result>(
    component: Type<unknown>,
    data: unknown,
    screen: DestroyRef,
    ariaLabel?: string,
  ): Promise<Result | undefined> {
    // A first entry with the focus would look chosen.
    const sheet = this.open<unknown, Result>(component, { data, disableClose: true, ariaLabel, autoFocus: 'dialog' });
    const forget = screen.onDestroy(() => sheet.dismiss());
    const result = await firstValueFrom(sheet.afterDismissed());
    forget();
    return result;
  }
}
