import { InjectionToken } from '@angular/core';
import { FieldType, FormType } from './field';

/** Where a field's first value may come from. The first source that has one wins. */
export type StartSource =
  /** The criteria of a search that is shown again. */
  | 'criteria'
  | 'default'
  /** The record of the signed-in user, for fields of type "session". */
  | 'session'
  /** The choice that leads to this very form, of a radio group or a switch. */
  | 'radio'
  | 'only-option'
  /** Likewise in a list from which several can be chosen. */
  | 'only-of-several'
  /** What the screen before handed over. */
  | 'handed'
  /** The stored record, or the row, that is edited. */
  | 'stored'
  /** The user record of a single sign-on. */
  | 'sign-on'
  | 'key'
  /** What the user had entered in the form before, where this one wants it, too. */
  | 'kept';

export type ScreenOperation = 'back' | 'reload' | 'logout' | 'logoutDummy' | 'setRadioBtn' | 'setToggleBtn';

/** In what the screens of server-described forms differ. */
export interface FormProfile {
  order: 'seq' | 'list';
  start: readonly StartSource[];
  /** What holds an empty text until it has a value. The others hold nothing, and aren't sent before. */
  blank: 'all' | 'free' | 'all-but-buttons';
  secondDefault: boolean;
  /** What a default taken from the user record comes to while nobody is signed in. */
  sessionDefaultWithoutUser: 'empty' | 'stays';
  /** Fields of type "session" hold what the user's record says, and are left out where it says nothing. */
  sessionAlone: boolean;
  /**
   * The form is about the signed-in user: "@" and a name, as a default or in what the on-load service gets, stand for a
   * member of his record. Rules follow that service's answer.
   */
  aboutUser: boolean;
  /** Types of forms whose on-load service fills them. On others it is an action. */
  filledOnLoad: readonly FormType[];

  /** A list with more options is searched by typing. */
  searchedAbove: number;
  searchesLoadedLists: boolean;
  readonlyHoldsSearched: boolean;
  disabledHoldsDate: boolean;
  drawsPasswordsAtLevel10: boolean;
  drawsMarkup: boolean;
  /** What rules hide keeps its place. */
  keepsHiddenCells: boolean;
  /** Kinds that rules don't hide. */
  alwaysDrawn: readonly FieldType[];
  /** Fields that other screens hide stand among the others, as what they hold. */
  drawsHidden: boolean;
  /** The choice of a radio group is that of the form that it opens. */
  radioFollowsForm: boolean;
  /** What is typed as a secret can be shown. */
  revealsPasswords: boolean;
  describesOptions: boolean;
  /** One field to a row also on wide screens. */
  oneToRow: boolean;
  /** Kinds that are no more than their label here: bound to nothing, always drawn, never checked. */
  inert: readonly FieldType[];
  /** A switch without a value is off. Otherwise it has none, and shows its question, until it is turned. */
  startsSwitchesOff: boolean;
  /** A list with a value can be emptied while it draws more options than this. */
  clearsAbove: { readonly free: number; readonly mandatory: number };

  longestText: number | undefined;
  longestTextarea: number | undefined;
  /** What nobody has typed may be longer than what can be typed. */
  takesLonger: boolean;
  /** Hidden fields are checked: never, once a rule shows them, or always. */
  checksHidden: 'never' | 'shown' | 'always';
  zeroLimitBinds: boolean;
  patternOnTel: boolean;
  removesUnwanted: 'sanitized' | 'always' | 'never';
  /** "named": the label and "required". */
  missingText: 'named' | 'named-but-passwords' | 'plain';
  differingText: string;

  /** Typed kinds whose lists, rules and service follow when the field is left. */
  looksUpOnLeaving: readonly FieldType[];
  /** Typed kinds whose service is asked at each change. */
  asksOnChange: readonly FieldType[];
  asksOnlyWhenValid: boolean;
  /** Kinds whose service a look-up doesn't ask, since their changes do. */
  lookupSkipsService: readonly FieldType[] | 'all';
  /** The rules of a field with a service wait for its answer. */
  rulesAwaitService: boolean;

  loadsWithoutValue: boolean;
  loadsHiddenLists: boolean;
  /** While a stored record is edited, a list keeps its value until the answer says whether it still has it. */
  keepsStoredValue: boolean;
  /** The option that the field's preset key names is chosen in a long list that has no default. */
  choosesPresetKey: boolean;
  clearing: 'alone' | 'dependents' | 'lookup';

  showHideCompares: 'as-text' | 'as-held';
  showHideKnowsOptions: boolean;
  takesOnlyOption: readonly FieldType[];
  /** Rules count as soon as the form opens, not only after the first change. */
  rulesFromStart: boolean;
  /** A rule that shows a button while values differ waits until they have settled. */
  buttonsFollowLate: boolean;
  /** Fields that are emptied when the user changes another, whatever the form says. */
  emptiedBy: Readonly<Partial<Record<string, readonly string[]>>>;

  locks: 'both' | 'disabled' | 'readonly';
  unlockingEmpties: boolean;
  locksWithRules: boolean;
  locksFromStart: boolean;
  locksAfterRefusal: boolean;
  lockKnowsOptions: boolean;
  /** Whether a lock rule is compared while its source has no value. */
  lockWithoutValue: 'compared' | 'free';

  /** A date rule names its source also without a colon. */
  bareDateSource: boolean;
  atLeastHeedsDays: boolean;

  /** What of a chosen option the service gets. "own-service": the text, but only of fields with a service. */
  serviceGets: 'val' | 'key' | 'own-service';
  serviceGetsNullAs: 'empty' | 'null';
  takesBackAnswers: boolean;
  rulesAfterAnswer: boolean;
  /** What services say while the form opens replaces what stands in it. Otherwise they only fill gaps. */
  opensWithAnswers: boolean;
  /** What a refusal of the service does to the values. */
  refusal: 'empties' | 'keeps' | 'empties-visible';

  /** Child records come and go only while the form can be submitted. */
  submitHoldsSteps: boolean;
  /** A switch that is off goes as it is held among the criteria of a search. Otherwise it is an empty text. */
  criteriaAsHeld: boolean;

  /** What must be settled with the servers before the form is sent: uploads, captchas and codes. */
  proves: 'all' | 'nothing';
  /** Once it has found cards, the form has none of its own. */
  yieldsToCards: boolean;
  /**
   * Such a form has its own kind of codes, and a changed number says so at once. All its buttons stay on phones, and the
   * Enter key presses the first.
   */
  signsIn: boolean;
  /** The name under which the last total of child records stands alone. */
  onlyTotal: string;
  /** What child records add up to is a value of the form. */
  sendsTotals: boolean;
  /** What is asked before all is emptied; nothing: it is done at once. */
  resetQuestion: string;
  /** Whoever starts again has the same mobile number, but another record is somebody else's. */
  resetKeepsMobile: boolean;
  /** On phones. */
  resetsByIcon: boolean;
  /** What was chosen to be uploaded can be looked at. */
  previewsFiles: boolean;
  /** An address that names a form and no record opens a new one. */
  opensByAddress: boolean;
  /** Only files of the kinds that the field names are offered. */
  filtersFiles: boolean;
  /** Files can't be chosen while the record is locked, or while the form can't be submitted. */
  closesFiles: 'never' | 'with-record' | 'with-submit';
  /** Of several files with one name the last counts, once the user has looked at them. */
  oneFileToName: boolean;
  /** What is known of an upload fills its own field, and others only while they are empty. */
  uploadFillsGaps: boolean;
  /** Where an upload's answer names what the form is to hold. The other part may describe the files themselves. */
  uploadAnswersIn: 'files' | 'data';
  /** A mandatory file is there once the servers have taken it, whatever they say of it, or have it with the record. */
  trustsUploads: boolean;
  /** Mandatory files are wanted whether a rule shows their fields or not. */
  wantsHiddenFiles: boolean;
  onClick: readonly ScreenOperation[];
}

type Row<Value> = readonly [form: Value, record: Value, step: Value, row: Value, login: Value, report: Value];

const TYPED = ['text', 'number', 'tel'] as const;
const LEFT = ['text', 'number'] as const;
const EDITED = ['text', 'tel', 'textarea'] as const;
const LISTS = ['select', 'multi_select'] as const;
const SELECT = ['select'] as const;
const RESET = 'Are you sure you want to reset the form details';
const ABOVE_TWO = { free: 2, mandatory: 2 };

// prettier-ignore
const TABLE: { readonly [Key in keyof FormProfile]: Row<FormProfile[Key]> } = {
  //                           form            record       child step   child row    login        report
  order:                     ['seq',          'list',      'list',      'list',      'seq',       'list'],
  start: [
    ['criteria', 'default', 'session', 'radio', 'only-option', 'handed'],
    ['default', 'session', 'stored', 'radio', 'only-option'],
    ['sign-on', 'default', 'session', 'only-option', 'only-of-several', 'key'],
    ['default', 'session', 'stored', 'only-option'],
    ['radio', 'default', 'session', 'only-option', 'handed', 'kept'],
    ['session', 'only-option', 'default'],
  ],
  blank:                     ['free',         'all',       'all-but-buttons', 'all', 'free',       'all'],
  secondDefault:             [true,           false,       false,       false,       false,       false],
  sessionDefaultWithoutUser: ['empty',        'stays',     'stays',     'stays',     'empty',     'stays'],
  sessionAlone:              [false,          false,       false,       false,       false,       true],
  aboutUser:                 [false,          false,       false,       false,       false,       false],
  filledOnLoad:              [['parent'],     [],          [],          [],          [],          []],

  searchedAbove:             [5,              5,           5,           4,           5,           10],
  searchesLoadedLists:       [true,           true,        true,        false,       true,        true],
  readonlyHoldsSearched:     [false,          true,        true,        false,       true,        true],
  disabledHoldsDate:         [false,          true,        false,       false,       false,       false],
  drawsPasswordsAtLevel10:   [true,           true,        false,       false,       false,       false],
  drawsMarkup:               [true,           true,        false,       false,       false,       false],
  keepsHiddenCells:          [false,          false,       true,        false,       false,       false],
  alwaysDrawn:               [[],             [],          ['checkbox', 'otp', 'temp_pswd'], [], [], []],
  drawsHidden:               [false,          false,       false,       true,        false,       false],
  radioFollowsForm:          [false,          false,       false,       false,       true,        false],
  revealsPasswords:          [false,          false,       false,       false,       true,        false],
  describesOptions:          [true,           true,        false,       false,       true,        true],
  oneToRow:                  [false,          false,       false,       false,       true,        true],
  inert:                     [[],             [],          [],          [],          [],          ['radio', 'checkbox']],
  startsSwitchesOff:         [true,           true,        false,       true,        true,        true],
  clearsAbove: [ABOVE_TWO, ABOVE_TWO, ABOVE_TWO, ABOVE_TWO, ABOVE_TWO, { free: 0, mandatory: 1 }],

  longestText:               [100,            200,         200,         200,         100,         undefined],
  longestTextarea:           [3999,           3999,        3999,        3999,        3999,        undefined],
  takesLonger:               [false,          false,       false,       false,       false,       false],
  checksHidden:              ['shown',        'shown',     'always',    'never',     'shown',     'never'],
  zeroLimitBinds:            [true,           false,       false,       false,       false,       false],
  patternOnTel:              [true,           true,        true,        true,        false,       false],
  removesUnwanted:           ['sanitized',    'always',    'never',     'never',     'never',     'never'],
  missingText:               ['named', 'named-but-passwords', 'named-but-passwords', 'named-but-passwords', 'named', 'plain'],
  differingText:             ['Values do not match', 'Both field value should matched', '', '', '', ''],

  looksUpOnLeaving:          [TYPED,          LEFT,        LEFT,        LEFT,        TYPED,       TYPED],
  asksOnChange:              [[...EDITED, 'password'], EDITED, [...EDITED, 'hidden'], EDITED, EDITED, []],
  asksOnlyWhenValid:         [true,           false,       false,       false,       false,       false],
  lookupSkipsService:        [['text', 'tel'], ['text', 'tel'], ['text'], [],        ['text', 'tel'], 'all'],
  rulesAwaitService:         [true,           false,       false,       false,       false,       false],

  loadsWithoutValue:         [false,          false,       true,        true,        true,        true],
  loadsHiddenLists:          [true,           true,        true,        true,        true,        false],
  keepsStoredValue:          [false,          true,        false,       false,       false,       false],
  choosesPresetKey:          [false,          true,        true,        true,        false,       false],
  clearing:                  ['dependents',   'dependents', 'lookup',   'lookup',    'alone',     'alone'],

  showHideCompares:          ['as-text',      'as-text',   'as-held',   'as-held',   'as-held',   'as-held'],
  showHideKnowsOptions:      [true,           false,       false,       false,       false,       true],
  takesOnlyOption:           [LISTS,          SELECT,      SELECT,      SELECT,      SELECT,      SELECT],
  rulesFromStart:            [true,           true,        true,        true,        false,       true],
  buttonsFollowLate:         [false,          false,       false,       false,       false,       false],
  emptiedBy:                 [{},             {},          {},          {},          {},          {}],

  locks:                     ['both',         'disabled',  'disabled',  'disabled',  'readonly',  'disabled'],
  unlockingEmpties:          [false,          false,       false,       false,       true,        false],
  locksWithRules:            [true,           false,       false,       false,       false,       false],
  locksFromStart:            [false,          false,       false,       false,       false,       false],
  locksAfterRefusal:         [true,           true,        false,       false,       false,       false],
  lockKnowsOptions:          [true,           false,       false,       false,       false,       false],
  lockWithoutValue:          ['compared',     'free',      'free',      'free',      'compared',  'free'],

  bareDateSource:            [true,           true,        false,       false,       true,        false],
  atLeastHeedsDays:          [true,           true,        true,        false,       true,        true],

  serviceGets:               ['val',          'val',       'key',       'val',       'own-service', 'val'],
  serviceGetsNullAs:         ['empty',        'empty',     'null',      'null',      'null',      'null'],
  takesBackAnswers:          [true,           true,        true,        true,        false,       false],
  rulesAfterAnswer:          [true,           true,        true,        true,        false,       false],
  opensWithAnswers:          [false,          false,       false,       true,        false,       false],
  refusal:                   ['empties',      'empties',   'keeps',     'keeps',     'empties-visible', 'keeps'],

  submitHoldsSteps:          [false,          false,       false,       false,       false,       false],
  criteriaAsHeld:            [false,          false,       false,       false,       false,       false],

  proves:                    ['all',          'all',       'nothing',   'nothing',   'all',        'nothing'],

  yieldsToCards:             [false,          false,       false,       false,       false,       false],
  signsIn:                   [false,          false,       false,       false,       true,        false],
  onlyTotal:                 ['',             'Order Total', '',         '',          '',          ''],
  sendsTotals:               [true,           false,       false,       false,       false,       false],
  resetQuestion:             [`All currently entered data will be erased.<br><br>${RESET}?`, RESET, '', '', '', ''],
  resetKeepsMobile:          [true,           false,       true,        true,        true,        true],
  resetsByIcon:              [true,           false,       false,       false,       false,       false],
  previewsFiles:             [false,          true,        false,       false,       false,       false],
  opensByAddress:            [false,          false,       false,       false,       false,       false],
  filtersFiles:              [true,           true,        true,        true,        true,        true],
  closesFiles:               ['never',        'never',     'never',     'never',     'never',     'never'],
  oneFileToName:             [false,          false,       false,       false,       false,       false],
  uploadFillsGaps:           [false,          false,       false,       false,       false,       false],
  uploadAnswersIn:           ['files',        'files',     'files',     'files',     'files',     'files'],
  trustsUploads:             [false,          false,       false,       false,       false,       false],
  wantsHiddenFiles:          [false,          true,        false,       false,       false,       false],
  onClick: [
    ['back', 'reload', 'logoutDummy', 'setRadioBtn', 'setToggleBtn'],
    ['back', 'reload', 'setRadioBtn', 'setToggleBtn'],
    ['back'],
    ['back'],
    ['back', 'logout', 'setRadioBtn', 'setToggleBtn'],
    [],
  ],
};

function column(at: number): FormProfile {
  return Object.fromEntries(Object.entries(TABLE).map(([key, row]) => [key, row[at]])) as unknown as FormProfile;
}

/** A form of its own: filled, searched with, saved. */
export const FORM = column(0);
/** A stored record that is edited. */
export const RECORD = column(1);
/** One of a form's child records, in its accordion. */
export const CHILD_STEP = column(2);
/** A row of results that is edited in place. */
export const CHILD_ROW = column(3);
export const LOGIN = column(4);
/** A report of the employee portal. */
export const REPORT = column(5);

/** Which of them a screen is. */
export const FORM_PROFILE = new InjectionToken<FormProfile>('FORM_PROFILE', { factory: () => FORM });

/** That of the child records in a screen's accordion. */
export const STEP_PROFILE = new InjectionToken<FormProfile>('STEP_PROFILE', { factory: () => CHILD_STEP });
