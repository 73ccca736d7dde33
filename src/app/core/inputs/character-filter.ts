import { Directive, computed, inject, signal } from '@angular/core';
import { DefaultValueAccessor } from '@angular/forms';
import { InputFilter } from './input-filter';
import { onOneLine } from './one-line';

const MOST_NAMED = 20;

/**
 * Keeps certain characters from being entered, and says so in words. What has stood in the field stays, whatever it
 * holds: who corrects a house number means no more than that.
 */
@Directive({ host: { '(focus)': 'begin()' } })
export abstract class CharacterFilter extends InputFilter {
  /** The text before the latest entry, and the last one that wasn't the user's. */
  private standing = '';
  private stored = '';
  private readonly refused = signal('');
  /** The user has gone on since, with the message before him. */
  private isRead = false;

  /** To be shown with the field. */
  readonly refusal = computed(() => {
    const refused = this.refused();
    if (!refused) return '';
    const named = refused.length > MOST_NAMED ? `${refused.slice(0, MOST_NAMED)}…` : refused;
    const isSecret = this.field.type === 'password';
    const advice = /\p{L}/u.test(refused) ? ' Please use English letters.' : '';
    return `${isSecret ? 'Some of what you typed' : `"${named}"`} can't be entered here.${advice}`;
  });

  constructor() {
    super();
    const accessor = inject(DefaultValueAccessor, { self: true, optional: true });
    if (accessor) this.followWrites(accessor);
  }

  protected abstract unwanted(): RegExp | undefined;

  protected override filter(text: string): string {
    return this.sift(text).kept;
  }

  protected override accept(text: string, entered: Event): string {
    if (!this.unwanted()) return super.accept(text, entered);
    const isUndone = entered instanceof InputEvent && entered.inputType.startsWith('history');
    const { kept, refused } = this.sift(text, isUndone);
    this.standing = kept;
    this.isRead = !refused;
    if (!this.refused().includes(refused)) this.refused.update((before) => before + refused);
    return kept;
  }

  /** What follows the caret stood there before: the user may have typed the same as comes next. */
  protected override caretIn(kept: string, text: string, caret: number): number {
    if (!this.unwanted()) return super.caretIn(kept, text, caret);
    return Math.max(kept.length - (text.length - caret), 0);
  }

  protected begin(): void {
    if (this.isRead) this.refused.set('');
  }

  private sift(text: string, isUndone = false): { kept: string; refused: string } {
    const unwanted = this.unwanted();
    if (!unwanted) return { kept: text, refused: '' };

    const runs = new RegExp(`(?:${unwanted.source})+`, 'g');
    const { before, entered, after } = compare(this.standing, text);
    // What was deleted by a slip can be typed again, from the beginning of its word on. Keyboards write some letters in
    // another code than the servers.
    const words = new RegExp(`(?:(?!\\s)(?:${unwanted.source}))+`, 'g');
    const [from, to] = [before.length, text.length - after.length];
    const typed = [...text.matchAll(words)].filter(({ index, 0: word }) => index < to && index + word.length > from);
    const known: readonly string[] = this.stored.normalize().match(words) ?? [];
    const isBegun = (word: string) => known.some((one) => one.startsWith(word.normalize()));
    if (!/\s/.test(entered) && typed.every(([word]) => isBegun(word))) return { kept: text, refused: '' };

    // An undo brings back parts of words, too, and in some browsers what has been refused.
    const stored: Pick<string[], 'includes'> = isUndone ? this.stored : (this.stored.match(runs) ?? []);
    // Words that a line break has kept apart stay apart.
    const blank = ' '.replace(unwanted, '');
    const refused: string[] = [];
    const taken = entered.replace(runs, (run) => {
      // Moved within the field, or pasted with a correction.
      if (stored.includes(run)) return run;
      refused.push(run.trim());
      return /\s/.test(run) ? blank : '';
    });
    return { kept: before + taken + after, refused: refused.filter(Boolean).join(' ') };
  }

  private followWrites(accessor: DefaultValueAccessor): void {
    const write = accessor.writeValue.bind(accessor);
    accessor.writeValue = (value) => {
      // The form keeps the text as it came.
      write(typeof value === 'string' && this.field instanceof HTMLInputElement ? onOneLine(value) : value);
      if (this.field.value === this.standing) return;
      this.standing = this.stored = this.field.value;
      this.refused.set('');
    };
  }
}

/** Where a text differs from the one before it. */
function compare(standing: string, text: string): Record<'before' | 'entered' | 'after', string> {
  const [old, now] = [[...standing], [...text]];
  const most = Math.min(old.length, now.length);
  let start = 0;
  while (start < most && old[start] === now[start]) start++;
  let end = 0;
  while (end < most - start && old.at(-1 - end) === now.at(-1 - end)) end++;
  const part = (from: number, to?: number) => now.slice(from, to).join('');
  return {
    before: part(0, start),
    entered: part(start, now.length - end),
    after: part(now.length - end),
  };
}
