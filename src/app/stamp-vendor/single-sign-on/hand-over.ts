import { inject } from '@angular/core';
import { CanActivateFn, RedirectCommand, Router } from '@angular/router';

/** What the vendor web app adds to the address: both encrypted, and together as good as a password. */
export interface HandOver {
  readonly clientId: string;
  /** The token's digest. */
  readonly accessToken: string;
}

/** Takes the hand-over out of the address and its history before anything is asked. */
export const takeHandOver: CanActivateFn = ({ queryParamMap }) => {
  if (!queryParamMap.keys.length) return true;
  // A "+" of base64 that was not encoded arrives as a blank.
  const read = (name: string) => (queryParamMap.get(name) ?? '').replaceAll(' ', '+');
  const info: HandOver = { clientId: read('clientId'), accessToken: read('accessToken') };
  return new RedirectCommand(inject(Router).parseUrl('/yelt-sso'), { info, replaceUrl: true });
};

/** For the screen that it leads to. It is in memory only: none after a reload. */
export function handOverFrom(router: Router): HandOver | undefined {
  const navigation = router.currentNavigation() ?? router.lastSuccessfulNavigation();
  return navigation?.extras.info as HandOver | undefined;
}
