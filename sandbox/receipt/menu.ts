/*
 * Serves the portal's menus as table rows, where a row belongs under the one whose s_menu_text
 * equals its s_menu_parent. One call gives the public menu or that of a named role, one the extra
 * rows for signed-in members of the public, and one a role's menu after a proven number and, for
 * some roles, an elevated session. The request or a header merely picks a role, and the session
 * must hold it. The elevation compared here is what the sign-in endpoints stored on the session.
 */
import { isDeepStrictEqual } from 'node:util';
import { Endpoint, success } from '../endpoint';
import { ICON } from './assets';
import { Fault, portalEndpoint, RECEIPT, SITE } from './portal-endpoint';

/**
 * Only the icon is required. Entries of type 'parent' have no route and are named as s_menu_parent
 * by other rows, while a 'downloadServiceCall' carries service and payLoad in place of a route.
 */
interface Entry {
  icon: string;
  route?: string;
  type?: string;
  service?: string;
  payLoad?: object;
}

/** A row in the form of the server's table: the entry is JSON with backquotes. */
const row = (s_menu_text: string, s_menu_parent: string, entry: Entry | string, s_desc = '') => ({
  s_menu_text,
  s_menu_parent,
  s_menu_icon: typeof entry === 'string' ? '' : ICON + entry.icon,
  s_desc,
  s_data: typeof entry === 'string' ? entry : JSON.stringify([entry]).replaceAll('"', '`'),
});

/**
 * Has no leading slash, unlike the routes in the menus and the paths given to portal().
 */
export const CHALLAN_PATH = 'api/json/rt/dn/p/gtw.pavex.download.challan';

/** In the order of their addresses. */
const TABLES = [
  'Officers',
  'Mail Addresses of Modules',
  'Officers of Departments',
  'Officers of Banks',
  'Net Banking',
  'Over the Counter',
  'Debit Card',
  'Gateway: Net Banking',
  'Gateway: Companies',
  'Gateway: Debit Card',
  'Gateway: Credit Card',
];

/**
 * Rows are tied together by their texts alone, so whoever renames 'Payments' must rename it in the
 * second argument of its children, too. The TABLES rows count from one: index 0, 'Officers', leads
 * to table1 and index 10, 'Gateway: Credit Card', to table11. The last row passes a string, which
 * row() hands on unchanged, so its s_data is broken JSON and its s_menu_icon stays empty.
 */
const PUBLIC_MENU = [
  row('My Receipts', 'Toolbar', { icon: 'receipt', route: '/ui?id=pvx.receipt.search' }),
  row('Payments', 'Dashboard', { icon: 'payment', type: 'parent' }),
  row('Make Payment', 'Payments', { icon: 'fast_forward', route: '/p2-payment' }),
  row('GRN Status', 'Payments', { icon: 'search', route: '/ui?id=pvx.grn.status' }),
  row('Search Receipts', 'Payments', { icon: 'receipt', route: '/ui?id=pvx.receipt.search' }),
  row('Receipt Register', 'Payments', { icon: 'list', route: '/ui?id=pvx.receipt.register' }),
  row('Refund Status', 'Payments', { icon: 'undo', route: '/ui?id=pvx.refund.search' }),
  row('Refund Orders', 'Payments', { icon: 'lock', route: '/ui?id=pvx.refund.orders' }),
  row('Register a Complaint', 'Dashboard', { icon: 'feedback', route: '/ui?id=pvx.complaint.register' }),
  row('Applications', 'Dashboard', { icon: 'assignment', type: 'parent' }),
  row('Bill Entry', 'Applications', { icon: 'receipt', route: '/ui?id=pvx.bill.items' }),
  row('Apply for a Grant', 'Applications', { icon: 'money', route: '/ui?id=pvx.grant.apply' }),
  row('Duplicate Receipt', 'Applications', { icon: 'file_copy', route: '/ui?id=pvx.duplicate.receipt' }),
  row('Sent Forms', 'Applications', { icon: 'send', route: '/ui?id=pvx.forms.sent' }),
  row('All Services', 'Applications', { icon: 'apps', route: '/ui?id=pvx.services' }),
  row('Circulars', 'Dashboard', { icon: 'description', route: '/p2-static/circular' }),
  row('চালান অনুসন্ধান', 'Dashboard', { icon: 'search', route: '/ui?id=pvx.challan.search' }),
  row('Sample Challan', '0', {
    icon: 'get_app',
    type: 'downloadServiceCall',
    service: CHALLAN_PATH,
    payLoad: { q: 'sample' },
  }),
  row('User Guidelines', '0', { icon: 'help', route: 'https://guides.example/pavex.pdf' }),
  row('Know your Service / Head of Account', '0', { icon: 'search' }),
  row('Information', '0', { icon: 'info', type: 'parent' }),
  row('Guidelines', 'Information', { icon: 'description', route: '/p2-static/guideline' }),
  row('Questions and Answers', 'Information', { icon: 'help', route: '/p2-faq' }),
  row('About the Portal', 'Information', { icon: 'info', route: '/p2-aboutUs' }),
  row('Contact', 'Information', { icon: 'phone', route: '/p2-contact/1' }),
  row('Officers and Banks', '0', { icon: 'list', type: 'parent' }),
  ...TABLES.map((name, index) =>
    row(name, 'Officers and Banks', { icon: 'list', route: `/p2-tables/table${index + 1}` }),
  ),
  row('Help Desk', '0', { icon: 'phone', route: '/p2-helpDesk', service: '' }),
  row('Cannot be read', 'Dashboard', '[{`icon`:'),
];

/** What the public sees once signed in. The last row stands in the public menu, too. */
const LOGGED_IN_MENU = [
  row('My Profile', 'logged in menu', { icon: 'person', route: '/p2-profile' }, 'Look at your data and change them'),
  row(
    'Pay Again',
    'logged in menu',
    { icon: 'history', route: '/p2-payment/repay' },
    'From a payment that you have made',
  ),
  row('Register a Complaint', 'logged in menu', { icon: 'feedback', route: '/ui?id=pvx.complaint.register' }),
];

/**
 * Brings its own parent row, since 'Reports' is not in the public menu and 'Receipt Register'
 * would otherwise name a parent that is not there.
 */
const REPORTS = [
  row('Reports', 'Dashboard', { icon: 'assessment', type: 'parent' }),
  row('Receipt Register', 'Reports', { icon: 'list', route: '/ui?id=pvx.receipt.register' }),
];

/**
 * Like the reports, it carries the parent that its refund and duplicate rows name. 'Sample
 * Challan' stands under 'Dashboard' here, but under '0' in the public menu.
 */
const DEPARTMENT = [
  row('Receipts', 'Dashboard', { icon: 'receipt', route: '/ui?id=pvx.receipt.search' }, 'Find and edit receipts'),
  row(
    'Bills',
    'Dashboard',
    { icon: 'description', route: '/ui?id=pvx.bill.search' },
    'Enter bills and go on with them',
  ),
  row('Demands', 'Dashboard', { icon: 'list', route: '/ui?id=pvx.demand.search' }, 'Correct many demands at once'),
  row(
    'Recovery Heads',
    'Dashboard',
    { icon: 'account_balance', route: '/p2-recovery-head' },
    'Heads of account that recoveries go to',
  ),
  row('রসিদ ও ফেরত', 'Dashboard', { icon: 'undo', type: 'parent' }, 'চালান এবং ফেরতের আবেদন'),
  row('Refund Status', 'রসিদ ও ফেরত', { icon: 'undo', route: '/ui?id=pvx.refund.search' }),
  row('Duplicate Receipt', 'রসিদ ও ফেরত', { icon: 'file_copy', route: '/ui?id=pvx.duplicate.receipt' }),
  row('Sample Challan', 'Dashboard', {
    icon: 'get_app',
    type: 'downloadServiceCall',
    service: CHALLAN_PATH,
    payLoad: { q: 'sample' },
  }),
];

/**
 * The same register as among the reports, but placed right under 'Dashboard', so no parent row has
 * to come along.
 */
const ADMINISTRATION = [
  row(
    'Receipt Register',
    'Dashboard',
    { icon: 'list', route: '/ui?id=pvx.receipt.register' },
    'Receipts of all offices',
  ),
];

/** What roles see beside the public menu. */
export const ROLE_MENUS: Readonly<Record<string, readonly object[]>> = {
  DPTU: DEPARTMENT,
  MIS: REPORTS,
  ADMN: ADMINISTRATION,
};
/** These need the second password. */
const ELEVATED = ['DEF', 'RDEF', 'LBA', 'ADMN', 'DPTADMN', 'REFADMN'];

export function menuEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);
  portal<{ roleAbbr?: string }>([RECEIPT, SITE], '/api/json/pvx.public.menu', { auth: true }, ({ req, session }) => {
    const { roleAbbr } = req;
    // Without a role the answer is the public menu, and the session is not looked at.
    if (roleAbbr === undefined) return success(PUBLIC_MENU);
    // A missing session ends in the same fault as a role that the user does not hold, as the
    // optional chain then yields undefined.
    if (!session?.user.roles.some((role) => role.roleAbbr === roleAbbr)) throw new Fault(`no role ${roleAbbr}`);
    // A role that is held but has no menu, such as PUBL, gets an empty list and not a fault.
    return success(ROLE_MENUS[roleAbbr] ?? []);
  });

  portal([RECEIPT], '/api/json/pvx.loggedin.menu', { auth: true }, ({ session }) => {
    if (!session?.user.roles.some(({ roleAbbr }) => roleAbbr === 'PUBL')) throw new Fault('nobody of the public');
    return success(LOGGED_IN_MENU);
  });

  // The role comes in the api-urole header, because the body is taken up by the elevation request.
  // Three checks follow one another: the session holds the role, the proven number is the user's
  // own, and the body fits the role. A fault in one of them ends the call before a menu is chosen.
  portal<object>([RECEIPT], '/api/json/pvx.menu', { auth: true, proof: 'code' }, (call) => {
    const { req, session, provenNumber, headers } = call;
    const role = session?.user.roles.find(({ roleAbbr }) => roleAbbr === headers['api-urole'])?.roleAbbr;
    if (!session || !role) throw new Fault(`no role ${headers['api-urole']}`);
    if (session.user.mobileNo !== provenNumber) throw new Fault('another number than the code was sent to');
    // Roles in ELEVATED must repeat the request that elevated the session, the others must send an
    // empty record. For DPTU, {} passes and { id: 'x' } does not. ADMN has to send the same id,
    // key and l2key again, and pavexUserId if it was sent then.
    const elevation = ELEVATED.includes(role) ? session.elevation : {};
    if (!isDeepStrictEqual(req, elevation)) throw new Fault('no elevated token, or another request');
    // DEF, for one, can pass all the checks and still have no entry in ROLE_MENUS, so it gets an
    // empty list.
    return success(ROLE_MENUS[role] ?? []);
  });
}
