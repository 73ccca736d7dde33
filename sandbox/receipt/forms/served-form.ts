import type { PortalSession } from '../people';
import type { PortalCall } from '../portal-endpoint';
import type { PortalState } from '../state';
import type { Definition, Option } from './definition';
import { Values } from './records';

/**
 * A form with all that answers it. What a request must look like follows from the definitions, so here stands only
 * what the servers know.
 */
export interface ServedForm {
  /** The vendor servers answer it without a session, too: whoever registers or signs in has none. */
  isPublic?: true;
  /** What the web app knows of a vendor who came from there is sent along. */
  forVendors?: true;
  /** The form, its variants and its child forms. File fields bring their upload service along. */
  definitions?: readonly Definition[];
  /** Choices that follow other fields, by the id that the fields name. */
  lists?: Readonly<Record<string, (req: Readonly<Record<string, string>>) => readonly Option[]>>;
  /** What is called on a change or at the opening. Gives the whole reply, or throws a `Refusal`. */
  services?: Readonly<Record<string, StateService>>;
  saves?: Readonly<Record<string, Save>>;
  /** What search and table buttons call. Where a request goes, and in what form, follows from the button. */
  searches?: Readonly<Record<string, StateService>>;
  /** What the buttons in the rows of results call. */
  rowServices?: Readonly<Record<string, StateService>>;
}

/** Gives the whole reply, or throws a `Refusal`. */
export type StateService = (values: Values, state: PortalState, session?: PortalSession) => unknown;

export interface Save {
  /** The letters before the number of a new record. Without them nothing is kept. */
  series?: string;
  told: (number: string, values: Values, call: PortalCall<Values>) => string;
  /** The field in which a record comes back with its number: it replaces what was saved before. */
  numberIn?: string;
  /** Members that the record screen adds to the form's own. */
  extra?: readonly string[];
  /** Of a record: its text stands beside the data, which holds what the next service of a chain is to know. */
  handsOn?: (values: Values) => Values;
  /** What the servers have of it already: that may come back as it is, however old its spelling. */
  stored?: (values: Values) => Values | undefined;
  /** Why the servers don't take it. */
  refusal?: (values: Values, call: PortalCall<Values>) => string | undefined;
  /** What else changes by it. */
  follows?: (values: Values, call: PortalCall<Values>) => void;
}
