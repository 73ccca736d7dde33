import { rows, textsOf } from '../../core/request/answer';

export interface YeltMenuItem {
  menuLabel: string;
  menuSubtitle: string;
  /** An address of the app, or of a page outside when the type is "link". */
  redirectTo: string;
  /** "route" or "link". */
  type: string;
}

/** For vendors to whom the servers give no menu. */
export const DEFAULT_MENU: readonly YeltMenuItem[] = [
  {
    menuLabel: 'Stamp Requisition',
    menuSubtitle: 'Use this menu to raise Stamp Requisition',
    redirectTo: '/yelt/ui?id=pvx.stamp.requisition.parent.screen',
    type: 'route',
  },
  {
    menuLabel: 'Pay Now',
    menuSubtitle: 'Make Payment for Existing Stamp Requisition',
    redirectTo: '/ui?id=pvx.stamp.requisition.make.payment.screen',
    type: 'route',
  },
  {
    menuLabel: 'Stamp Requisition History',
    menuSubtitle: '',
    redirectTo: '/yelt/ui?id=pvx.stamp.revised.history.screen',
    type: 'route',
  },
];

/** The profile has its own way in. */
const HIDDEN = 'Profile Management';

export function vendorMenuFrom(data: unknown): YeltMenuItem[] {
  return rows(data)
    .map((raw) => textsOf(raw, 'menuLabel', 'menuSubtitle', 'redirectTo', 'type'))
    .filter(({ menuLabel }) => menuLabel !== HIDDEN)
    .map((item) => ({ ...item, redirectTo: targetOf(item.redirectTo.trim()) }));
}

/** The servers leave out where the vendor portal's forms stand, but not in whole addresses and those of the password. */
function targetOf(address: string): string {
  const isWhole = !address || /^(\/|[a-z][a-z\d+.-]*:)/i.test(address);
  const isPassword = address.includes('set-vendor-pw') && !address.includes('ui?');
  return isWhole || isPassword ? address : `/yelt/${address}`;
}
