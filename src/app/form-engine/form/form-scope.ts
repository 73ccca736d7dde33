import { Signal, computed, signal } from '@angular/core';
import { ENTERABLE, ENTERED, Field, FieldType, Form, HashType } from './field';
import { FieldState } from './field-state';
import { ListOption } from './form-metadata';
import { FormProfile } from './form-profile';
import { FormRecord } from './form-record';
import { HandedOver } from './handed-over';
import { FieldValue, heldValue } from './held-value';
import { Problem, problemsOf } from './problems';

/** The field into which a high-security code is typed. The servers know it by this id. */
export const HIGH_SECURITY = 'highSecurityPass';
/** The name under which the servers know the number to which codes go. */
export const MOBILE = 'mob';
const HIGH_SECURITY_LEVEL = '10';

/** What a rule wants of a field. Members that are left out stay as they are. */
export interface Patch {
  id: string;
  shown?: boolean;
  disabled?: boolean;
  readonly?: 'Y' | 'N';
  options?: readonly ListOption[];
  /** In any form that the field's kind can read. */
  value?: unknown;
  presetKey?: string;
  description?: string;
  noOptions?: string;
  isLost?: boolean;
  earliest?: Date | null;
  latest?: Date | null;
}

/** Codes bring a field for the number along. */
const CLOSED_WITH_RECORD: ReadonlySet<FieldType> = new Set<FieldType>([...ENTERED, 'otp', 'temp_pswd']);

/**
 * A record is open to changes, closed behind its switch, opened by it but for the fields that stay as stored, or done:
 * saved, and closed for good.
 */
export type Editing = 'open' | 'closed' | 'partly' | 'done';

/** A form at work: its fields, what has become of them, and one record of values. */
export class FormScope {
  readonly fields: readonly FieldState[];
  readonly record: FormRecord;

  /** The server wants a high-security code with the next request; all else that must be filled is settled. */
  readonly asksHighSecurity = signal(false);
  /** Submitting is off until a service answers again, or for good. */
  readonly isSubmitOff = signal(false);
  /** Of all fields at once. */
  readonly masksPasswords = signal(true);
  /** What the screen has against a value, whatever the field itself allows. */
  readonly objection = signal<{ readonly id: string; readonly text: string } | undefined>(undefined);
  /** Check boxes that are ticked: they only remind the reader, and are no values. */
  readonly ticks = new Set<string>();
  /** The user has tried to send the form. */
  readonly isSubmitTried = signal(false);
  readonly editing = signal<Editing>('open');
  /** Fields about which the servers are being asked. They can be filled in meanwhile. */
  readonly awaited = computed<ReadonlySet<string>>(() => new Set(this.waits().map(({ id }) => id)));
  private readonly waits = signal<readonly { readonly id: string; readonly by: object }[]>([]);

  /** Only who opens the form can say. */
  handed: HandedOver = { byScreen: {} };
  /** The values with which it opened. */
  opened: Readonly<Record<string, unknown>> = {};

  /** What leaves the device as a digest or cipher only. */
  readonly secrets = new Map<string, HashType>();

  /** What is drawn, in order. */
  readonly shownFields: Signal<readonly FieldState[]>;
  readonly valid: Signal<boolean>;

  private readonly byId: ReadonlyMap<string, FieldState>;
  private readonly problems: ReadonlyMap<string, Signal<readonly Problem[]>>;

  constructor(
    readonly form: Form,
    readonly profile: FormProfile,
    /** Of a table whose rows share them. */
    shared?: readonly FieldState[],
  ) {
    this.fields = shared ?? inOrder(form.fields, profile).map((field) => new FieldState(field, profile));
    this.record = new FormRecord(form.fields);
    for (const { id, hashType } of form.fields) {
      const type = hashType ?? (id === HIGH_SECURITY ? 'sha512' : undefined);
      if (type) this.secrets.set(id, type);
    }
    // Ids are unique; should one come twice, the first field is meant.
    this.byId = new Map([...this.fields].reverse().map((state) => [state.field.id, state]));
    this.problems = new Map(this.fields.map((state) => [state.field.id, computed(() => this.check(state))]));
    this.shownFields = computed(() => this.fields.filter((state) => this.isDrawn(state)));
    this.valid = computed(() => [...this.problems.values()].every((problems) => !problems().length));
  }

  state(id: string): FieldState | undefined {
    return this.byId.get(id);
  }

  value(id: string): FieldValue {
    return this.record.value(id)();
  }

  /** What hinders the field from being sent. None while it is hidden or closed to changes. */
  problemsOf(id: string): readonly Problem[] {
    return this.problems.get(id)?.() ?? [];
  }

  isDrawn({ shown, field: { id, type } }: FieldState): boolean {
    if (!shown()) return this.profile.inert.includes(type);
    if (type !== 'password' || this.profile.drawsPasswordsAtLevel10) return true;
    if (this.form.securityLevel !== HIGH_SECURITY_LEVEL) return true;
    return id === HIGH_SECURITY && this.asksHighSecurity();
  }

  /** A record that can only be looked at. */
  isLocked(): boolean {
    return this.editing() === 'closed' || this.editing() === 'done';
  }

  /** Closed to changes, and so not checked. */
  isClosed({ closed, readonly, field }: FieldState): boolean {
    if (closed()) return true;
    if (this.editing() === 'open' || !CLOSED_WITH_RECORD.has(field.type)) return false;
    return this.isLocked() || readonly() === 'E';
  }

  /** Some fields are checked though nobody can type there. */
  isChangeable(state: FieldState): boolean {
    return !this.isClosed(state) && state.readonly() !== 'Y';
  }

  /** The user could enter something there, if it were drawn. */
  isEnterable(state: FieldState): boolean {
    return ENTERABLE.has(state.field.type) && this.isChangeable(state);
  }

  /** A choice that says which form this is. Only another form changes it. */
  isFormsOwn({ type }: Field): boolean {
    return type === 'radio' && this.profile.radioFollowsForm;
  }

  apply(patches: readonly Patch[]): void {
    for (const patch of patches) this.change(patch);
  }

  /** The server has sent a code, and wants it with the next request. What else must be filled is settled. */
  askHighSecurity(): void {
    this.asksHighSecurity.set(true);
    // The code could not have been missing before.
    this.isSubmitTried.set(false);
    const settled = this.fields.filter(({ field }) => field.mandatory && field.id !== HIGH_SECURITY);
    this.apply([{ id: HIGH_SECURITY, shown: true }, ...settled.map(({ field }) => ({ id: field.id, disabled: true }))]);
  }

  /** Several may wait for the same field, each for itself. */
  awaits(id: string, isAwaited: boolean, by: object = this): void {
    this.waits.update((waits) => {
      const others = waits.filter((wait) => wait.id !== id || wait.by !== by);
      return isAwaited ? [...others, { id, by }] : others;
    });
  }

  private change(patch: Patch): void {
    const state = this.byId.get(patch.id);
    if (!state) {
      if ('value' in patch) this.record.set(patch.id, patch.value as FieldValue);
      return;
    }
    if (patch.shown !== undefined) state.shown.set(patch.shown);
    if (patch.disabled !== undefined) state.disabled.set(patch.disabled);
    if (patch.readonly !== undefined) state.readonly.set(patch.readonly);
    if (patch.options !== undefined) state.options.set(patch.options);
    if (patch.description !== undefined) state.description.set(patch.description);
    if (patch.noOptions !== undefined) state.noOptions.set(patch.noOptions);
    if (patch.isLost !== undefined) state.isLost.set(patch.isLost);
    if (patch.earliest !== undefined) state.earliest.set(patch.earliest);
    if (patch.latest !== undefined) state.latest.set(patch.latest);
    if (patch.presetKey !== undefined) state.presetKey = patch.presetKey;
    // Last: what a value means depends on the options.
    if ('value' in patch) this.record.take(patch.id, heldValue(state, patch.value), patch.value);
  }

  private check(state: FieldState): readonly Problem[] {
    const { id, type, repeats } = state.field;
    const { checksHidden } = this.profile;
    const counts = type === 'hidden' && checksHidden !== 'shown' ? checksHidden === 'always' : this.isDrawn(state);
    if (!counts || this.isClosed(state)) return [];
    const problems = problemsOf(state, this.value(id), repeats && this.value(repeats), this.profile);
    const objection = this.objection();
    return objection?.id === id ? [...problems, { kind: 'objection', text: objection.text }] : problems;
  }
}

function inOrder(fields: readonly Field[], { order }: FormProfile): readonly Field[] {
  return order === 'list' ? fields : [...fields].sort((a, b) => a.seq - b.seq);
}
