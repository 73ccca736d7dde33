import { InjectionToken } from '@angular/core';
import type { Settings } from '../settings/settings';

export const DEPLOYMENT_MODES = { SIT: 0, UAT: 1, PROD: 2 } as const;

export const BASE_URLS = {
  BASE_CONTEXT_ROOT: '/PAVEX/v2/svc',
  BASE_CONTEXT_ROOT_YELT: '/YELT',
  BASE_CONTEXT_ROOT_YELT_GWS: '/yelt-gws',
  BASE_CONTEXT_ROOT_OAUTH: '/yelt-oauth2',
  appVersionMajor: 0,
  appVersionMinor: 19,
  appVersionRevision: 0,
} as const;

const PAYMENT_POST_PATH = '/PAVEX/P2ExtPost.do';

/** Most department-service pairs in a payment, and most sub-services in a pair. */
export const PAYMENT_CONSTANTS = { maxServices: 6, maxSubservices: 6 } as const;

/** For phones that don't tell the version of their shell. */
export const defaultBuild = '1.3.6';

/** The "App-Version" of requests that do not come from a phone. */
export const defaultAppVersion = `android|${defaultBuild}`;

/** The settings, with every address that follows from them. */
export function environmentFrom(settings: Settings, origin = location.origin) {
  const site = (settings.siteAddress || origin).replace(/\/+$/, '');
  return {
    ...settings,
    configServiceId: 'pvx.config',
    deployMode: DEPLOYMENT_MODES[settings.deployMode],
    p2deployMode: DEPLOYMENT_MODES[settings.p2deployMode],
    rootUrl: site,
    baseUrl: site,
    androidStoreAddress: `market://details?id=${settings.packageId}`,
    androidStorePage: `https://play.google.com/store/apps/details?id=${settings.packageId}`,
    productionSite: settings.productionSite || site,
    reportSite: (settings.reportSite || site).replace(/\/+$/, ''),
    p2baseUrl: site + BASE_URLS.BASE_CONTEXT_ROOT,
    pavexPaymentUrl: site + PAYMENT_POST_PATH,
    baseUrlYelt: site + BASE_URLS.BASE_CONTEXT_ROOT_YELT,
    baseUrlYeltGws: site + BASE_URLS.BASE_CONTEXT_ROOT_YELT_GWS,
    baseUrlYeltOAuth: site + BASE_URLS.BASE_CONTEXT_ROOT_OAUTH,
    YELT_PAYMENT_BASE_URL: site + '/PAVEX/v2/#',
    yeltUrl: site + '/yelt-ui/',
    appVersion: [BASE_URLS.appVersionMajor, BASE_URLS.appVersionMinor, BASE_URLS.appVersionRevision].join('.'),
  };
}

export type Environment = ReturnType<typeof environmentFrom>;

export const ENVIRONMENT = new InjectionToken<Environment>('ENVIRONMENT');
