import { Directive, inject, signal } from '@angular/core';
import { Observable, Subscription } from 'rxjs';
import { ApplicationSession, OpeningFailure } from './application-session';

interface Question {
  ask: () => void;
  failed: boolean;
}

/**
 * What choices set off: lists and limits that are asked for anew. Of several answers to one question only the last
 * question's counts. Null is the answer of a lookup that failed; it leaves the question open.
 */
@Directive()
export abstract class ChoiceLookups<Name extends string> {
  protected readonly session = inject(ApplicationSession);
  /** What the loader says meanwhile: a translation key. */
  protected readonly loader?: string;
  private readonly running = new Map<Name, Subscription>();
  private readonly open = signal<ReadonlyMap<Name, Question>>(new Map());

  /** Asked, but not answered yet: what follows from the answer is not known, and may be mandatory. */
  isOpen(lookup: Name): boolean {
    return this.open().has(lookup);
  }

  isRunning(lookup: Name): boolean {
    return this.running.get(lookup)?.closed === false;
  }

  isAwaited(lookup: Name): boolean {
    return this.isOpen(lookup) && !this.hasFailed(lookup);
  }

  hasFailed(lookup: Name): boolean {
    return !!this.open().get(lookup)?.failed;
  }

  retry(lookup: Name): void {
    if (this.hasFailed(lookup)) this.open().get(lookup)!.ask();
  }

  /** Without the answer the screen can't go on, if it is told what to do then. */
  protected ask<T>(lookup: Name, source: Observable<T>, take: (answer: T) => void, failure?: OpeningFailure): void {
    const ask = () => this.ask(lookup, source, take, failure);
    this.drop(lookup);
    this.note(lookup, { ask, failed: false });
    const answers = failure ? this.session.opening(source, failure) : this.session.load(source, this.loader);
    const request = answers.subscribe((answer) => {
      this.note(lookup, answer === null ? { ask, failed: true } : undefined);
      take(answer);
    });
    this.running.set(lookup, request);
  }

  protected drop(...lookups: Name[]): void {
    for (const lookup of lookups) {
      this.running.get(lookup)?.unsubscribe();
      this.note(lookup);
    }
  }

  private note(lookup: Name, question?: Question): void {
    this.open.update((questions) => {
      const others = [...questions].filter(([name]) => name !== lookup);
      return new Map(question ? [...others, [lookup, question]] : others);
    });
  }
}
