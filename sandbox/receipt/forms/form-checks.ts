/*
 * Checks requests against the form definitions and returns the first fault as a text, or undefined
 * if there is none. Each kind of request first finds the forms that could have sent it, and it
 * passes if one of them finds no fault. Within a form, memberFault looks at names and at how
 * values are sent, then recordFault looks at missing answers, formats and choices. Steps are
 * chained with ??, so a later one runs only when the earlier ones found nothing.
 */
import { USER_MEMBERS } from '../../stamp-vendor/vendors';
import { isForServer } from '../server-key';
import type { PortalCall } from '../portal-endpoint';
import type { PortalState } from '../state';
import { Definition, Field, ListReference, Option, validationsOf } from './definition';
import type { Save, ServedForm } from './served-form';
import { Values } from './records';

/** Members that other screens put into a form's values. */
const HANDED_OVER = ['onloadParam', 'onloadParamForService', 'routeLabel'];
/** Fields whose answer travels in the headers. */
const PROOFS = ['captcha', 'otp', 'temp_pswd'];
/**
 * Only these types can be reported as missing. Proofs are not among them, since their answers are
 * not in the values.
 */
const ASKED_FOR = 'select text email password number tel textarea date radio file hidden'.split(' ');

/** Typed only after the servers have asked for it; a digest whatever its field says. */
export const HIGH_SECURITY = 'highSecurityPass';

/**
 * Hex digits must be lowercase: 32 for md5, 128 for sha512.
 */
const HASHED = {
  md5: (value: string) => /^[0-9a-f]{32}$/.test(value),
  sha512: (value: string) => /^[0-9a-f]{128}$/.test(value),
  RSA: isForServer,
};

/** How a save carries a type's value. */
const SAVED_AS: Readonly<Record<string, (value: unknown) => boolean>> = {
  // 01/04/2025 passes, 2025-04-01 does not.
  date: (value) => /^\d{2}\/\d{2}\/\d{4}$/.test(String(value)),
  toggle: (value) => typeof value === 'boolean',
};

/**
 * 0 and false are answers, so a toggle that is off is not taken for an empty field.
 */
const isEmpty = (value: unknown) => value === undefined || value === null || value === '';
const isReference = (options: Field['options']): options is ListReference => !!options && 'lov' in options;
/**
 * Runs look on every item, even after a hit, so look must have no side effects.
 */
const found = <Item, Value>(items: readonly Item[], look: (item: Item) => Value | undefined) =>
  items.map(look).find((value) => value !== undefined);

/** Tells what the app got wrong in a request, from what the definitions ask for. */
export class FormChecks {
  readonly definitions: readonly Definition[];
  private readonly forVendors: readonly Definition[];

  constructor(private readonly forms: readonly ServedForm[]) {
    this.definitions = forms.flatMap((form) => form.definitions ?? []);
    // Holds the same objects as definitions, which lets memberFault recognise a vendor's form by
    // identity.
    this.forVendors = forms.filter((form) => form.forVendors).flatMap((form) => form.definitions ?? []);
  }

  definition(id: string): Definition | undefined {
    return this.definitions.find((definition) => definition.id === id);
  }

  /**
   * A request fits if some field refers to this list with the same names. A wanted value with a
   * colon stands for a field and accepts any value; others must be equal. With { deptId:
   * ':deptId', kind: 'A' } wanted, { kind: 'A', deptId: '7' } fits and kind 'B' does not.
   */
  ofList(id: string, req: Values): string | undefined {
    const references = this.definitions.flatMap(({ fields }) =>
      fields.flatMap(({ options }) => (isReference(options) && options.lov.id === id ? [options.lov.req] : [])),
    );
    const fits = references.some(
      (wanted) =>
        Object.keys(req).sort().join() === Object.keys(wanted).sort().join() &&
        Object.entries(wanted).every(([name, value]) => value.includes(':') || req[name] === value),
    );
    if (!fits) return `no list is asked for with ${JSON.stringify(req)}`;
    return found(Object.entries(req), ([name, value]) =>
      typeof value === 'string' || typeof value === 'number' ? undefined : `${name} is no key`,
    );
  }

  /**
   * Mandatory fields are not checked, because such a service may be called while the form is still
   * being filled in.
   */
  ofService(id: string, values: Values): string | undefined {
    return this.byOneOf(
      this.definitions.filter((form) => calls(form, id)),
      (form) => this.memberFault([form], values),
    );
  }

  /** The forms with a button for this save: a form, or its variants. */
  savedBy(id: string): Definition[] {
    // An action may be the bare id, the id after "service@", or JSON that holds it. The quotes
    // make the whole id match, so a longer id that begins alike is not found.
    return this.definitions.filter(({ fields }) =>
      fields.some(
        ({ type, action = '' }) =>
          type === 'button' && (action.includes(`"${id}"`) || [id, `service@${id}`].includes(action)),
      ),
    );
  }

  /** A record's numbers stay numbers, its children's totals stay at home, and another form in its place adds to it. */
  ofSave(
    forms: readonly Definition[],
    values: Values,
    state: PortalState,
    { extra = [], handsOn: isRecord, stored }: Pick<Save, 'extra' | 'handsOn' | 'stored'>,
  ): string | undefined {
    return this.byOneOf(forms, (form) => {
      const steps = this.childForms(form, 'accordion-variable-len');
      // Extra members are taken out only for the check of names; recordFault still gets all
      // values.
      const own = Object.fromEntries(Object.entries(values).filter(([name]) => !extra.includes(name)));
      return (
        this.memberFault([form, ...steps, ...(isRecord ? forms : [])], own) ??
        found([form, ...steps], (part) => this.recordFault(part, values, state, stored?.(values))) ??
        found(isRecord ? [] : form.fields, ({ id, type }) =>
          type === 'number' && typeof values[id] === 'number' ? `${id} is no text` : undefined,
        ) ??
        this.childFault(form, values, state, !isRecord)
      );
    });
  }

  /** The forms with a button for this search, or that run it when they open. */
  searchedBy(id: string): Definition[] {
    return this.definitions.filter(
      ({ onload, fields }) => onload === id || fields.some(({ action }) => [id, `gtw@${id}`].includes(action ?? '')),
    );
  }

  /** Criteria are the form's own. What was left out is an empty text, and the phone app says that it asks. */
  ofSearch(id: string, { req, tail, state }: PortalCall<Values | undefined>): string | undefined {
    if (!req) return 'no envelope';
    // The flag is taken out because no field bears its name and memberFault would report it.
    const { genericFlagForMobileApp: flag, ...criteria } = req;
    // A path with fewer than three parts gives undefined here and counts as not from the phone.
    const fromPhone = tail.at(-3) === 'mpvx';
    // Handed-over names are refused here explicitly, since memberFault knows them and would let
    // them pass.
    return (
      (flag === (fromPhone ? 'Y' : undefined) ? undefined : `genericFlagForMobileApp is ${flag}`) ??
      found(HANDED_OVER, (name) => (name in criteria ? `${name} is no criterion` : undefined)) ??
      found(Object.entries(criteria), ([name, value]) =>
        value === null || value === false || typeof value === 'number' ? `${name} is no text` : undefined,
      ) ??
      this.byOneOf(
        this.searchedBy(id),
        (form) => this.memberFault([form], criteria) ?? this.recordFault(form, criteria, state.portals),
      )
    );
  }

  /** The choice of a long list comes whole. */
  ofSignIn(form: Definition, values: Values, state: PortalState): string | undefined {
    // Turns { key: 3, val: 'Howrah' } into 3 and leaves plain values alone. Otherwise typedFault
    // would report a whole record.
    const keyed = Object.fromEntries(
      Object.entries(values).map(([id, value]) => [id, (value as Partial<Option> | null)?.key ?? value]),
    );
    return this.memberFault([form], keyed) ?? this.recordFault(form, keyed, state);
  }

  private byOneOf(forms: readonly Definition[], fault: (form: Definition) => string | undefined): string | undefined {
    const faults = forms.map(fault);
    // If every form objects, the first form's fault is told. Without any form the list is empty
    // and the last text applies.
    return faults.includes(undefined) ? undefined : (faults[0] ?? 'no form calls this service');
  }

  /**
   * The parts' fields are pooled, so a name is known if any part has it. Unknown names are
   * reported before badly sent values.
   */
  private memberFault(parts: readonly Definition[], values: Values): string | undefined {
    const fields = parts.flatMap((part) => part.fields);
    const known = new Set([...HANDED_OVER, ...fields.flatMap(members)]);
    if (parts.some((part) => this.forVendors.includes(part))) for (const name of USER_MEMBERS) known.add(name);
    return (
      found(Object.keys(values), (name) => (known.has(name) ? undefined : `no field ${name}`)) ??
      found(fields, (field) => typedFault(field, values[field.id]))
    );
  }

  private recordFault(part: Definition, values: Values, state: PortalState, stored: Values = {}): string | undefined {
    // Whoever shows and hides fields by rules answers for them in the save's own refusal.
    const hideable = part.fields.flatMap((field) =>
      (validationsOf(field)['show-hide'] ?? []).map((rule) => rule.field_id),
    );
    return found(part.fields, (field) => {
      const { id, type, mandatory } = field;
      const value = values[id];
      if (isEmpty(value)) {
        // An empty value ends here either way; formats and choices are checked only for answers.
        return mandatory === 'Y' && ASKED_FOR.includes(type) && !hideable.includes(id) ? `${id} is missing` : undefined;
      }
      // A value that equals the stored one passes unchecked, even if its choice is no longer
      // offered.
      if (value === stored[id]) return undefined;
      if (SAVED_AS[type] && !SAVED_AS[type](value)) return `${id} is ${JSON.stringify(value)}`;
      if (type === 'file' && !state.documents.some(({ reference }) => reference === value)) {
        return `${id} names no document`;
      }
      // Types without choices yield no keys and so can have no stray one.
      const stray = keysIn(field, value).find((key) => !this.choices(field, values).includes(key));
      return stray === undefined ? undefined : `${id} offers no "${stray}"`;
    });
  }

  /**
   * Checks the records under 'child' against the first child form, and their sum against totalAmt
   * where a total is due.
   */
  private childFault(form: Definition, values: Values, state: PortalState, hasTotal: boolean): string | undefined {
    const [child] = this.childForms(form, 'accordion-fixed-len');
    if (!child) return undefined;
    const records = values['child'];
    if (!Array.isArray(records) || !records.length) return 'no child records';
    // A child form was found through these settings, so they have a first entry.
    const { totalFieldId } = settingsOf(form, 'accordion-fixed-len')[0];
    const last = hasTotal && totalFieldId?.at(-1);
    // Adds up the last total field, without its thousands separators and with 0 for what is no
    // number: "1,250.00" and "99.50" give 1349.5.
    const total =
      last && records.reduce((sum, record) => sum + (Number(String(record[last]).replaceAll(',', '')) || 0), 0);
    // The margin of half a hundredth absorbs the rounding of floating-point sums.
    return (
      found(records, (record) => this.memberFault([child], record) ?? this.recordFault(child, record, state)) ??
      (last && Math.abs(Number(values['totalAmt']) - total) > 0.005 ? `totalAmt is ${values['totalAmt']}` : undefined)
    );
  }

  private childForms(form: Definition, type: string): Definition[] {
    // An id without a definition is skipped.
    return settingsOf(form, type).flatMap(({ childFormId }) => this.definition(childFormId) ?? []);
  }

  private choices({ options = [] }: Field, values: Values): string[] {
    // Keys are compared as text, so the number 3 matches "3". A field without options offers
    // nothing.
    return (isReference(options) ? this.loaded(options, values) : options).map(({ key }) => String(key));
  }

  private loaded({ lov }: ListReference, values: Values): readonly Option[] {
    const list = this.forms.map(({ lists }) => lists?.[lov.id]).find(Boolean);
    // Fills the request from the values being checked: ':deptId' becomes the value of deptId, or
    // an empty text if there is none.
    const filled = Object.entries(lov.req).map(([name, value]) => [
      name,
      value.includes(':') ? String(values[value.split(':')[1]] ?? '') : value,
    ]);
    return list?.(Object.fromEntries(filled)) ?? [];
  }
}

/**
 * Covers services called on opening or by a change; buttons are left to savedBy and searchedBy.
 */
function calls({ onload, fields }: Definition, service: string): boolean {
  return onload === service || fields.some(({ onChange }) => onChange === service);
}

function settingsOf({ fields }: Definition, type: string) {
  // Only the first field of the type counts.
  return fields.find((field) => field.type === type)?.defaults?.expansionPanelSettings ?? [];
}

/**
 * The names a field may add to the values. A date paidFrom with seq '30' also brings
 * 'paidFrom-30'.
 */
function members({ id, type, seq }: Field): string[] {
  switch (type) {
    case 'date':
      // The picker's own date stands beside the text.
      return [id, `${id}-${seq}`];
    case 'otp':
    case 'temp_pswd':
      return [id, 'mob'];
    case 'accordion-fixed-len':
      return [id, 'child', 'totalAmt'];
    default:
      return [id];
  }
}

function typedFault({ id, type, defaults }: Field, value: unknown): string | undefined {
  if (isEmpty(value)) return undefined;
  // The high-security password is held to sha512 whatever its field's defaults say.
  const hash = id === HIGH_SECURITY ? 'sha512' : defaults?.['hash-type'];
  if (PROOFS.includes(type)) return `${id} tells a typed answer`;
  if (hash && !HASHED[hash](String(value))) return `${id} is not sent as ${hash}`;
  // Whole choices are allowed only in a multi_select, where keysIn takes out their keys.
  return typeof value === 'object' && type !== 'multi_select' ? `${id} is a whole record` : undefined;
}

/** Several keys are joined by backquotes, or come as a list. */
function keysIn({ type, defaults }: Field, value: unknown): string[] {
  if (type === 'select') return [String(value)];
  if (type !== 'multi_select') return [];
  // "A`B" gives A and B.
  if (defaults?.['multiSelect-Output-Type']) return String(value).split('`');
  // Wrapping and flattening treats one choice and a list alike: [{ key: 2 }, 3] gives "2" and "3".
  return [value].flat().map((choice) => String((choice as Partial<Option>).key ?? choice));
}
