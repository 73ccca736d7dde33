import { URLMapping } from '../../core/navigation/url-mapping';

export interface ApplicationRoute {
  path: string;
  /** Ids of the server's menu entries of type "extform". */
  menuIds: readonly string[];
  /** Kinds of request in the inbox. */
  inboxCodes: readonly string[];
}

/** The application screens, and all that leads to them. */
export const APPLICATION_ROUTES: readonly ApplicationRoute[] = [
  { path: URLMapping.LEAVE, menuIds: ['submitLeave'], inboxCodes: ['LEAVEAPP'] },
  { path: URLMapping.STATION_LEAVE, menuIds: ['submitStationLeave'], inboxCodes: ['STATIONLEAVE'] },
  { path: URLMapping.JOINING_REPORT, menuIds: ['submitJoiningReport'], inboxCodes: ['LEAVEJOINING'] },
  { path: URLMapping.LOAN, menuIds: ['loanApply'], inboxCodes: ['LOANFEST', 'LOANPFAP'] },
  { path: URLMapping.TOUR, menuIds: ['saveTourApplication'], inboxCodes: ['TOURAPPLI'] },
  { path: URLMapping.TRANSFER_TA, menuIds: ['saveTransferApplication'], inboxCodes: ['TRANSAPPLI'] },
  { path: URLMapping.TRAVELCONC, menuIds: ['HTC-LTC-TC', 'saveLtcHtcTcApplication'], inboxCodes: ['LTCAPPLI'] },
];

/** The menu entry that leads out of the employee portal. */
export const RECEIPT_PORTAL_MENU_ID = 'pavexMakePayment';

export function isApplicationRoute(path: string | undefined): boolean {
  return APPLICATION_ROUTES.some((route) => route.path === path);
}
