import { inject } from '@angular/core';
import { CanActivateFn } from '@angular/router';
import { Config } from '../../core/configuration/config';
import { CustomRouteService } from '../../core/navigation/custom-route.service';
import { URLMapping } from '../../core/navigation/url-mapping';

/** The language is asked once: with one stored, the landing page takes the place of the question. */
export const authGuard: CanActivateFn = () => {
  if (!inject(Config).getLang()) return true;
  inject(CustomRouteService).push(URLMapping.LANDING, true);
  return false;
};
