/*
 * Gives tests an environment built from the shipped settings, with the addresses that derive from
 * the site starting at one fixed origin.
 */
import { Provider } from '@angular/core';
import shipped from '../../../../../public/settings.json';
import { Settings } from '../../settings/settings';
import { ENVIRONMENT, environmentFrom } from '../environment';

export const TEST_ORIGIN = 'https://department.test';

/** The shipped settings, the servers being at `TEST_ORIGIN`. */
export function provideTestEnvironment(differences: Partial<Settings> = {}): Provider {
  // `differences` is spread last, so it can replace even `siteAddress`.
  const settings = { ...(shipped as Settings), siteAddress: TEST_ORIGIN, ...differences };
  return { provide: ENVIRONMENT, useValue: environmentFrom(settings) };
}
