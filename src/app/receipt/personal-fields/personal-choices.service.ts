/*
 * Loads the lists of states, ID types and genders once per instance, and translates what was
 * chosen from them into the servers' keys. Each ChoiceList is built around its request first, and
 * the constructor then has all of them ask.
 */
import { Injectable, inject } from '@angular/core';
import { ChoiceList } from '../core/request/choice-list';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import type { ChoiceName } from './personal-field-table';
import type { PersonalDetails } from './personal-form';

/** What the personal fields offer, asked for when the screen that provides this comes up. */
@Injectable()
export class PersonalChoices {
  private readonly requests = inject(P2ReqResControllerService);

  /**
   * The initialisers run in the order of the fields, so requests must stay above this one.
   */
  readonly lists: Readonly<Record<ChoiceName, ChoiceList>> = {
    state: new ChoiceList(this.requests.fetchStates({})),
    govtId: new ChoiceList(this.requests.fetchGovtIdType({})),
    gender: new ChoiceList(this.requests.fetchGenders({})),
  };

  constructor() {
    for (const list of Object.values(this.lists)) list.ask();
  }

  /** As the servers know them. */
  keysOf(details: PersonalDetails): Record<ChoiceName, unknown> {
    // Relies on the details using the same names as the lists.
    const keyOf = (name: ChoiceName) => this.lists[name].keyOf(details[name]);
    return { state: keyOf('state'), govtId: keyOf('govtId'), gender: keyOf('gender') };
  }
}
