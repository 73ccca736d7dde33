/*
 * Defines two sign-in forms for departments, one with a password and one with a code sent to a
 * mobile number. They share the radio field that switches between them and the buttons at the end,
 * whose action names the service to call and the screen that follows. The ids in the radio's
 * actions must stay equal to the ids of the two definitions.
 */
import type { Definition, Field } from './definition';
import { DEPARTMENT, DEPARTMENTS, OFFICES_OF_DEPARTMENT } from './offices';
import type { ServedForm } from './served-form';

/** Leads from either form to the other. */
const WAY: Field = {
  id: 'way',
  type: 'radio',
  label: 'Sign in',
  seq: '5',
  mandatory: 'Y',
  onClick: 'setRadioBtn',
  defaults: {
    'group-data-radio': [
      { key: 'P', label: 'With a password', action: 'ui@pvx.department.login' },
      { key: 'O', label: 'With a code', action: 'ui@pvx.department.login.otp' },
    ],
  },
};

/**
 * JSON.stringify drops members that are undefined, so the password form's action has no uInfo at
 * all, while the code form's names a service.
 */
const buttons = (uInfo?: string): readonly Field[] => [
  {
    id: 'btnSubmit',
    type: 'button',
    label: 'Login',
    seq: '900',
    action: JSON.stringify({ redirectType: 'gtw', serviceName: 'pvx.dept.auth', uiName: 'p2-dashboard', uInfo }),
  },
  { id: 'btnReset', type: 'button', label: 'Reset', seq: '910' },
  { id: 'btnBack', type: 'button', label: 'Back', seq: '920', onClick: 'back' },
];

/**
 * The options after the spread replace DEPARTMENT's own and offer at most the first seven
 * departments. The password must arrive as a SHA-512 digest of 128 lowercase hex digits, or
 * FormChecks reports it.
 */
export const PASSWORD_FORM: Definition = {
  id: 'pvx.department.login',
  header: 'Departmental Login',
  type: 'login',
  menuIcon: 'pvx.icon.account_balance',
  fields: [
    WAY,
    {
      id: 'uId',
      type: 'text',
      label: 'User ID',
      seq: '10',
      mandatory: 'Y',
      defaults: { 'text-case': 'UPPERCASE', maxlength: '20' },
    },
    {
      id: 'pswd',
      type: 'password',
      label: 'Password',
      seq: '20',
      mandatory: 'Y',
      defaults: { 'hash-type': 'sha512' },
    },
    { ...DEPARTMENT, options: DEPARTMENTS.slice(0, 7), seq: '30', dependOn: 'officeId' },
    {
      id: 'officeId',
      type: 'select',
      label: 'Office',
      seq: '40',
      mandatory: 'N',
      options: OFFICES_OF_DEPARTMENT,
      defaults: { noOptionErr: 'This department has no offices' },
    },
    { id: 'proof', type: 'captcha', label: 'Captcha', seq: '50', mandatory: 'Y' },
    ...buttons(),
  ],
};

/**
 * The code itself is not expected among the values: FormChecks faults a typed answer of an otp
 * field. The mobile number does come with them.
 */
export const CODE_FORM: Definition = {
  id: 'pvx.department.login.otp',
  header: 'Departmental Login',
  type: 'login',
  menuIcon: 'pvx.icon.account_balance',
  fields: [
    WAY,
    { id: 'typeId', type: 'hidden', label: 'Type', seq: '8', defaults: { value: 20 } },
    {
      id: 'mob',
      type: 'tel',
      label: 'Mobile No',
      seq: '10',
      mandatory: 'Y',
      defaults: { minlength: '10', maxlength: '10' },
    },
    { id: 'code', type: 'otp', label: 'OTP', seq: '20', mandatory: 'Y' },
    ...buttons('pvx.user.details'),
  ],
};

/**
 * Only definitions are given here; this entry brings no searches or saves of its own.
 */
export const DEPARTMENT_LOGIN: ServedForm = { definitions: [PASSWORD_FORM, CODE_FORM] };
