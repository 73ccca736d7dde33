import { Subscription } from 'rxjs';

/** What the servers were asked about the entries of a screen, and have not answered yet or not at all. */
export class OpenQuestions {
  private readonly open = new Set<Subscription>();
  /** Each with the way to ask it again. */
  private readonly lost = new Map<Subscription, () => void>();
  private isRefused = false;

  track(question: Subscription): void {
    this.open.add(question);
    question.add(() => this.open.delete(question));
  }

  /** What its answer would have filled in is missing. */
  lose(question: Subscription, askAgain: () => void): void {
    this.lost.set(question, askAgain);
  }

  /** It was about an entry that is gone, or is asked anew. */
  drop(question: Subscription | undefined): void {
    if (!question) return;
    question.unsubscribe();
    this.lost.delete(question);
  }

  /** A service doesn't accept an entry, and the user is told so. */
  refuse(): void {
    this.isRefused = true;
  }

  get isAsking(): boolean {
    return this.open.size > 0;
  }

  /** Once all is answered, or lost: what follows from an entry belongs to it. */
  async settled(): Promise<void> {
    while (this.isAsking) {
      await Promise.all([...this.open].map((question) => new Promise<void>((resolve) => question.add(resolve))));
    }
  }

  /**
   * Whether the entries can be sent with all that follows from them. What was lost is asked once more. If that is in vain,
   * too, the user has read it, and may go on without it: a service that is down must not hold him for ever.
   */
  async areAnswered(): Promise<boolean> {
    this.isRefused = false;
    await this.settled();
    const again = [...this.lost.values()];
    this.lost.clear();
    for (const ask of again) ask();
    await this.settled();
    const isComplete = !this.lost.size && !this.isRefused;
    this.lost.clear();
    return isComplete;
  }
}
