import { Injectable } from '@angular/core';

/** The kit opens these by itself. */
const PICKERS = 'mat-datepicker-content, .mat-mdc-select-panel, .mat-mdc-autocomplete-visible, .mat-mdc-menu-panel';
const ESCAPE = 27;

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

  /** Closes a calendar, list or menu, as the escape key does. False when none lies on top. */
  closePicker(): boolean {
    const layers = document.querySelectorAll(`${PICKERS}, mat-dialog-container, mat-bottom-sheet-container`);
    // What fades out is closed already.
    const top = [...layers].filter(({ className }) => !className.includes('-exit')).at(-1);
    if (!top?.matches(PICKERS)) return false;
    document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', keyCode: ESCAPE }));
    return true;
  }
}
