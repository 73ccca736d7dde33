import { Raw, record, rows, text } from '../../core/request/answer';

/** How the panels of an accordion look, and what they hold. */
export interface ChildFormSettings {
  /** The form of the child record. */
  readonly formId: string;
  readonly titleText: string;
  /** Values stand in the title: those of the fields that the first panel names. */
  readonly titlesValues: boolean;
  readonly titleFields: readonly LabelledId[];
  readonly tooltip: string;
  readonly description: string;
  readonly descriptionAlignment: string;
  readonly closedColor: string;
  readonly openColor: string;
  readonly addTooltip: string;
  readonly removeTooltip: string;
  /** No further record may follow one that holds this value. */
  readonly lastWhen: { readonly id: string; readonly value: unknown } | undefined;
  readonly showsTotals: boolean;
  /** Fields that are added up over all records. */
  readonly totals: readonly LabelledId[];
  /** Fields that no two records may agree in. */
  readonly unique: readonly string[];
  /** Fields that all records have from the first one. */
  readonly common: readonly string[];
  /** An emptied field empties those that depend on it, where there are several. */
  readonly emptiesDependents: boolean;
  /** Rows of a search can be ticked. */
  readonly ticksRows: boolean;
}

export interface LabelledId {
  readonly id: string;
  readonly label: string;
}

export function readChildFormSettings(raw: Raw): ChildFormSettings {
  const title = record(raw['title']);
  const disabledButton = record(raw['disabledButton']);
  const labels = list(raw['totalFieldLabel']);
  return {
    formId: text(raw['childFormId']),
    titleText: title['type'] === 'title' ? text(title['titleMsg']) : '',
    titlesValues: title['type'] === 'formField',
    titleFields: title['type'] === 'formField' ? rows(title['fieldId']).flatMap(labelledIds) : [],
    tooltip: text(raw['tooltip']),
    description: text(raw['description']),
    descriptionAlignment: text(raw['descriptionAllignment']) || 'left',
    closedColor: text(raw['collapseTabColor']) || '#37a7fc',
    openColor: text(raw['expandTabColor']),
    addTooltip: text(raw['addButtonTooltip']),
    removeTooltip: text(raw['removeButtonTooltip']),
    lastWhen: disabledButton['key'] ? { id: text(disabledButton['key']), value: disabledButton['val'] } : undefined,
    showsTotals: text(raw['totalFieldVisible']) === 'true',
    totals: list(raw['totalFieldId']).map((id, at) => ({ id, label: labels[at] ?? '' })),
    // Without this word the servers only name them.
    unique: raw['strictChecking'] ? list(raw['uniqueFields']) : [],
    common: list(raw['immutableFields']),
    emptiesDependents: raw['dependencyReset'] === 'Y',
    ticksRows: Boolean(raw['isCheckBoxButtonEnabled']),
  };
}

const list = (raw: unknown) => (Array.isArray(raw) ? raw.map((item) => text(item)) : []);

/** Each record leads from a label to a field. */
const labelledIds = (pairs: Raw): LabelledId[] => Object.entries(pairs).map(([label, id]) => ({ id: text(id), label }));
