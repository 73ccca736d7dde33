export interface AccountField {
  /** What the field takes, as `numberOnly` knows it; "text" is anything. */
  takes: 'mobile' | 'mpin' | 'otp' | 'text';
  label: string;
  /** The message of an empty field; without one it may stay empty. */
  empty?: string;
  /** The message of any other fault; without one the field is invalid in silence. */
  wrong?: string;
  /** Its characters are drawn as discs. */
  masked?: boolean;
  /** What the phone's keyboard does for it; without one, nothing. */
  keyboard?: 'capitals' | 'email';
  /** The control of the same form whose value must be typed again. */
  repeats?: string;
  /** Offered when the countdown beside the field has run out. */
  resend?: { question?: string; link: string };
}

const mobile = (label: string): AccountField => ({
  takes: 'mobile',
  label,
  empty: 'PHONE_PATTERN_ERR',
  wrong: 'PHONE_PATTERN_ERR',
});

const mpin = (label: string, messages: Partial<AccountField> = {}): AccountField => ({
  takes: 'mpin',
  masked: true,
  label,
  empty: 'MPIN_PATTERN_ERR',
  ...messages,
});

const text = (label: string, empty: string, more: Partial<AccountField> = {}): AccountField => ({
  takes: 'text',
  label,
  empty,
  ...more,
});

/** Every field of the account screens, by use. */
export const ACCOUNT_FIELDS = {
  employeeMobile: mobile('KAVO_PHONE_NO_ERR'),
  pensionerMobile: mobile('PHONE_NO_PENSIONER_FORM'),
  publicMobile: mobile('PHONE_NO_FORM'),
  forgetfulMobile: mobile('FORGOT_MOBILE_NUMBER'),

  loginMpin: mpin('MPIN_FORM', { empty: 'MPIN_FORM', wrong: 'MPIN_PATTERN_ERR' }),
  signUpMpin: mpin('MPIN_FORM', { empty: 'REQUIRED', wrong: 'MPIN_PATTERN_ERR' }),
  signUpConfirmation: mpin('CONFIRM_MPIN_FORM', { empty: 'REQUIRED', wrong: 'CONFIRM_MPIN_ERR', repeats: 'newMpin' }),

  temporaryMpin: mpin('RECEIVED_MPIN', { resend: { link: 'RESEND_MPIN' } }),
  oldMpin: mpin('OLD_MPIN'),
  newMpin: mpin('NEW_MPIN'),
  confirmation: mpin('CONFIRM_MPIN_FORM', { wrong: 'CONFIRM_MPIN_ERR', repeats: 'newMpin' }),

  code: {
    takes: 'otp',
    label: 'ENTER_OTP',
    empty: 'REQUIRED',
    wrong: 'OTP_ERR',
    resend: { question: 'OTP_NOT_RECEIVED', link: 'RESEND_LINK' },
  },

  signUpAnswer: text('SECURITY_ANS', 'REQUIRED'),
  newAnswer: text('SECURITY_ANS', 'REQUIRED', { masked: true }),
  /** Labelled with the question itself. */
  answer: text('SECURITY_ANS', 'SECURITY_ANSWER_PATTERN_ERR', { masked: true }),

  fullName: text('FULL_NAME_FORM', 'REQUIRED', { wrong: 'REQUIRED', keyboard: 'capitals' }),
  designation: text('DESIGNAION_FORM', 'DESIGNATION_PATTERN_ERR', { keyboard: 'capitals' }),
  email: { takes: 'text', label: 'EMAILID_FORM', keyboard: 'email' },

  ulvoId: text('ENTER_KAVO_USER_ID_FORM', 'KAVO_USER_ID_ERR'),
  officeId: text('YOUR_USER_ID', 'KAVO_USER_ID_ERR'),
  password: text('PASSWORD_FORM', 'REQUIRED', { masked: true }),
  officeName: text('OFFICENAME', 'OFFICENAME', { keyboard: 'capitals' }),
} as const satisfies Record<string, AccountField>;

export type AccountFieldName = keyof typeof ACCOUNT_FIELDS;
