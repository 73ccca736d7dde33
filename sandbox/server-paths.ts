/** Where the department's servers answer. An address below them never falls back to the start page. */
export const SERVER_PATHS = [
  '/mobile',
  '/DashBoard',
  '/pavexappsvc',
  '/harnel-services',
  '/PAVEX',
  '/YELT',
  '/yelt-gws',
  '/yelt-oauth2',
  '/yelt-ui',
  '/api',
  '/sandbox',
];
