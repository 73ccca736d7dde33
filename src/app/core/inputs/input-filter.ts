import { Directive, ElementRef, inject } from '@angular/core';

/** Removes what a field doesn't take, however it came in: typed, pasted, dropped or filled in by the browser. */
@Directive()
export abstract class InputFilter {
  private readonly field = inject<ElementRef<HTMLInputElement | HTMLTextAreaElement>>(ElementRef).nativeElement;

  constructor() {
    // The capture phase comes before the form's own listener, which so never sees the unfiltered text.
    this.field.addEventListener('input', (event) => this.clean(event), { capture: true });
  }

  /** What remains of a text. */
  protected abstract filter(text: string): string;

  /** The text stands until the field is left, though less of it counts: what follows decides what it means. */
  protected isUnfinished(_text: string): boolean {
    return false;
  }

  private clean(event: Event): void {
    const { value, selectionStart } = this.field;
    const filtered = this.filter(value);
    if (filtered === value) return;

    this.field.value = filtered;
    if (selectionStart !== null) {
      const caret = this.filter(value.slice(0, selectionStart)).length;
      this.field.setSelectionRange(caret, caret);
    }
    // Enclosing elements hear of accepted input only; stopped here, the event would miss the form's listener too.
    if (event.bubbles) this.field.addEventListener('input', (same) => same.stopPropagation(), { once: true });
    if (this.isUnfinished(value)) this.keep(value, selectionStart);
  }

  /** After the form has read what counts. What a service has put there meanwhile is no longer the user's text. */
  private keep(text: string, caret: number | null): void {
    const restore = () => {
      this.field.value = text;
      if (caret !== null) this.field.setSelectionRange(caret, caret);
    };
    const finish = () => {
      if (this.field.value === text) this.field.value = this.filter(text);
    };
    this.field.addEventListener('input', restore, { once: true });
    this.field.addEventListener('blur', finish, { once: true });
  }
}
