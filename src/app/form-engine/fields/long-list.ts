import { Signal, computed, linkedSignal } from '@angular/core';
import { MatAutocomplete } from '@angular/material/autocomplete';
import { delay, take } from 'rxjs';
import { ListOption } from '../form/form-metadata';

/** So many options of a long list are drawn at a time. */
export const PAGE = 30;
/** Pixels below the end of what is seen of the list, for which there should be options. */
const AHEAD = 600;

/** Keyboards write some Bengali letters in another code than the servers. */
const plain = (text: string) => text.normalize().toLowerCase();

/** A list that is searched by typing. Drawn at once, it would hold up a slow phone for seconds. */
export class LongList {
  /** What it is narrowed to, as long as something is typed. Options that come late are, too. */
  private readonly sought;
  private readonly reached;
  readonly found: Signal<readonly ListOption[]>;
  /** What the user has come to. */
  readonly drawn: Signal<readonly ListOption[]>;

  /** Before anything is sought, the list may end after the first few. */
  constructor(options: Signal<readonly ListOption[]>, first = Infinity, isTyped: () => boolean = () => true) {
    this.sought = linkedSignal({ source: isTyped, computation: () => '' });
    this.found = computed(() => {
      const sought = this.sought();
      return sought ? options().filter(({ val }) => plain(val).includes(sought)) : options().slice(0, first);
    });
    this.reached = linkedSignal({ source: this.found, computation: () => PAGE });
    this.drawn = computed(() => this.found().slice(0, this.reached()));
  }

  seek(typed: unknown): void {
    // Phones' keyboards write a blank behind each word.
    this.sought.set(typeof typed === 'string' ? plain(typed).trim() : '');
  }

  /** Draws more as the list is scrolled. */
  growIn(list: MatAutocomplete): void {
    const panel = list.panel.nativeElement as HTMLElement;
    // The kit takes a press beside the options for one on the field, which leads to the first of its choices.
    panel.onmousedown = (press) => press.preventDefault();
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
