/*
 * Describes the vendors that the sandbox knows and seeds the first ones. A `Vendor` is looked up
 * by mobile number and holds password and menu, while its `VendorUser` is the part that goes into
 * a session, from which `vendorOf` takes it back. The seeds differ so that each branch of the
 * sign-in has someone to take it: with a password, without one, an individual, and one without a
 * user.
 */
import { sha512 } from '../digest';
import { PASSWORD, PortalSession, User } from '../receipt/people';

export interface Vendor {
  /** Stamp vendor or individual. */
  readonly kind: 'V' | 'I';
  /**
   * Lookups take the first match, so a second vendor with the same number and kind would not be
   * found.
   */
  readonly mobile: string;
  /** None where the token server answers without one. */
  readonly user?: VendorUser;
  /** A digest. */
  password?: string;
  menu: readonly VendorMenuItem[];
}

export interface VendorUser extends User {
  id: string;
  userId: string;
  intVendorId: string;
}

export interface VendorMenuItem {
  menuLabel: string;
  menuSubtitle?: string;
  redirectTo?: string;
  type?: string;
}

/**
 * The member `intVendorId` tells vendors from other portal users; a session of another kind, or
 * none, gives undefined.
 */
export function vendorOf(session: PortalSession | undefined): VendorUser | undefined {
  const user = session?.user;
  return user && 'intVendorId' in user ? (user as VendorUser) : undefined;
}

/** The servers don't let this number in. */
export const REFUSED_NUMBER = '9100000005';

const VENDOR_ROLE = { roleId: '61', roleAbbr: 'VNDR', roleDesc: 'Stamp Vendor' };
const INDIVIDUAL_ROLE = { roleId: '62', roleAbbr: 'INDV', roleDesc: 'Individual' };

/**
 * Derives the ids from the number: one that ends in 002 gets `id` "002" and `intVendorId` "V002".
 * Requisitions and licences go by `intVendorId`, so seeded numbers need different last three
 * digits.
 */
const user = (number: string, firstName: string, lastName: string, role = VENDOR_ROLE): VendorUser => ({
  id: number.slice(-3),
  userId: number,
  intVendorId: `V${number.slice(-3)}`,
  uId: number,
  mobileNo: number,
  firstName,
  lastName,
  email: `vendor${number.slice(-1)}@example.org`,
  address: '3 Court Road',
  type: '70',
  roles: [role],
});

/**
 * Sent to the app as it stands: the "$id$" in an address is not filled in here, and one item has
 * no `type`.
 */
const MENU: readonly VendorMenuItem[] = [
  {
    menuLabel: 'Stamp Requisition',
    menuSubtitle: 'Ask for stamps, denomination by denomination',
    redirectTo: 'ui?id=pvx.stamp.requisition.parent.screen',
    type: 'route',
  },
  {
    menuLabel: 'Requisition History',
    menuSubtitle: 'Pay and follow what you have asked for',
    redirectTo: 'ui?id=pvx.stamp.revised.history.screen',
    type: 'route',
  },
  {
    menuLabel: 'My Profile',
    menuSubtitle: 'Your data and documents',
    redirectTo: 'ui?id=yelt.vendor.profile.screen',
    type: 'route',
  },
  { menuLabel: 'New Outlet', redirectTo: 'ui/upsert?id=yelt.vendor.record', type: 'route' },
  { menuLabel: 'Stamp Register', redirectTo: 'ui?id=yelt.stamp.register', type: 'route' },
  { menuLabel: 'Office Sign-In', redirectTo: 'ui/login?data=yelt.vendor.login', type: 'route' },
  { menuLabel: 'Change Password', redirectTo: 'set-vendor-pw?mob=$id$&mode=RESET', type: 'route' },
  { menuLabel: 'Stamp Rules', redirectTo: 'https://guides.example/stamps.pdf', type: 'link' },
  { menuLabel: 'Under Construction', redirectTo: 'ui?id=yelt.later' },
  { menuLabel: 'Profile Management', redirectTo: 'ui?id=yelt.vendor.profile.screen', type: 'route' },
];

/** What is known of each of them. */
export const USER_MEMBERS = Object.keys(user('', '', ''));

/**
 * Builds new vendors at each call, so passwords that were set since are gone after seeding again.
 */
export function seedVendors(): Vendor[] {
  const password = sha512(PASSWORD);
  // `more` is spread last, so an explicit `password: undefined` takes the default away.
  const vendor = (mobile: string, more: Partial<Vendor>): Vendor => ({
    kind: 'V',
    mobile,
    password,
    menu: [],
    ...more,
  });
  // The first vendor's `id` is his whole number, unlike that of the others, yet his `intVendorId`
  // stays "V001", to which the seeded requisition belongs.
  return [
    vendor('9100000001', { user: { ...user('9100000001', 'Gopal', 'Saha'), id: '9100000001' }, menu: MENU }),
    vendor('9100000002', { user: user('9100000002', 'শ্যামল', 'মুখোপাধ্যায়') }),
    vendor('9100000003', { user: user('9100000003', 'Ila', 'Basu'), password: undefined }),
    vendor('9100000004', {
      kind: 'I',
      user: user('9100000004', 'Jaya', 'Dutta', INDIVIDUAL_ROLE),
      password: undefined,
    }),
    vendor('9100000006', {}),
  ];
}
