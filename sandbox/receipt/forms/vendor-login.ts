/*
 * Defines the sign-in form for treasury officers and wraps it as a served form. The Login button's
 * action is not a plain service name but JSON text that names the kind of redirect, the service
 * and the screen, so a change to it must leave valid JSON.
 */
import type { Definition } from './definition';
import type { ServedForm } from './served-form';

/** Officers of a treasury sign in on the vendor's device. They are users of the department. */
export const OFFICE_FORM: Definition = {
  id: 'yelt.vendor.login',
  header: 'Office Sign-In',
  type: 'login',
  menuIcon: 'pvx.icon.account_balance',
  fields: [
    { id: 'uId', type: 'text', label: 'User ID', seq: '10', mandatory: 'Y', defaults: { 'text-case': 'UPPERCASE' } },
    {
      id: 'pswd',
      type: 'password',
      label: 'Password',
      seq: '20',
      mandatory: 'Y',
      defaults: { 'hash-type': 'sha512' },
    },
    { id: 'proof', type: 'captcha', label: 'Captcha', seq: '30', mandatory: 'Y' },
    {
      id: 'btnSubmit',
      type: 'button',
      label: 'Login',
      seq: '900',
      action: JSON.stringify({ redirectType: 'gtw', serviceName: 'yelt.office.auth', uiName: 'p2-dashboard' }),
    },
    { id: 'btnBack', type: 'button', label: 'Leave', seq: '920', onClick: 'logout' },
  ],
};

/**
 * Public, as nobody has a session before signing in.
 */
export const VENDOR_LOGIN: ServedForm = { isPublic: true, definitions: [OFFICE_FORM] };
