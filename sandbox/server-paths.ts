/** Where the department's servers answer. An address below them never falls back to the start page. */
export const SERVER_PATHS = [
  '/mobile',
  '/DashBoard',
  '/pavexappsvc',
  '/harnel-services',
  '/PAVEX',
  '/yelt-gws',
  '/yelt-oauth2',
  '/api',
  '/sandbox',
];
