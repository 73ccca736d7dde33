import { Directive, computed, inject, signal } from '@angular/core';
import { DefaultValueAccessor } from '@angular/forms';
import { InputFilter } from './input-filter';
import { onOneLine } from './one-line';

const MOST_NAMED = 20;

/**
 * Keeps certain characters from being entered, and says so in words. What has stood in the field stays, whatever it
 * holds: who corrects a house number means no more than that.
 */
@Directive({ host: { '(focus)': 'begin()', '(blur)': 'end()' } })
export abstract class CharacterFilter extends InputFilter {
  /** The text before the latest entry, and the last one that wasn't the user's. */
  private standing = '';
  private stored = '';
  /** What there is of a stored word that is typed again. It may become another: it doesn't count before it is whole. */
  private begun = '';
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
    const { kept, refused, isBegun } = this.sift(text, isUndone);
    this.standing = kept;
    this.begun = isBegun ? refused : '';
    this.refuse(isBegun ? '' : refused);
    return kept;
  }

  protected override isUnfinished(_text: string): boolean {
    return this.begun !== '';
  }

  /** What follows the caret stood there before: the user may have typed the same as comes next. */
  protected override caretIn(kept: string, text: string, caret: number): number {
    if (!this.unwanted()) return super.caretIn(kept, text, caret);
    return Math.max(kept.length - (text.length - caret), 0);
  }

  protected begin(): void {
    if (this.isRead) this.refused.set('');
  }

  protected end(): void {
    if (this.begun) this.refuse(this.begun);
    this.begun = '';
  }

  private refuse(refused: string): void {
    this.isRead = !refused;
    if (!this.refused().includes(refused)) this.refused.update((before) => before + refused);
  }

  private sift(text: string, isUndone = false): { kept: string; refused: string; isBegun?: boolean } {
    const unwanted = this.unwanted();
    if (!unwanted) return { kept: text, refused: '' };

    const runs = new RegExp(`(?:${unwanted.source})+`, 'g');
    const words: readonly string[] = this.stored.match(runs) ?? [];
    const { before, entered, after } = compare(this.standing, text);
    const typed = wordsAt(text.matchAll(runs), before.length, before.length + entered.length);
    if (typed.every((word) => words.includes(word))) return { kept: text, refused: '' };

    // An undo brings back parts of words, too, and in some browsers what has been refused.
    const stored = isUndone ? this.stored : words;
    // Words that a line break has kept apart stay apart.
    const blank = ' '.replace(unwanted, '');
    const refused: string[] = [];
    const taken = entered.replace(runs, (run) => {
      // Moved within the field, or pasted with a correction.
      if (stored.includes(run)) return run;
      refused.push(run.trim());
      return /\s/.test(run) ? blank : '';
    });
    const isBegun = typed.every((word) => words.some((one) => one.startsWith(word)));
    return { kept: before + taken + after, refused: refused.filter(Boolean).join(' '), isBegun };
  }

  private followWrites(accessor: DefaultValueAccessor): void {
    const write = accessor.writeValue.bind(accessor);
    accessor.writeValue = (value) => {
      // The form keeps the text as it came.
      write(typeof value === 'string' && this.field instanceof HTMLInputElement ? onOneLine(value) : value);
      this.begun = '';
      if (this.field.value === this.standing) return;
      this.standing = this.stored = this.field.value;
      this.refused.set('');
    };
  }
}

/** The words that reach into a part of their text, each of them whole. */
function wordsAt(words: Iterable<RegExpExecArray>, from: number, to: number): string[] {
  return [...words].filter(({ index, 0: word }) => index < to && index + word.length > from).map(([word]) => word);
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
