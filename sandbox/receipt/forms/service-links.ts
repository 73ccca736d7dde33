/*
 * Serves a start page of cards and, for each card, a dashboard of grouped links. Everything comes
 * from `CARDS`: a card's id names its definition, the target of its row on the start page, and,
 * with ".svc" added, the search that fills it. Each form has just a hidden field and runs its
 * search on opening, so the links arrive as search results and not as part of the definition.
 */
import { block, found, rowAction } from './answers';
import type { Definition } from './definition';
import type { ServedForm } from './served-form';

/**
 * A group may lack a picture, and its `children` may be empty but not left out.
 */
interface LinkGroup {
  label: string;
  asset?: string;
  children: readonly { label: string; type: 'route' | 'link'; route: string }[];
}

/**
 * The id goes into the route unescaped, so a caller can add parameters to it, as the hospital's
 * link does with `&onloadData=`. Such a value must be encoded beforehand, because base64 may
 * contain "+", "/" and "=". `as const` keeps `type` a literal; as a plain string it would not fit
 * `LinkGroup`.
 */
const form = (label: string, id: string) => ({ label, type: 'route', route: `/ui?id=${id}` }) as const;
const site = (label: string, route: string) => ({ label, type: 'link', route }) as const;

/** Criteria that the form which opens has no place to show, but for the period. */
const HOSPITAL = encodeURIComponent(Buffer.from(JSON.stringify({ period: '12', officeId: '1501' })).toString('base64'));

/** One card each; "grant" finds a group by one of its links. */
const CARDS: readonly { id: string; title: string; groups: readonly LinkGroup[] }[] = [
  {
    id: 'pvx.services.payments',
    title: 'Payments',
    groups: [
      {
        label: 'After a payment',
        asset: 'pvx.menu.picture',
        children: [form('GRN status', 'pvx.grn.status'), form('Duplicate receipt', 'pvx.duplicate.receipt')],
      },
      {
        label: 'Look up',
        children: [
          form('Receipts', 'pvx.receipt.search'),
          form('Challans', 'pvx.challan.search'),
          form('Heads of the hospital in Howrah', `pvx.frequently.usedhoascreen&onloadData=${HOSPITAL}`),
          site('Treasury', 'https://treasury.example/'),
        ],
      },
      // Announced, but empty so far.
      { label: 'Refunds by post', children: [] },
    ],
  },
  {
    id: 'pvx.services.applications',
    title: 'আবেদন',
    groups: [
      { label: 'Ask for money', asset: 'pvx.menu.picture', children: [form('Apply for a grant', 'pvx.grant.apply')] },
      {
        label: 'Tell us',
        children: [
          form('Register a complaint', 'pvx.complaint.register'),
          site('Guidelines_for_complaints_about_payments_2025_final.pdf', 'https://treasury.example/guidelines'),
        ],
      },
    ],
  },
];

const SERVICES = 'pvx.services';

/** Nothing to fill in: the search runs when the form opens. */
const dashboard = (id: string, header: string): Definition => ({
  id,
  header,
  type: 'search',
  onload: `${id}.svc`,
  menuIcon: 'pvx.menu.picture',
  fields: [{ id: 'source', type: 'hidden', label: 'Source', seq: '1', mandatory: 'N' }],
});

/**
 * The definitions and the searches below are both made from `CARDS`, so a new card needs an entry
 * there and nothing else in this object.
 */
export const SERVICE_LINKS: ServedForm = {
  definitions: [dashboard(SERVICES, 'Services'), ...CARDS.map(({ id, title }) => dashboard(id, title))],
  searches: {
    // Must match the `onload` that `dashboard` builds from the same id, or the form would open
    // without its results.
    [`${SERVICES}.svc`]: () =>
      found([
        block(
          { disp: 'CARD', header: 'What would you like to do?', columns: ['Service', 'Action'] },
          CARDS.map(({ id, title }) => [title, rowAction({ icon: 'arrow_forward', kind: 'route', target: id })]),
        ),
      ]),
    ...Object.fromEntries(
      CARDS.map(({ id, groups }) => [`${id}.svc`, () => found([{ disp: 'LINK_DASH', results: groups }])]),
    ),
  },
};
