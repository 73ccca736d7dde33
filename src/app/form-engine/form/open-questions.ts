import { Subscription } from 'rxjs';

/** Milliseconds. Who has waited longer for an answer that was lost reads so, and is not kept waiting for another. */
const PATIENCE = 10_000;

/** So many answers may lead to one another before the user does something. Fields can fill one another for ever. */
const LONGEST_CHAIN = 100;

/** What the servers were asked about the entries of a screen, and have not answered yet or not at all. */
export class OpenQuestions {
  private readonly open = new Set<Subscription>();
  /** Each with the way to ask it again. */
  private readonly lost = new Map<Subscription, () => void>();
  private isRefused = false;
  /** The entries were held back for what is lost: the user knows of it. */
  private hasHeldBack = false;
  private isRepeating = false;
  /** How many answers have led, one after the other, to what happens now. */
  private led = 0;

  /** Whether what follows from an answer may still ask for more. */
  get mayAsk(): boolean {
    return this.led < LONGEST_CHAIN;
  }

  /** For whoever hears an answer to what is asked now: it leads to all that is asked while it is heard. */
  leading<Answer>(hear: (answer: Answer) => void): (answer: Answer) => void {
    const led = this.led + 1;
    return (answer) => {
      const before = this.led;
      this.led = led;
      try {
        hear(answer);
      } finally {
        this.led = before;
      }
    };
  }

  track(question: Subscription): void {
    this.open.add(question);
    question.add(() => this.open.delete(question));
  }

  /** What its answer would have filled in is missing. */
  lose(question: Subscription, askAgain: () => void): void {
    this.lost.set(question, askAgain);
    if (!this.isRepeating) this.hasHeldBack = false;
  }

  /** It was about an entry that is gone, or is asked anew. */
  drop(question: Subscription | undefined): void {
    if (!question) return;
    question.unsubscribe();
    this.lost.delete(question);
  }

  /** An entry isn't accepted, and the user is told so. */
  refuse(): void {
    this.isRefused = true;
  }

  /** What may be missing in the form is not the user's to enter. */
  get areLost(): boolean {
    return this.lost.size > 0;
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
   * Whether the entries can be sent with all that follows from them. What was lost is asked once more each time. If that is
   * in vain, too, the entries are held back once. Then the user may go on: a service that is down must not hold him for ever.
   * `askLast` brings up what has not been asked yet.
   */
  async areAnswered(askLast?: () => void): Promise<boolean> {
    this.isRefused = false;
    askLast?.();
    const start = Date.now();
    await this.settled();
    if (this.hasHeldBack || Date.now() - start < PATIENCE) await this.repeat();
    const mayGo = !this.areLost || this.hasHeldBack;
    this.hasHeldBack = this.areLost;
    return mayGo && !this.isRefused;
  }

  private async repeat(): Promise<void> {
    const again = [...this.lost.values()];
    this.lost.clear();
    this.isRepeating = true;
    for (const ask of again) ask();
    await this.settled();
    this.isRepeating = false;
  }
}
