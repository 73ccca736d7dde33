const LONGEST_ENGINE_ID = 16;

/** Below ten to the tenth, so at most ten digits. */
export function tenDigitNumber(): number {
  return Math.floor(Math.random() * 1e10);
}

/** Names the browser tab that holds the portal. */
export function newTabId(): string {
  return Math.floor(Math.random() * 1e25).toPrecision(25);
}

/** Names the installation: it begins every request id. */
export function newEngineId(userAgent = navigator.userAgent): string {
  return `${tenDigitNumber()}_${browserCode(userAgent)}`;
}

/** Earlier releases stored longer ones, which the servers don't take. */
export function isEngineId(id: string | undefined): id is string {
  return id !== undefined && id !== '' && id.length <= LONGEST_ENGINE_ID;
}

type Words = readonly string[];

const tablet = (words: Words) => Boolean(words[12]) && !words[12].includes('Mobile');

/** What the user agent's words, counted from 0, contain. The first row that holds gives the code. */
const BROWSERS: readonly (readonly [code: string, parts: Record<number, string>, also?: (words: Words) => boolean])[] =
  [
    ['FF', { 7: 'Firefox' }],
    ['CR', { 10: 'Chrome' }, (words) => !words[12]],
    ['ECR', { 10: 'Chrome', 12: 'Edg' }],
    ['AMCR', { 2: 'Android', 11: 'Chrome', 12: 'Mobile' }],
    ['ATCR', { 2: 'Android', 11: 'Chrome' }, (words) => tablet(words) && !words[13]],
    ['ATE', { 2: 'Android', 11: 'Chrome', 13: 'EdgA' }, tablet],
    ['IPHCR', { 1: 'iPhone', 14: 'CriOS' }],
    ['IPDCR', { 1: 'iPad', 13: 'CriOS' }],
    ['MCR', { 1: 'Mac', 11: 'Chrome' }, (words) => !words[13]],
    ['MECR', { 1: 'Mac', 11: 'Chrome', 13: 'Edg' }],
    ['COSCR', { 2: 'CrOS', 9: 'Chrome' }],
    ['AMFF', { 1: 'Android', 3: 'Mobile', 6: 'Firefox' }],
    ['ATFF', { 1: 'Android', 3: 'Tablet', 6: 'Firefox' }],
    ['IPHFF', { 1: 'iPhone', 14: 'FxiOS' }],
    ['IPDFF', { 1: 'iPad', 14: 'FxiOS' }],
    ['MFF', { 9: 'Firefox' }, (words) => Boolean(words[1]) && words.includes('Mac')],
    ['IPHE', { 1: 'iPhone', 15: 'EdgiOS' }],
    ['IPDE', { 1: 'iPad', 14: 'EdgiOS' }],
    ['AME', { 2: 'Android', 13: 'EdgA' }],
    ['IPDSF', { 1: 'iPad', 16: 'Safari' }],
    ['IPHSF', { 1: 'iPhone', 16: 'Safari' }],
    ['MSF', { 1: 'Mac', 12: 'Safari' }],
  ];

/** Empty for a browser that no row knows. */
export function browserCode(userAgent: string): string {
  const words = userAgent.split(' ');
  const found = BROWSERS.find(
    ([, parts, also]) =>
      Object.entries(parts).every(([position, part]) => words[Number(position)]?.includes(part)) &&
      (also?.(words) ?? true),
  );
  return found?.[0] ?? '';
}
