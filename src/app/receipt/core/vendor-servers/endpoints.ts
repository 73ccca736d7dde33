/*
 * Builds the vendor servers' endpoint table once, at load, by laying a short list of differences
 * over the receipt portal's table. Operations without a difference keep the receipt portal's row,
 * so a change there reaches the vendor portal too.
 */
import { P2Endpoint, P2EndpointTable, P2ServiceType, P2_ENDPOINTS } from '../request/endpoints';

/**
 * The merge is shallow: an `onDevice` given here replaces the row's whole `onDevice`. An entry has
 * no effect for an operation that has no row in `P2_ENDPOINTS`.
 */
const DIFFERENCES: Partial<Record<P2ServiceType, Partial<P2Endpoint>>> = {
  GET_PAVEX_CONFIGURATION: { path: '/api/json/yelt.config' },
  LOAD_ASSET: { path: '/api/json/g/yelt.get.avatar/{src}/{appVersion}/1000000000000' },
  YELT_VALIDATE_MOB: { path: '/api/json/rt/p/gtw.yelt.updated.mob.validation' },
  GENERIC_OTP_VALIDATE: { path: '/api/json/yelt.otp.validate' },
  GET_CAROUSEL_ITEMS: { root: 'baseUrl' },
  GET_PUBLIC_MENU: { root: 'baseUrl' },
  CHECK_SESSION_AUTH_DETAILS: { root: 'baseUrl' },
  INJECT_VALUES_INTO_SESSION: { root: 'baseUrlYeltOAuth', path: '/api/auth/info/in/12345' },
  AUTH_LOGOUT: { root: 'baseUrlYeltOAuth', path: '/api/auth/logout/pvx' },
  YELT_OTP_BASED_AUTH: { root: 'baseUrlYeltOAuth', path: '/api/auth/token/admin' },
  YELT_PW_BASED_AUTH: { root: 'baseUrlYeltOAuth', path: '/api/auth/token/yelt' },

  // What is asked for stands in the body.
  DOWNLOAD_FILE_URL: { method: 'POST', onDevice: { method: 'POST', accept: '*/*' } },
};

/** The receipt portal's operations as the vendor servers offer them. */
export const YELT_ENDPOINTS = Object.fromEntries(
  Object.entries(P2_ENDPOINTS).map(([key, row]) => [key, row && { ...row, ...DIFFERENCES[key as P2ServiceType] }]),
) as P2EndpointTable;
