/*
 * Serves the texts, links, pictures and icon names that the portals fetch by asset id. The assets
 * are built once on loading, and one handler, registered under a path for each portal, looks them
 * up. Names under the icon prefix need no entry in the table.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Endpoint, Refusal, success } from '../endpoint';
import { portalEndpoint, RECEIPT, VENDOR } from './portal-endpoint';

/** Later than the configuration's `refresh_cache_if_older_than`. */
const GENERATED = 1750000000;

/**
 * Encoded as base64 like the HTML assets, whereas icons and the picture are sent as plain text.
 */
const json = (content: unknown) => ({
  a_type: 'JSON',
  a_content: Buffer.from(JSON.stringify(content)).toString('base64'),
});

/**
 * Read on loading, so a changed file shows only after a restart. The path is relative to this
 * module, not to the working directory.
 */
const html = (file: string) => ({
  a_type: 'HTML',
  a_content: readFileSync(join(import.meta.dirname, file), 'base64'),
});

/**
 * The encoding matters: a bare # in the fill colour would start a fragment and cut the picture
 * short.
 */
const PICTURE =
  'data:image/svg+xml,' +
  encodeURIComponent(
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48"><circle cx="24" cy="24" r="22" fill="#00504f"/></svg>',
  );

const ASSETS: Readonly<Record<string, { a_type: string; a_content: string }>> = {
  'pvx.toolbar': json([
    { displayName: 'About Us', iconName: 'info', route: '/p2-aboutUs', children: [] },
    { displayName: 'Go to PAVEX 1.0', iconName: 'launch', link: 'https://pavex1.example/', children: [] },
  ]),
  'pvx.footer.links': json([
    { label: 'Treasury', type: 'link', link: 'https://treasury.example/' },
    { label: 'FAQ', type: 'route', route: '/p2-faq' },
    { label: 'Back to top', type: 'top' },
  ]),
  'mkavo.privacy.policy': html('privacy-policy.html'),
  'pvx.terms.and.conditions': html('terms.html'),
  'pvx.menu.picture': { a_type: 'avtar', a_content: PICTURE },
  'pvx.menu.icon': { a_type: 'icon', a_content: 'payment' },
  'pavex.ic.role.avtar': { a_type: 'icon', a_content: 'person' },
};

/** Before the name of an icon. */
export const ICON = 'pvx.icon.';

/**
 * 'pvx.icon.payment' gives the icon 'payment'. A missing id becomes '', which has no entry and
 * ends in the refusal below.
 */
function assetOf(id = '') {
  return id.startsWith(ICON) ? { a_type: 'icon', a_content: id.slice(ICON.length) } : ASSETS[id];
}

export function assetEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);
  const serve = (root: string, path: string) =>
    portal([root], path, { method: 'GET', bare: true, bodiless: true }, ({ query }) => {
      const asset = assetOf(query['asset_id']);
      if (!asset) throw new Refusal(`E404:No asset "${query['asset_id']}"`);
      return success([asset], { genTime: `x|${GENERATED}` });
    });
  serve(RECEIPT, '/api/json/g/pvx.get.avatar');
  serve(VENDOR, '/api/json/g/yelt.get.avatar');
}
