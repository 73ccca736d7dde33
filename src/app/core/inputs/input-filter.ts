import { Directive, ElementRef, inject } from '@angular/core';
import { DefaultValueAccessor } from '@angular/forms';

/** Removes what a field doesn't take, however it came in: typed, pasted, dropped or filled in by the browser. */
@Directive()
export abstract class InputFilter {
  protected readonly field = inject<ElementRef<HTMLInputElement | HTMLTextAreaElement>>(ElementRef).nativeElement;
  /** Android's keyboards compose all that is typed. There forms read the text at each key, elsewhere once it is composed. */
  private readonly readsEachKey = /android \d/i.test(navigator.userAgent);
  /** The text is still an input method's, which would write all of it once more behind a changed one. */
  private isComposed = false;

  constructor() {
    // The capture phase comes before the form's own listener, which so never sees the unfiltered text.
    this.field.addEventListener('input', (event) => this.hear(event as InputEvent), { capture: true });
    this.field.addEventListener('compositionend', (event) => this.endComposition(event), { capture: true });
    this.filterComposed(inject(DefaultValueAccessor, { self: true, optional: true }));
  }

  /** What remains of a text. */
  protected abstract filter(text: string): string;

  /** What is taken of a text that has been entered. */
  protected accept(text: string, _entered: Event): string {
    return this.filter(text);
  }

  /** Where the caret of the whole text belongs in what is taken of it. */
  protected caretIn(filtered: string, text: string, caret: number): number {
    return lengthWithin(filtered, this.filter(text.slice(0, caret)));
  }

  /** The text stands until the field is left, though less of it counts: what follows decides what it means. */
  protected isUnfinished(_text: string): boolean {
    return false;
  }

  /** What has to stand in the field as it is gets filtered on its way into the form. */
  private filterComposed(accessor: DefaultValueAccessor | null): void {
    if (!accessor) return;
    const register = accessor.registerOnChange.bind(accessor);
    accessor.registerOnChange = (tell) => register((text: string) => tell(this.isComposed ? this.filter(text) : text));
  }

  private hear(event: InputEvent): void {
    this.isComposed = event.isComposing;
    if (!this.isComposed) this.clean(event);
    // Whoever listens would find the value of before in the form.
    else if (!this.readsEachKey) event.stopPropagation();
  }

  private endComposition(event: Event): void {
    if (this.readsEachKey) {
      if (this.isComposed) this.clean(event);
      this.isComposed = false;
      return;
    }
    // After the form's own listener, which takes no input until then.
    const tell = () => this.isComposed && this.field.dispatchEvent(new InputEvent('input', { bubbles: true }));
    this.field.addEventListener(event.type, tell, { once: true });
  }

  private clean(event: Event): void {
    const { value, selectionStart } = this.field;
    const filtered = this.accept(value, event);
    if (filtered === value) return;

    this.field.value = filtered;
    if (selectionStart !== null) {
      const caret = this.caretIn(filtered, value, selectionStart);
      this.field.setSelectionRange(caret, caret);
    }
    // Enclosing elements hear of accepted input only; stopped here, the event would miss the form's listener too.
    if (event.bubbles) this.field.addEventListener(event.type, (same) => same.stopPropagation(), { once: true });
    if (this.isUnfinished(value)) this.keep(value, selectionStart, event);
  }

  /** After the form has read what counts. What a service has put there meanwhile is no longer the user's text. */
  private keep(text: string, caret: number | null, after: Event): void {
    const restore = () => {
      this.field.value = text;
      if (caret !== null) this.field.setSelectionRange(caret, caret);
    };
    const finish = () => {
      if (this.field.value === text) this.field.value = this.filter(text);
    };
    this.field.addEventListener(after.type, restore, { once: true });
    this.field.addEventListener('blur', finish, { once: true });
  }
}

/** How much of a text's beginning is left in the whole: "4," keeps its comma only as long as no thousands follow. */
function lengthWithin(whole: string, beginning: string): number {
  return beginning.split('').reduce((length, sign) => (sign === whole[length] ? length + 1 : length), 0);
}
