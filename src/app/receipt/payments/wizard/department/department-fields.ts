import { Raw, isYes, rows, text } from '../../../../core/request/answer';
import { dateText } from '../../../../form-engine/form/form-dates';
import { FieldDefinition, ListOption } from '../../../../form-engine/form/form-metadata';
import { FormServices } from '../../../../form-engine/form/form-services';
import { EntryForm } from '../entry-form';
import { periodEnd } from './period';

const FROM = 'cPeriodFrom';
const TO = 'cPeriodTo';
const FREQUENCY = 'cFreqOfPayment';

/** A list that follows other fields. */
interface DependentList {
  readonly id: string;
  readonly queryId: string;
  readonly inputs: string;
  /** With which values it was asked for last. */
  asked?: string;
}

/** What a department asks its payers, in one list or in several. */
export class DepartmentFields {
  readonly form: EntryForm;
  readonly dependents: readonly DependentList[];
  private start = '';

  constructor(lists: readonly unknown[], services: FormServices) {
    const raw = lists.flatMap((list) => rows(list, 'fieldName'));
    this.form = new EntryForm(raw.map(definitionFrom), services);
    this.dependents = raw
      .filter(({ queryId }) => text(queryId))
      .map((field) => ({
        id: text(field['fieldName']),
        queryId: text(field['queryId']),
        inputs: text(field['inputDataFilterCsv']),
      }));
    this.settlePeriod();
  }

  /** The end of a period follows its beginning: by the frequency, or the payer picks one that isn't before it. */
  settlePeriod(): void {
    const from = this.form.scope.value(FROM);
    if (!(from instanceof Date)) return;
    const isNew = this.start !== (this.start = dateText(from));
    const end = periodEnd(from, this.form.choice(FREQUENCY) || this.form.text(FREQUENCY));
    this.form.set([{ id: TO, earliest: from, ...(end ? { value: end } : isNew ? { value: '' } : {}) }]);
  }
}

function definitionFrom(raw: Raw): FieldDefinition {
  const type = text(raw['fieldType']);
  // Fields of the first lists don't say: they can be filled in.
  const isFixed = 'isReadOnly' in raw && raw['isReadOnly'] !== 'N';
  const isToday = type === 'date' && isFixed && !text(raw['fieldValue']);
  return {
    id: text(raw['fieldName']),
    type,
    label: text(raw['fieldLabel']),
    mandatory: isYes(raw['isMandatory']) ? 'Y' : 'N',
    disabled: isFixed ? 'Y' : 'N',
    readonly: isFixed ? 'Y' : 'N',
    maxLen: text(raw['maxLength']) || undefined,
    val: isToday ? dateText(new Date()) : text(raw['fieldValue']),
    options: optionsFrom(raw['dataSet']),
    defaults: { hint: hintFor(type, isToday) },
    validations: { sanitized: 'Y' },
  };
}

function hintFor(type: string, isToday: boolean): string {
  if (type !== 'date') return '';
  return isToday ? 'System date is pre-populated.' : 'Date format : DD/MM/YYYY';
}

export function optionsFrom(dataSet: unknown): ListOption[] {
  return rows(dataSet, 'key').map(({ key, value }) => ({ key: text(key), val: text(value) }));
}
