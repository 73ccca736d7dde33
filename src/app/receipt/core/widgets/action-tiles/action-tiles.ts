/*
 * Lists the home page's tiles as plain data, in the order in which they are shown. A tile has
 * either a `route` to open or an `action` that the tiles component carries out itself. The first
 * place counts: that tile gets the `lead` class, and the component's projected content follows it.
 */
import {
  mdiBellRing,
  mdiChartBox,
  mdiChartBoxPlusOutline,
  mdiCreditCardFast,
  mdiFileSearch,
  mdiHelpRhombus,
  mdiOfficeBuildingCog,
  mdiReceiptTextCheck,
  mdiStarBoxMultiple,
} from '@mdi/js';

export interface ActionTile {
  /**
   * Must be unique, as the template tracks the tiles by it.
   */
  label: string;
  icon: string;
  toolTip: string;
  /** A screen, with the crumb that it gets when its route has none. */
  route?: string;
  /**
   * Without one, as for `Pay Now`, the component passes an empty string on.
   */
  crumb?: string;
  /**
   * Wins over `route`: the component looks at it first and opens an entry only if no branch fits.
   * A new value therefore needs a branch in its `open`, or the click ends up opening an entry that
   * may have no route.
   */
  action?: 'serviceSearch' | 'notifications' | 'statistics';
  /** Shakes, the notifications until they have been looked at. */
  shakes?: boolean;
  /**
   * The tile is rendered in any case; this merely adds the class `narrow-only` for the styles.
   */
  narrowOnly?: boolean;
}

export const ACTION_TILES: readonly ActionTile[] = [
  {
    label: 'Pay Now',
    icon: mdiCreditCardFast,
    toolTip: 'Make tax and non-tax payments easily',
    route: '/p2-payment',
    shakes: true,
  },
  {
    label: 'GRN Status',
    icon: mdiReceiptTextCheck,
    toolTip: 'Check status and generate challan for past transactions',
    route: '/ui?id=pvx.grn.status',
    crumb: 'GRN Status',
  },
  {
    label: 'Challan Search',
    icon: mdiFileSearch,
    toolTip: 'Search for past transactions using various parameters',
    route: '/ui?id=pvx.challan.search',
    crumb: 'Challan Search',
  },
  {
    label: 'Know Your Service',
    icon: mdiHelpRhombus,
    toolTip: 'Identify the service and head of account you want to make a payment for',
    action: 'serviceSearch',
    crumb: 'Know Your Service/Head of Accounts',
  },
  {
    label: 'Frequently Used Services',
    icon: mdiStarBoxMultiple,
    toolTip: 'The most popular heads of account against which payments are made in PAVEX',
    route: '/ui?id=pvx.frequently.usedhoascreen',
    crumb: 'Frequently Used Head of Accounts',
  },
  {
    label: 'Departmental Activities',
    icon: mdiOfficeBuildingCog,
    toolTip: 'For Departmental Administrators to generate reports and view latest statistics',
    route: '/ui/login?data=pvx.department.login',
    crumb: 'Departmental Activities',
  },
  {
    label: 'Latest Notifications',
    icon: mdiBellRing,
    toolTip: 'Latest PAVEX Notifications',
    action: 'notifications',
    shakes: true,
  },
  { label: 'Statistics', icon: mdiChartBox, toolTip: 'Check PAVEX Statistics Data', action: 'statistics' },
  {
    label: 'Graphical Reports',
    icon: mdiChartBoxPlusOutline,
    toolTip: 'View reports dashsboard',
    route: '/graph-dashboard',
    narrowOnly: true,
  },
];
