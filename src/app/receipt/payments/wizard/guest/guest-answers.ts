/*
 * Settles what a payer is asked once his number has been looked up. The questions are constants,
 * and the function picks one by the state of his registration. The dialog puts it to him: a yes
 * closes the dialog with the question's leadsTo, a no with the number that he entered.
 */
import { Registration } from '../../../core/state/registration';

/**
 * A bare word is a way out, an object carries a value along. Whoever reads the result has to
 * compare the words first: the in operator, which tells the two objects apart, throws on a string.
 */
export type GuestResult = 'cancel' | 'register' | 'login' | { mobile: string } | { error: string };

/** What is put to a payer whose number the servers know, or don't. */
export interface GuestQuestion {
  readonly title: string;
  readonly status: string;
  readonly message: string;
  readonly yes: string;
  readonly no: string;
  readonly leadsTo: 'register' | 'login';
  /** Can be closed by its buttons only. */
  readonly locked: boolean;
}

const LOGIN: GuestQuestion = {
  title: 'Information',
  status: 'Not logged in',
  message: 'You are registered in PAVEX2.0. Would you like to log in?',
  yes: 'LOGIN',
  no: 'PROCEED WITHOUT LOGIN',
  leadsTo: 'login',
  locked: false,
};

const UNKNOWN: GuestQuestion = {
  title: 'Info',
  status: 'You are not registered.',
  message:
    'The following facilities are available for registered users:<ol><li>Transaction History</li><li>Profile Data saved for frequent payments</li><li>Repay/Refund functionality</li></ol>',
  yes: 'REGISTER NOW',
  no: 'PAY WITHOUT REGISTRATION',
  leadsTo: 'register',
  locked: true,
};

const ON_PHONE: GuestQuestion = {
  title: 'Information',
  status: 'Not registered for mPAVEX',
  message: 'You are registered in PAVEX2.0 Web. Would you like to set a QPIN?',
  yes: 'REGISTER FOR MPAVEX',
  no: 'PROCEED WITHOUT REGISTRATION',
  leadsTo: 'register',
  locked: false,
};

const ON_WEB: GuestQuestion = {
  ...ON_PHONE,
  status: 'Not registered for PAVEX2.0 Web',
  message: 'You are registered in mPAVEX2.0 app. Would you like to set a web password?',
  yes: 'REGISTER FOR PAVEX WEB',
};

/** None for an account without any secret. */
export function guestQuestion(registration: Registration, isMobileApp: boolean): GuestQuestion | undefined {
  switch (registration) {
    case 'unknown':
      return UNKNOWN;
    case 'here':
      return LOGIN;
    case 'elsewhere':
      // Seen from where the payer is now: in the mobile app he is told of his registration on the
      // web, and on the web of the one in the app.
      return isMobileApp ? ON_PHONE : ON_WEB;
    case 'none':
      return undefined;
  }
}
