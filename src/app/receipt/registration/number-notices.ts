import type { InfoConfirmOptions } from '../core/dialogs/p2-dialogs.service';

export interface NumberNotice {
  message: string;
  okTxt: string;
  cancelTxt: string;
  type: InfoConfirmOptions['type'];
  /** The button that lets another number be typed. The other one leads on. */
  startsAgain: 'ok' | 'cancel';
}

interface NumberNotices {
  /** The number has its secret here. */
  here: NumberNotice;
  /** It has one for the other build of the app only, so the one for this build can be set. */
  elsewhere: NumberNotice;
}

const KNOWN = { message: 'Mobile no already registered.', type: 'W' } as const;

/** What is said of numbers that the servers know. */
export const NUMBER_NOTICES: Readonly<Record<'web' | 'app', NumberNotices>> = {
  web: {
    here: { ...KNOWN, okTxt: 'Login', cancelTxt: 'Edit', startsAgain: 'cancel' },
    elsewhere: {
      message: 'User is already registered in Mobile PAVEX.<br><br>Set your password to continue',
      okTxt: 'Set Password',
      cancelTxt: 'Later',
      type: 'W',
      startsAgain: 'cancel',
    },
  },
  app: {
    here: { ...KNOWN, okTxt: 'Ok', cancelTxt: 'Login', startsAgain: 'ok' },
    elsewhere: {
      message: 'Mobile no is already registered in web.<br/>Set your Q-PIN',
      okTxt: 'Ok',
      cancelTxt: 'Cancel',
      type: 'S',
      startsAgain: 'cancel',
    },
  },
};
