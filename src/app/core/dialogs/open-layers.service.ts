import { Injectable } from '@angular/core';

/**
 * What lies over the screen. History, back key and sign-out close it through here, without the code that draws it,
 * which loads after the first screen.
 */
@Injectable({ providedIn: 'root' })
export class OpenLayers {
  /** Set once there is something that can open dialogs. */
  closeDialogs: () => void = () => undefined;
  topDialog: () => { close(): void } | undefined = () => undefined;
  sheet?: { dismiss(): void };
  /** The dialog that reports an action's outcome. */
  outcome?: { close(answer: false): void };
}
