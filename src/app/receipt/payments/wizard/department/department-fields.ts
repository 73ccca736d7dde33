import { computed, signal } from '@angular/core';
import { Raw, isYes, rows, text } from '../../../../core/request/answer';
import { dateText } from '../../../../form-engine/form/form-dates';
import { FieldDefinition, ListOption } from '../../../../form-engine/form/form-metadata';
import { FormServices } from '../../../../form-engine/form/form-services';
import { EntryForm } from '../entry-form';
import { periodEnd } from './period';

const FROM = 'cPeriodFrom';
const TO = 'cPeriodTo';
const FREQUENCY = 'cFreqOfPayment';
const SPACER: FieldDefinition = { id: '', type: 'empty', label: '' };

/** A list that follows other fields. */
export class DependentList {
  readonly id: string;
  readonly label: string;
  readonly queryId: string;
  readonly inputs: string;
  /** With which values it was asked for last. */
  asked?: string;
  readonly state = signal<'there' | 'on its way' | 'lost'>('there');

  constructor(field: Raw) {
    this.id = text(field['fieldName']);
    this.label = text(field['fieldLabel']);
    this.queryId = text(field['queryId']);
    this.inputs = text(field['inputDataFilterCsv']);
  }
}

/** What a department asks its payers, in one list or in several. */
export class DepartmentFields {
  readonly form: EntryForm;
  readonly dependents: readonly DependentList[];
  readonly lost = computed(() => this.dependents.filter(({ state }) => state() === 'lost'));
  /** As far as can be told before the lists that are on their way are there. */
  readonly isFilled = computed(() => this.form.isComplete());
  /** Filled in, and from lists that belong to what stands beside them. */
  readonly isComplete = computed(
    () => this.isFilled() && !this.dependents.some(({ state }) => state() === 'on its way'),
  );
  private readonly given: Readonly<Record<string, string>>;
  private start = '';

  constructor(
    lists: readonly unknown[],
    services: FormServices,
    isFixed: (raw: Raw) => boolean = () => false,
    /** Asked for before, in the same place. */
    previous?: DepartmentFields,
  ) {
    const raw = lists.flatMap((list) => rows(list, 'fieldName'));
    this.form = new EntryForm(datesInOneRow(raw.map((field) => definitionFrom(field, isFixed(field)))), services);
    this.dependents = raw.filter(({ queryId }) => text(queryId)).map((field) => new DependentList(field));
    this.given = this.form.filled();
    if (previous) this.keepEntries(previous);
    // An end that came with the beginning stays.
    this.start = this.form.text(FROM);
    this.settlePeriod();
  }

  /** The end of a period follows its beginning: by the frequency, or the payer picks one that isn't before it. */
  settlePeriod(): void {
    const from = this.form.scope.value(FROM);
    if (!(from instanceof Date)) return;
    const isNew = this.start !== (this.start = dateText(from));
    const end = periodEnd(from, this.form.text(FREQUENCY));
    this.form.set([{ id: TO, earliest: from, ...(end ? { value: end } : isNew ? { value: '' } : {}) }]);
  }

  /** What the payer has entered himself stays, but no choice that is not offered any more. */
  private keepEntries({ form, given }: DepartmentFields): void {
    const open = this.form.scope.fields.filter(({ disabled }) => !disabled()).map(({ field }) => field.id);
    const entered = open.filter((id) => form.text(id) && form.text(id) !== given[id]);
    const kept = entered.filter((id) => this.mayHold(id, form.text(id)));
    this.form.set(kept.map((id) => ({ id, value: form.scope.value(id) })));
  }

  /** A list that is yet to be asked for decides when it comes. */
  private mayHold(id: string, key: string): boolean {
    const { field, options } = this.form.scope.state(id)!;
    if (field.type !== 'select') return true;
    if (!options().length) return this.dependents.some((list) => list.id === id);
    return options().some((option) => option.key === key);
  }
}

/** Challans say what the payer fills in; all else of them is the department's. */
export const isFixedInChallan = ({ isReadOnly }: Raw): boolean => isReadOnly !== 'N';

/** Wide screens show two fields in a row. */
function datesInOneRow(fields: readonly FieldDefinition[]): readonly FieldDefinition[] {
  const first = fields.findIndex(({ type }) => type === 'date');
  return first % 2 === 1 ? [...fields.slice(0, first), SPACER, ...fields.slice(first)] : fields;
}

function definitionFrom(raw: Raw, isFixed: boolean): FieldDefinition {
  const kind = text(raw['fieldType']);
  // What is only to be read can be shown whatever it is.
  const type = isFixed && kind !== 'select' && kind !== 'date' ? 'text' : kind;
  const isToday = type === 'date' && isFixed && isYes(raw['isReadOnly']) && !text(raw['fieldValue']);
  return {
    id: text(raw['fieldName']),
    type,
    label: text(raw['fieldLabel']),
    mandatory: isYes(raw['isMandatory']) ? 'Y' : 'N',
    disabled: isFixed ? 'Y' : 'N',
    readonly: isFixed ? 'Y' : 'N',
    maxLen: text(raw['maxLength']) || undefined,
    val: isToday ? dateText(new Date()) : text(raw['fieldValue']),
    options: optionsOfDataSet(raw['dataSet']),
    defaults: { hint: hintFor(type, isToday) },
    validations: { sanitized: 'Y' },
  };
}

function hintFor(type: string, isToday: boolean): string {
  if (type !== 'date') return '';
  return isToday ? 'System date is pre-populated.' : 'Date format : DD/MM/YYYY';
}

/** Some departments number theirs from 0. One without a key, such as "Select", takes a choice back. */
export function optionsOfDataSet(dataSet: unknown): ListOption[] {
  const options = rows(dataSet).map(({ key, value }) => ({ key: text(key), val: text(value) }));
  return options.filter(({ key, val }) => key || val);
}
