import { inject } from '@angular/core';
import { CanActivateFn, Router } from '@angular/router';
import { map, take } from 'rxjs';
import { Config } from '../../core/employee-configuration/config';
import { URLMapping } from '../../core/navigation/url-mapping';

/** The language is asked once: with one stored, the landing page takes the place of the question. */
export const authGuard: CanActivateFn = () =>
  inject(Config).getLang() ? inject(Router).parseUrl(URLMapping.LANDING) : true;

/** And it is asked first, also of those who come from a page that they opened by its address. */
export const languageGuard: CanActivateFn = () => {
  const config = inject(Config);
  const question = inject(Router).parseUrl(URLMapping.LANGUAGE);
  return config.isLangLoaded.pipe(
    take(1),
    map(() => (config.getLang() ? true : question)),
  );
};
