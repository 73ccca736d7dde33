/** What a screen does besides the common rules. */
export interface RuleHooks {
  beforeLookup?(id: string): void;
  afterLookup?(id: string): void;
  /** The user is done with a value that the field's service hears of. Says whether others had to go for it. */
  beforeService?(id: string): boolean;
  /** The service hears of a value that is still being typed. */
  whileTyping?(id: string): void;
  /** The service succeeded; its first record is not in the form yet. */
  onAnswer?(data: readonly unknown[]): void;
  /** The service of a field refused. Tells it in the screen's own way when it gives a promise. */
  onRefusal?(message: string, id: string): Promise<void> | undefined;
  /** The user emptied a list. */
  onCleared?(id: string): void;
}

/**
 * What stands of the values while a form opens: those of lists, which the answers only complete, or, of a stored record,
 * all.
 */
export type Standing = 'nothing' | 'lists' | 'all';
