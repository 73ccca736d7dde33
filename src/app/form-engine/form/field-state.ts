import { Signal, WritableSignal, computed, signal } from '@angular/core';
import { Field, isList } from './field';
import { ListOption } from './form-metadata';
import { FormProfile } from './form-profile';

/** What has become of one field. The rows of a table share theirs, but for what follows from the row's own values. */
export class FieldState {
  readonly shown = signal(true);
  readonly disabled: WritableSignal<boolean>;
  readonly readonly: WritableSignal<Field['readonly']>;
  readonly options: WritableSignal<readonly ListOption[]>;
  /** Of the chosen option. Markup of the server. */
  readonly description = signal('');
  /** Why a list that follows other fields has no options. */
  readonly noOptions = signal('');
  /** The list could not be had. It can be asked for again. */
  readonly isLost = signal(false);
  readonly earliest = signal<Date | null>(null);
  readonly latest = signal<Date | null>(null);

  /** The option to choose when the list comes. */
  presetKey: string;

  /** The list is long: it is searched by typing, and its value is the whole option. */
  readonly searched: Signal<boolean>;
  /** Closed to changes, and so not checked. Typed fields can be read-only besides, and are checked all the same. */
  readonly closed: Signal<boolean>;

  constructor(
    readonly field: Field,
    readonly profile: FormProfile,
  ) {
    this.disabled = signal(field.disabled);
    this.readonly = signal(field.readonly);
    this.options = signal(isList(field) ? field.options : []);
    this.presetKey = field.key;

    const maySearch = field.type === 'select' && (profile.searchesLoadedLists || !field.list);
    this.searched = computed(() => maySearch && this.options().length > profile.searchedAbove);
    this.closed = computed(() => {
      const [disabled, readonly] = [this.disabled(), this.readonly() === 'Y'];
      switch (field.type) {
        case 'select':
          return disabled || (readonly && (!this.searched() || profile.readonlyHoldsSearched));
        case 'date':
          return readonly || (disabled && profile.disabledHoldsDate);
        default:
          return disabled;
      }
    });
  }

  /** For one row: the limits of a date, and what a list offers, follow the row's other values. */
  inRow(): FieldState {
    const { field } = this;
    if (field.type === 'date') return this.with({ earliest: signal(null), latest: signal(null) });
    if (!isList(field) || !field.list) return this;
    return this.with({ options: signal(field.options), noOptions: signal(''), isLost: signal(false) });
  }

  private with(own: Partial<FieldState>): FieldState {
    return Object.assign(Object.create(this) as FieldState, own);
  }
}
