// One form for both engines, as a server would describe it: ten times the same ten fields.

const KINDS = ['radio', 'toggle', 'checkbox'] as const;

/**
 * Defaults and conditions refer to the `key`; a default of "1" means "Option 1".
 */
interface Choice {
  key: string;
  val: string;
}

export interface BenchField {
  id: string;
  type: string;
  label: string;
  mandatory: 'Y' | 'N';
  options?: Choice[];
  defaults?: {
    value?: string;
    minlength?: number;
    maxlength?: number;
    min?: number;
    max?: number;
    'group-data-radio'?: (Choice & { label: string })[];
  };
  validations?: {
    'validation-regex'?: string;
    'show-hide'?: { field_id: string; condition: '!='; value: string }[];
  };
}

/**
 * Keys are texts counted from 1, so five options end with "5".
 */
const optionsOf = (count: number) =>
  Array.from({ length: count }, (_, at) => ({ key: String(at + 1), val: `Option ${at + 1}` }));

/**
 * Makes the ten fields of block `at`, counted from 0: block 0 has f1 to f10 and block 9 has f91 to
 * f100, so no id comes twice. In `field`, `more` is spread last and can override `mandatory`.
 */
function block(at: number): BenchField[] {
  const id = (place: number) => `f${at * 10 + place}`;
  const field = (place: number, type: string, more: Partial<BenchField> = {}): BenchField => ({
    id: id(place),
    type,
    label: `Field ${at * 10 + place}`,
    mandatory: 'N',
    ...more,
  });
  // The condition at place 7 names the field at place 8 of its own block. Its "5" is an option of
  // field 7, while field 8 has three. The kind at place 10 goes round with the block: blocks 0, 3,
  // 6 and 9 have a radio, the others a toggle or a checkbox.
  return [
    field(1, 'text', { mandatory: 'Y', validations: { 'validation-regex': '[A-Za-z ]+' } }),
    field(2, 'text', { defaults: { minlength: 3, maxlength: 40 } }),
    field(3, 'email'),
    field(4, 'number', { defaults: { min: 0, max: 100 } }),
    field(5, 'tel', { mandatory: 'Y', defaults: { minlength: 10, maxlength: 10 } }),
    field(6, 'textarea', { defaults: { minlength: 20 } }),
    field(7, 'select', {
      options: optionsOf(5),
      defaults: { value: '1' },
      validations: { 'show-hide': [{ field_id: id(8), condition: '!=', value: '5' }] },
    }),
    field(8, 'select', { mandatory: 'Y', options: optionsOf(3) }),
    field(9, 'date', { mandatory: 'Y' }),
    field(10, KINDS[at % KINDS.length]!, {
      defaults: {
        'group-data-radio': optionsOf(2).map((option) => ({ ...option, label: option.val })),
      },
    }),
  ];
}

export const FIELDS = Array.from({ length: 10 }, (_, at) => block(at)).flat();
