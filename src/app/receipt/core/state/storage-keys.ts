import { KeyedStore, base64Json, json, text } from './keyed-store';
import type { P2MenuItem, P2Module, P2ModuleRow } from './menu-tree';
import type { P2SessionUser } from './session-user';

export interface BreadcrumbItem {
  url: string;
  label: string;
  isActive: boolean;
}

/** Session storage of the receipt and vendor portals. Digests are SHA-512 in lowercase hex. */
export const P2SessionKeys = {
  /** One-time password: its id, the server's message, the number it went to, its type, the typed code's digest. */
  o_data_1: text,
  o_data_2: text,
  o_data_3: text,
  o_data_4: text,
  o_data_5: text,

  /** Captcha: its id, its validity, the answer's digest. */
  c_data_1: text,
  c_data_2: text,
  c_data_3: text,

  /** Signed-in session: client id, access token's digest, role code, role description. */
  o_data_6: text,
  o_data_7: text,
  o_data_8: text,
  o_data_9: text,
  l_client_type: text,
  l_expires_in: text,
  l_created_at: text,
  u_data: base64Json<P2SessionUser>(),
  u_data_n: text,
  /** There is a token, but the user has yet to prove more or to choose a role: nobody is signed in. */
  signInPending: text,
  /** The high-security password's digest. */
  o_l_data: text,
  userSessionData: base64Json<P2SessionUser>(),

  u_modules: base64Json<P2ModuleRow[]>(),
  allModule: json<P2ModuleRow[]>(),
  pvxPublicNavMenu: base64Json<P2MenuItem[]>(),
  loginInFlag: text,
  /** The vendor portal itself signed this vendor in. Who used a form of the servers is none of its users. */
  vendorInFlag: text,
  /** The payment that this tab has shown as made, or as on its way. */
  settledPayment: text,
  /** For the next start of this tab alone: what is kept of a payer at the bank belongs to another tab. */
  goesOnElsewhere: text,
  hamburgerMenuDeatils: json<P2MenuItem[]>(),
  nestedModuleData: json<P2Module[]>(),
  breadcrumbItems: json<BreadcrumbItem[]>(),
  'l1-popup-dismissed': text,

  saveFlag: text,
  searchCriObject: json<unknown>(),
  searchResObj: json<unknown>(),
  prevUrl: text,
  uiName: text,
  Type: text,
};

/** Local storage of the receipt and vendor portals. */
export const P2LocalKeys = {
  'unique-tab-id': text,
  'p2-engine-id': text,
  firstLoad: text,
  /** The whole session storage, while the payer is at the bank; the next three stand beside it. */
  s_data: base64Json<Record<string, string>>(),
  /** What he pays, and when he left. */
  s_payment: json<{ id: string; time: number }>(),
  o_data_6: text,
  o_data_7: text,
  /** The refresh token's digest, which earlier releases left here. */
  o_r_data_1: text,
  'mobile-warning-dismissed': text,
  notificationChecked: text,
  /** The newest version that this installation was reloaded for. */
  'reloaded-for-version': text,
  'p2-payment-id': text,
  'p2-pid-timestamp': text,
};

export const p2Session = new KeyedStore(() => sessionStorage, P2SessionKeys);
export const p2Local = new KeyedStore(() => localStorage, P2LocalKeys);

/** Whether the servers hold a session for this tab, be it one that has yet to be proved. */
export function isSignedIn(): boolean {
  return p2Session.has('o_data_6') && p2Session.has('o_data_7');
}

/** Who is signed in: nobody, as long as more has to be proved. */
export function signedInUser(): P2SessionUser | undefined {
  return p2Session.has('signInPending') ? undefined : p2Session.get('u_data');
}
