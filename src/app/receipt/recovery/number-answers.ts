import type { Registration } from '../core/state/registration';

export interface NumberAnswer {
  title: string;
  message: string;
  /** Lets another number be typed. The other button is "Register". */
  okTxt: string;
}

/** What is said of a number for which no secret can be set here; none for the others. */
export function answerOn(registration: Registration, isMobileApp: boolean): NumberAnswer | undefined {
  const message = 'Mobile no is not registered';
  switch (registration) {
    case 'unknown':
      return isMobileApp
        ? { title: 'Error', message: `${message}.`, okTxt: 'Ok' }
        : { title: 'FAILURE', message: `${message}.`, okTxt: 'Cancel' };
    case 'elsewhere':
      return { title: 'Error', message: `${message} in ${isMobileApp ? 'mobile app' : 'web'}.`, okTxt: 'Ok' };
    default:
      return undefined;
  }
}
