/*
 * Serves one sandbox form that shows many field types and rules side by side, together with the
 * answers its lists ask for. The definition is plain data; the constants above it supply the
 * longer option lists and the settings that the two file fields share. Choosing a district leads
 * to a request for its subdivisions, and both choices go into the request for police stations; the
 * list functions at the end answer from the constants. Field ids, list ids and the id of the save
 * tie the parts together as plain strings, so a renamed one has to be changed wherever it is
 * named.
 */
import { base64, Definition, Option } from './definition';
import { DISTRICTS } from './districts';
import type { ServedForm } from './served-form';

/** By district; the others have none. */
const SUBDIVISIONS: Readonly<Record<string, readonly Option[]>> = {
  3: [{ key: '31', val: 'Howrah Sadar' }],
  5: [
    { key: '51', val: 'Kalyani' },
    { key: '52', val: 'Krishnanagar Sadar' },
    { key: '53', val: 'Ranaghat' },
  ],
  6: [
    { key: '61', val: 'Jhalda' },
    { key: '62', val: 'Raghunathpur' },
  ],
};

/**
 * The first digit of a key is the district and the first two are the subdivision: '521' lies in
 * subdivision '52' of district '5'. The list function takes the district from the first character
 * of the key but the subdivision from the field of that name, so the two have to agree in a new
 * row. It also means that stations can be found only for a district whose own key is a single
 * character. Districts 3 and 6 have subdivisions above but no station here, so their station lists
 * come out empty.
 */
const STATIONS: readonly (Option & { subdivision: string })[] = [
  { key: '511', val: 'Kalyani', subdivision: '51' },
  { key: '512', val: 'Haringhata', subdivision: '51' },
  { key: '521', val: 'Kotwali', subdivision: '52' },
  { key: '531', val: 'Santipur', subdivision: '53' },
];

/** As many as a block has, several of which may be chosen. */
const MOUZAS: readonly Option[] = Array.from({ length: 300 }, (_, at) => ({ key: at + 1, val: `Mouza ${at + 1}` }));

/**
 * Spread into the file settings of identityDoc and addressDocs, so a change here reaches both.
 * What a field sets itself stands after the spread and therefore wins: addressDocs ends up with
 * the tooltip 'Upload all' but keeps the accepted types and the size of 2. Placed before the
 * spread, its tooltip would be overwritten by the one given here. `multi` and `multipartFromData`
 * are left to the fields, which differ in them.
 */
const fileSettings = { accept: 'application/pdf,image/*', uploadButtonTooltip: 'Upload', maxSize: 2 };

/**
 * Every kind of field and of rule once, for whoever draws them. "src_screen" is missing, since it changes how a form is
 * saved; the accordions, which only parent forms draw, stay empty here.
 */
const ALL_KINDS: Definition = {
  id: 'pvx.all.kinds',
  header: 'All Kinds of Fields',
  type: 'eform',
  fields: [
    { id: 'btnSubmit', type: 'button', label: 'Submit', seq: 990, action: 'pvx.all.kinds.save' },
    { id: 'btnReset', type: 'reset', label: 'Reset', seq: 991 },
    { id: 'btnBack', type: 'button', label: 'Back', seq: 992, onClick: 'back' },
    { id: 'btnRefresh', type: 'refreshBtn', label: 'Refresh', seq: 993 },

    { id: 'heading1', type: 'h1', label: 'First heading', seq: '1' },
    { id: 'heading2', type: 'h2', label: 'Second heading', seq: '2' },
    { id: 'heading3', type: 'h3', label: 'Third heading', seq: '3' },
    { id: 'heading4', type: 'h4', label: 'Fourth heading', seq: '4' },
    { id: 'heading5', type: 'h5', label: 'Fifth heading', seq: '5' },
    { id: 'heading6', type: 'h6', label: 'Sixth heading', seq: '6' },
    {
      id: 'rules',
      type: 'p',
      label: 'Rules',
      seq: 7,
      defaults: { innerHTML: base64('<p>Fill in all fields marked with <b>*</b>.</p><ul><li>No copies</li></ul>') },
    },
    {
      id: 'notice',
      type: 'p',
      label: 'Notice',
      seq: 8,
      // The markup's script must never run.
      defaults: {
        innerHTML: base64('<i>সব ঘর পূরণ করুন।</i><img src="data:," alt="" onerror="document.title = \'unsafe\'">'),
      },
    },
    { id: 'plain', type: 'p', label: 'A paragraph without markup: 2 < 3 & 4 > 3', seq: 9 },
    { id: 'line', type: 'hr', label: '', seq: '10' },

    // Lists
    {
      id: 'payMode',
      type: 'select',
      label: 'Mode of payment',
      seq: '20',
      mandatory: 'Y',
      options: [
        { key: '1', val: 'Cash' },
        { key: '2', val: 'Cheque' },
        { key: '3', val: 'Online' },
      ],
      defaults: { value: '2', hint: 'Three choices', showCount: 'Y' },
    },
    {
      id: 'districtId',
      type: 'select',
      label: 'District',
      seq: '21',
      mandatory: 'Y',
      options: DISTRICTS,
      dependOn: 'subdivisionId,stationId',
      defaults: { value: '5', hint: 'Seven choices', showCount: 'Y', showCountLabel: 'Districts' },
    },
    {
      id: 'subdivisionId',
      type: 'select',
      label: 'Subdivision',
      seq: '22',
      mandatory: 'N',
      options: { lov: { id: 'pvx.subdivisions.lov', req: { district: ':districtId' } } },
      dependOn: 'stationId',
      // Of one district alone.
      defaults: { value: '52', hint: 'Follows the district', noOptionErr: 'This district has no subdivisions' },
    },
    {
      id: 'stationId',
      type: 'select',
      label: 'Police station',
      seq: '23',
      mandatory: 'N',
      options: {
        lov: {
          id: 'pvx.stations.lov',
          req: { district: 'id:districtId', subdivision: 'id:subdivisionId' },
          optionals: ['subdivisionId'],
        },
      },
      defaults: { hint: 'Follows district and subdivision' },
    },
    {
      id: 'treasuryId',
      type: 'select',
      label: 'Treasury',
      seq: '24',
      mandatory: 'Y',
      options: [{ key: 'T1', val: 'Central Treasury', hours: 'Monday to Friday, 10 to 4' }],
      defaults: { hint: 'A single choice is taken' },
    },
    {
      id: 'services',
      type: 'multi_select',
      label: 'Services',
      seq: '25',
      mandatory: 'N',
      options: [
        { key: 'A', val: 'Audit' },
        { key: 'B', val: 'Budget' },
        { key: 'C', val: 'Claims' },
      ],
      defaults: {
        value: 'A`C',
        hint: 'Saved as one text',
        'multiSelect-Output-Type': 'comma-seperated',
        multiSelectDropdownSettings: { singleSelection: false, itemsShowLimit: 3, allowSearchFilter: true },
      },
    },
    {
      id: 'languages',
      type: 'multi_select',
      label: 'Languages',
      seq: '26',
      mandatory: 'N',
      options: [
        { key: 'bn', val: 'বাংলা' },
        { key: 'en', val: 'English' },
        { key: 'hi', val: 'हिन्दी' },
        { key: 'ne', val: 'नेपाली' },
      ],
      defaults: { hint: 'Saved as a list' },
    },
    {
      id: 'mouzas',
      type: 'multi_select',
      label: 'Mouzas',
      seq: '27',
      mandatory: 'N',
      options: MOUZAS,
      defaults: {
        hint: 'Several of 300',
        'multiSelect-Output-Type': 'comma-seperated',
        multiSelectDropdownSettings: { singleSelection: false, limitSelection: 5, allowSearchFilter: true },
      },
    },

    // Typed fields
    {
      id: 'fullName',
      type: 'text',
      label: 'Full name',
      seq: '30',
      mandatory: 'Y',
      maxLen: '60',
      defaults: {
        minlength: '3',
        maxlength: '40',
        hint: '3 to 40 characters, in capitals',
        'hint-color': '#00695c',
        'text-case': 'UPPERCASE',
        maskValue: { positionsToMask: '1,2', maskingChar: 'x' },
      },
      validations: { sanitized: 'Y' },
    },
    {
      id: 'fileNo',
      type: 'text',
      label: 'File number',
      seq: '31',
      mandatory: 'N',
      defaults: { hint: 'Its pattern cannot be read: anything goes' },
      validations: { 'validation-regex': '[A-Z', 'validation-regex-hint': 'Never shown' },
    },
    {
      id: 'email',
      type: 'email',
      label: 'E-mail',
      seq: '32',
      mandatory: 'Y',
      defaults: { value: 'rama@example.org', hint: 'We write to it' },
    },
    {
      id: 'income',
      type: 'number',
      label: 'Yearly income',
      seq: '33',
      mandatory: 'N',
      defaults: { min: '0', max: '9000000', hint: 'Above 250000 asks for the PAN, below for the ration card' },
      validations: {
        'show-hide': [
          { field_id: 'panNo', condition: '>', value: 250000 },
          { field_id: 'rationCard', condition: '<=', value: 250000 },
          // Left behind by a field that is gone.
          { field_id: 'taxCircle', condition: '>', value: 250000 },
        ],
      },
    },
    {
      id: 'panNo',
      type: 'text',
      label: 'PAN',
      seq: '34',
      mandatory: 'Y',
      defaults: { minlength: '10', maxlength: '10', hint: 'Such as ABCDE1234F', 'text-case': 'UPPERCASE' },
      validations: '{"validation-regex":"^[A-Z]{5}[0-9]{4}[A-Z]$"}',
    },
    {
      id: 'rationCard',
      type: 'text',
      label: 'Ration card',
      seq: '35',
      mandatory: 'N',
      defaults: { hint: 'If you have one' },
    },
    {
      id: 'pinCode',
      type: 'tel',
      label: 'PIN code',
      seq: '36',
      mandatory: 'N',
      defaults: {
        value: '700001',
        minlength: '6',
        maxlength: '6',
        min: '700000',
        max: '749999',
        hint: 'Six digits, from 700000 on',
      },
      validations: '{"validation-regex":"^7[0-9]*$","validation-regex-hint":"Begins with 7"}',
    },
    {
      id: 'mob',
      type: 'tel',
      label: 'Mobile No',
      seq: '37',
      mandatory: 'Y',
      defaults: { 'value?': '#session.mobileNo#', minlength: '10', maxlength: '10', hint: 'Gets the code' },
    },
    {
      id: 'remarks',
      type: 'textarea',
      label: 'Remarks',
      seq: '38',
      mandatory: 'N',
      defaults: { minlength: '5', maxlength: '200', hint: '5 to 200 characters' },
      validations: { sanitized: 'Y' },
    },
    {
      id: 'sourceCode',
      type: 'text',
      label: 'Source',
      seq: '39',
      mandatory: 'N',
      readonly: 'Y',
      defaults: { value: 'PORTAL', hint: 'Read-only' },
    },
    {
      id: 'officeCode',
      type: 'text',
      label: 'Office code',
      seq: '40',
      mandatory: 'N',
      disabled: 'Y',
      defaults: { value: 'KOLA001', hint: 'Disabled' },
    },

    // Secrets: each leaves the device in another way
    {
      id: 'newPassword',
      type: 'password',
      label: 'New password',
      seq: '50',
      mandatory: 'N',
      defaults: { hint: 'At least 8 characters', 'hash-type': 'sha512' },
      validations: { 'validation-regex': '^.{8,20}$', 'validation-regex-hint': '8 to 20 characters' },
    },
    {
      id: 'newPasswordAgain',
      type: 'password',
      label: 'New password again',
      seq: '51',
      mandatory: 'N',
      defaults: { hint: 'The same once more', 'hash-type': 'sha512' },
      validations: { confirmPasswordValidation: { fieldId: 'newPassword' } },
    },
    {
      id: 'oldPassword',
      type: 'password',
      label: 'Old password',
      seq: '52',
      mandatory: 'N',
      defaults: { hint: 'Of the old portal', 'hash-type': 'md5' },
    },
    {
      id: 'accountNo',
      type: 'text',
      label: 'Account number',
      seq: '53',
      mandatory: 'N',
      defaults: { hint: 'Encrypted on its way', 'hash-type': 'RSA' },
      validations: { 'validation-regex': '^[0-9]{9,18}$', 'validation-regex-hint': '9 to 18 digits' },
    },

    // Dates
    {
      id: 'joinedOn',
      type: 'date',
      label: 'Joined on',
      seq: '60',
      mandatory: 'Y',
      defaults: { value: '01/04/2025', hint: 'Sets the limits of the next two' },
      validations: JSON.stringify({
        'date-validation': [
          { field_id: 'bornOn', condition: '<', value: 'joinedOn@-6570' },
          { field_id: 'leftOn', condition: '>=', value: 'joinedOn@+1' },
          { field_id: 'leftOn', condition: '<=', value: 'joinedOn@+365' },
        ],
      }),
    },
    { id: 'bornOn', type: 'date', label: 'Born on', seq: '61', mandatory: 'N' },
    {
      id: 'leftOn',
      type: 'date',
      label: 'Left on',
      seq: '62',
      mandatory: 'N',
      defaults: { hint: 'From the next day on, within a year' },
    },
    {
      id: 'finYear',
      type: 'select',
      label: 'Financial year',
      seq: '63',
      mandatory: 'N',
      options: [
        { key: '2024', val: '2024-2025' },
        { key: '2025', val: '2025-2026' },
      ],
      defaults: { value: '2025', hint: 'Sets the earliest day of the bill' },
      validations: { 'date-validation': [{ field_id: 'billedOn', condition: '>', value: '31/03/:finYear' }] },
    },
    {
      id: 'billedOn',
      type: 'date',
      label: 'Billed on',
      seq: '64',
      mandatory: 'N',
      defaults: { hint: 'From 1 April of the financial year' },
    },

    // Choices
    {
      id: 'gender',
      type: 'radio',
      label: 'Gender',
      seq: '70',
      mandatory: 'Y',
      defaults: {
        hint: 'Required',
        'group-data-radio': [
          { key: 'F', label: 'Female' },
          { key: 'M', label: 'Male' },
          { key: 'O', label: 'Other' },
        ],
      },
    },
    {
      id: 'ownership',
      type: 'radio',
      label: 'House',
      seq: '71',
      mandatory: 'N',
      defaults: {
        value: 'O',
        hint: 'A rented one locks the holding number',
        'group-data-radio': [
          { key: 'O', label: 'Owned' },
          { key: 'R', label: 'Rented' },
        ],
      },
      validations: { 'non-editable': [{ field_id: 'holdingNo', condition: '=', value: 'R' }] },
    },
    {
      id: 'holdingNo',
      type: 'text',
      label: 'Holding number',
      seq: '72',
      mandatory: 'N',
      defaults: { hint: 'Of the municipality' },
      // Heeded in child forms only.
      validations: { 'reset-field': [{ field_id: 'fileNo', condition: '=' }] },
    },
    {
      id: 'resident',
      type: 'toggle',
      label: 'Resident',
      seq: '73',
      mandatory: 'N',
      defaults: {
        value: 'Y',
        hint: 'Its text follows its state',
        'group-data-toggle': {
          labelPosition: 'before',
          true: { formValue: 'Y', label: 'Lives in the state' },
          false: { formValue: 'N', label: 'Lives elsewhere' },
        },
      },
    },
    {
      id: 'agreed',
      type: 'checkbox',
      label: 'I have read the rules',
      seq: '74',
      mandatory: 'N',
      defaults: { hint: 'Never sent' },
    },

    // Files
    {
      id: 'identityDoc',
      type: 'file',
      label: 'Proof of identity',
      seq: '80',
      mandatory: 'Y',
      action: 'upload@api/file/upld/mp/pvx.all.kinds.identity',
      defaults: { hint: 'One file', fileInputFieldSettings: { ...fileSettings, multipartFromData: 'true' } },
    },
    {
      id: 'addressDocs',
      type: 'file',
      label: 'Proof of address',
      seq: '81',
      mandatory: 'Y',
      action: 'upload@api/file/upld/b64/json/pvx.all.kinds.address',
      defaults: {
        hint: 'One or more files',
        'hint-color': 'darkred',
        fileInputFieldSettings: { ...fileSettings, uploadButtonTooltip: 'Upload all', multi: 'true' },
      },
    },

    // Proofs: one of the two codes is on the screen
    { id: 'captcha', type: 'captcha', label: 'Captcha', seq: '90', mandatory: 'Y' },
    {
      id: 'byTempPassword',
      type: 'toggle',
      label: 'Use a temporary password',
      seq: '91',
      mandatory: 'N',
      validations: {
        'show-hide': [
          { field_id: 'code', condition: '=', value: 'false' },
          { field_id: 'tempPassword', condition: '=', value: 'true' },
        ],
      },
    },
    { id: 'code', type: 'otp', label: 'OTP', seq: '92', mandatory: 'Y' },
    { id: 'tempPassword', type: 'temp_pswd', label: 'Temporary password', seq: '93', mandatory: 'Y' },

    // Not drawn, or drawn empty
    { id: 'channel', type: 'hidden', label: 'Channel', seq: '100', defaults: { value: 'WEB', maxlength: '5' } },
    { id: 'uId', type: 'session', label: 'User', seq: '101' },
    { id: 'gap', type: 'empty', label: '', seq: '102' },
    { id: 'break', type: 'br', label: '', seq: '103' },
    { id: 'rows', type: 'child-form', label: 'Rows', seq: '104' },
    { id: 'items', type: 'accordion-fixed-len', label: 'Items', seq: '105' },
    { id: 'steps', type: 'accordion-variable-len', label: 'Steps', seq: '106' },
    { id: 'picture', type: 'image', label: 'Picture', seq: '107' },
    { id: 'signature', type: 'signature-pad', label: 'A kind that the app does not know', seq: '108' },
  ],
};

/**
 * Both list ids have to match the `lov` ids in the definition, and the parameters are the names in
 * its `req`. District '5' gets three subdivisions; a district without an entry gets an empty list
 * instead of undefined. Stations are first narrowed by district, then by subdivision if one is
 * given, as that parameter is optional: district '5' alone yields all four stations, with
 * subdivision '51' only 511 and 512. The comparison is strict, so the district has to arrive as
 * text. The last step copies key and label alone, which keeps the helper field `subdivision` out
 * of the answer.
 */
export const ALL_KINDS_FORM: ServedForm = {
  definitions: [ALL_KINDS],
  lists: {
    'pvx.subdivisions.lov': ({ district }) => SUBDIVISIONS[district] ?? [],
    'pvx.stations.lov': ({ district, subdivision }) =>
      STATIONS.filter(
        ({ key, subdivision: own }) => String(key)[0] === district && (!subdivision || own === subdivision),
      ).map(({ key, val }) => ({ key, val })),
  },
  saves: { 'pvx.all.kinds.save': { series: 'ALL', told: (number) => `Saved under the number ${number}.` } },
};
