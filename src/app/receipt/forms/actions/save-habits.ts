import { InjectionToken } from '@angular/core';
import { Form, holdsResults } from '../../../form-engine/form/field';
import { ReplyOf } from './replies';

/** What screens do in their own way when they save. */
export interface SaveHabits {
  readonly reply: ReplyOf;
  /** The user looks everything through first. */
  isReviewed(form: Form): boolean;
  /** A good reply may name the screen that follows. */
  readonly leadsOn: boolean;
  /** The way from there back into the form. */
  closeText(form: Form): string;
}

export const SAVE_HABITS = new InjectionToken<SaveHabits>('SAVE_HABITS', {
  factory: () => ({
    reply: 'save',
    // A form that holds its results has shown what is going to be saved.
    isReviewed: (form) => !holdsResults(form),
    leadsOn: true,
    closeText: () => 'CLOSE',
  }),
});
