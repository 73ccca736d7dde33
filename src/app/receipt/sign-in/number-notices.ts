import type { Registration } from '../core/state/registration';

/** What is said of a number that can't sign in here, and where the user goes who agrees. */
export interface NumberNotice {
  title: string;
  message: string;
  okTxt: string;
  cancelTxt: string;
  leadsTo: '/p2-register' | '/p2-forgotPassword';
  /** The account goes along. */
  handsOver: boolean;
}

const SECRETS = {
  web: { place: 'web', wish: 'Set your web password' },
  app: { place: 'mobile app', wish: 'Set your Q-PIN' },
};

/** None for a number that may go on. */
export function noticeOf(registration: Registration, isMobileApp: boolean): NumberNotice | undefined {
  const { place, wish } = SECRETS[isMobileApp ? 'app' : 'web'];
  const question = { title: '', okTxt: 'Ok', cancelTxt: 'Cancel', handsOver: true };
  switch (registration) {
    case 'unknown':
      return {
        title: 'Info',
        message: 'Mobile no is not registered.',
        okTxt: 'Register',
        cancelTxt: 'Edit',
        leadsTo: '/p2-register',
        handsOver: false,
      };
    case 'elsewhere':
      return {
        ...question,
        message: `Mobile no is not registered in ${place}.<br/>${wish}`,
        leadsTo: '/p2-register',
      };
    case 'none':
      return { ...question, message: wish, leadsTo: '/p2-forgotPassword' };
    case 'here':
      return undefined;
  }
}
