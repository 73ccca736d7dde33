import { Signal, computed, linkedSignal, signal } from '@angular/core';
import { MatAutocomplete } from '@angular/material/autocomplete';
import { delay, take } from 'rxjs';
import { ListOption } from '../form/form-metadata';

/** So many options of a long list are drawn at a time. */
export const PAGE = 30;
/** Pixels below the end of what is seen of the list, for which there should be options. */
const AHEAD = 600;

/** A list that is searched by typing. Drawn at once, it would hold up a slow phone for seconds. */
export class LongList {
  /** What it is narrowed to. Options that come late are, too. */
  private readonly sought = signal('');
  private readonly reached;
  readonly found: Signal<readonly ListOption[]>;
  /** What the user has come to. */
  readonly drawn: Signal<readonly ListOption[]>;

  /** Before anything is sought, the list may end after the first few. */
  constructor(options: Signal<readonly ListOption[]>, first = Infinity, isTyped: () => boolean = () => true) {
    this.found = computed(() => {
      const sought = isTyped() && this.sought();
      return sought ? options().filter(({ val }) => val.toLowerCase().includes(sought)) : options().slice(0, first);
    });
    this.reached = linkedSignal({ source: this.found, computation: () => PAGE });
    this.drawn = computed(() => this.found().slice(0, this.reached()));
  }

  seek(typed: unknown): void {
    // Phones' keyboards write a blank behind each word.
    this.sought.set(typeof typed === 'string' ? typed.trim().toLowerCase() : '');
  }

  /** Draws more as the list is scrolled. */
  growIn(list: MatAutocomplete): void {
    const panel = list.panel.nativeElement as HTMLElement;
    panel.onscroll = () => {
      const isNearEnd = panel.scrollHeight - panel.scrollTop - panel.clientHeight < AHEAD;
      if (!isNearEnd || this.reached() >= this.found().length) return;
      const active = list._keyManager.activeItemIndex ?? -1;
      this.reached.update((reached) => reached + PAGE);
      // The kit begins anew with other options, and the next arrow key would lead back to the first.
      list.options.changes.pipe(take(1), delay(0)).subscribe(() => list._keyManager.setActiveItem(active));
    };
  }
}
