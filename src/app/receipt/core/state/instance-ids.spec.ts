import { browserCode, newEngineId, newTabId } from './instance-ids';

const WEBKIT = 'AppleWebKit/537.36 (KHTML, like Gecko)';
const LINUX = `Mozilla/5.0 (X11; Linux x86_64) ${WEBKIT}`;
const WINDOWS = `Mozilla/5.0 (Windows NT 10.0; Win64; x64) ${WEBKIT}`;
const IPHONE = 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko)';

describe('ids of the installation and the tab', () => {
  it.each([
    ['FF', 'Mozilla/5.0 (X11; Ubuntu; Linux x86_64; rv:120.0) Gecko/20100101 Firefox/120.0'],
    ['CR', `${WINDOWS} Chrome/120.0 Safari/537.36`],
    ['ECR', `${WINDOWS} Chrome/120.0 Safari/537.36 Edg/120.0`],
    ['AMCR', `Mozilla/5.0 (Linux; Android 13; Pixel 7 Pro) ${WEBKIT} Chrome/120.0 Mobile Safari/537.36`],
    ['ATCR', `Mozilla/5.0 (Linux; Android 13; Galaxy Tab S8) ${WEBKIT} Chrome/120.0 Safari/537.36`],
    ['ATE', `Mozilla/5.0 (Linux; Android 13; Galaxy Tab S8) ${WEBKIT} Chrome/120.0 Safari/537.36 EdgA/120.0`],
    ['IPHCR', `${IPHONE} CriOS/120.0 Mobile/15E148 Safari/604.1`],
    ['MFF', 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10.15; rv:120.0) Gecko/20100101 Firefox/120.0'],
    ['IPHSF', `${IPHONE} Version/17.0 Mobile/15E148 Safari/604.1`],
    ['', LINUX],
  ])('knows "%s" by %s', (code, userAgent) => {
    expect(browserCode(userAgent)).toBe(code);
    expect(newEngineId(userAgent)).toMatch(new RegExp(`^\\d{1,10}_${code}$`));
  });

  it.each([0.5, 1e-9, 0])('always writes 25 digits for the tab', (drawn) => {
    vi.spyOn(Math, 'random').mockReturnValue(drawn);
    expect(newTabId().replace(/^0\.|\./, '')).toMatch(/^\d{24,25}$/);
    vi.restoreAllMocks();
  });
});
