import { Injectable, Injector, Type, afterNextRender, inject } from '@angular/core';
import { MatDialog, MatDialogConfig, MatDialogRef } from '@angular/material/dialog';
import { firstValueFrom } from 'rxjs';
import { markLongContent } from './long-content';
import { OpenLayers } from './open-layers.service';

export interface OpeningRules {
  /** Closes the dialogs that are open first. */
  alone?: boolean;
  /** Only the dialog's own buttons close it, not a tap beside it or the escape key. */
  locked?: boolean;
  /** What the phone's back key answers. Nothing, when left out. */
  back?: unknown;
}

/** The one place that opens in-app dialogs, for every portal. */
@Injectable({ providedIn: 'root' })
export class DialogOpener {
  private readonly dialog = inject(MatDialog);
  private readonly backAnswers = new WeakMap<object, unknown>();

  constructor() {
    const injector = inject(Injector);
    this.dialog.afterOpened.subscribe(({ id }) => afterNextRender({ read: () => markLongContent(id) }, { injector }));

    const layers = inject(OpenLayers);
    layers.closeDialogs = () => this.closeAll();
    layers.topDialog = () => {
      const top = this.dialog.openDialogs.at(-1);
      return top && { close: () => top.close(this.backAnswers.get(top)) };
    };
  }

  open<Component, Result = unknown>(
    component: Type<Component>,
    data: unknown,
    { alone = false, locked = false, back }: OpeningRules = {},
    config: MatDialogConfig = {},
  ): MatDialogRef<Component, Result> {
    if (alone) this.closeAll();
    const opened = this.dialog.open<Component, unknown, Result>(component, {
      maxWidth: 'min(560px, calc(100vw - 32px))',
      autoFocus: 'dialog',
      ...config,
      data,
      disableClose: locked,
    });
    this.backAnswers.set(opened, back);
    return opened;
  }

  /** Settles once no dialog is open. */
  async allClosed(): Promise<void> {
    await firstValueFrom(this.dialog.afterAllClosed);
  }

  closeAll(): void {
    this.dialog.closeAll();
  }
}
