import { DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { ValidatorFn } from '@angular/forms';
import { Observable } from 'rxjs';
import { Raw, rows, text } from '../../../core/request/answer';
import type { ListOption } from '../../../form-engine/form/form-metadata';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { optionsFrom } from '../state/list-option';
import { P2ResponseBody } from './envelope';
import { P2ErrorService } from './p2-error.service';

/** What a field of a screen offers, as the servers list it. A list that was lost can be asked for again. */
export class ChoiceList {
  private readonly dialogs = inject(P2DialogsService);
  private readonly errors = inject(P2ErrorService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly list = signal<readonly ListOption[]>([]);
  private asSent: readonly Raw[] = [];
  private isAsked = false;

  readonly choices = this.list.asReadonly();

  constructor(private readonly request: Observable<P2ResponseBody>) {}

  /** As the servers know it: some have numbers for keys. A choice without its key is found by its text. */
  keyOf(choice: ListOption | null): unknown {
    if (!choice) return '';
    const column = choice.key ? 'key' : 'val';
    // What the servers keep of a choice may be spelled otherwise than their list.
    const sought = choice[column].toLowerCase();
    return this.asSent.find((row) => text(row[column]).toLowerCase() === sought)?.['key'] ?? choice.key;
  }

  /** A stored choice that no longer fits any in the list would be sent empty. */
  readonly fits: ValidatorFn = ({ value }) =>
    (value as ListOption | null)?.val && this.asSent.length && !this.keyOf(value as ListOption)
      ? { unknown: true }
      : null;

  /** Does nothing while the list is there or on its way. */
  ask({ quietly = false } = {}): void {
    if (this.isAsked) return;
    this.isAsked = true;
    const lose = (reason: string) => {
      this.isAsked = false;
      if (!quietly) this.dialogs.showToast(reason);
    };
    this.request.pipe(takeUntilDestroyed(this.destroyRef)).subscribe({
      next: ({ status, data, errDesc }) => {
        if (status !== 'S') return lose(this.errors.parseMsg(errDesc));
        this.asSent = rows(data);
        this.list.set(optionsFrom(data));
      },
      error: (failure) => lose(text(failure)),
    });
  }
}
