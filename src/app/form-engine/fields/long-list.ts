import { Signal, computed, linkedSignal } from '@angular/core';
import { ListOption } from '../form/form-metadata';

/** So many options of a long list are drawn at a time. */
export const PAGE = 30;
/** Pixels below the end of what is seen of the list, for which there should be options. */
const AHEAD = 600;

/** A list that is searched by typing. Drawn at once, it would hold up a slow phone for seconds. */
export class LongList {
  /** What it is narrowed to. Other options start whole. */
  private readonly sought;
  private readonly reached;
  readonly found: Signal<readonly ListOption[]>;
  /** What the user has come to. */
  readonly drawn: Signal<readonly ListOption[]>;

  /** Before anything is sought, the list may end after the first few. */
  constructor(options: Signal<readonly ListOption[]>, first = Infinity) {
    this.sought = linkedSignal({ source: options, computation: () => '' });
    this.found = computed(() => {
      const sought = this.sought();
      return sought ? options().filter(({ val }) => val.toLowerCase().includes(sought)) : options().slice(0, first);
    });
    this.reached = linkedSignal({ source: this.found, computation: () => PAGE });
    this.drawn = computed(() => this.found().slice(0, this.reached()));
  }

  seek(typed: unknown): void {
    this.sought.set(typeof typed === 'string' && typed.trim() ? typed.toLowerCase() : '');
  }

  /** Draws more as the list is scrolled. */
  growIn(panel: HTMLElement): void {
    panel.onscroll = () => {
      const isNearEnd = panel.scrollHeight - panel.scrollTop - panel.clientHeight < AHEAD;
      if (isNearEnd && this.reached() < this.found().length) this.reached.update((reached) => reached + PAGE);
    };
  }
}
