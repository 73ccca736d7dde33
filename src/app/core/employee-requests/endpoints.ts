export interface Endpoint {
  method: 'GET' | 'POST';
  root: 'server' | 'pavex' | 'none';
  path: string;
  /**
   * What follows the path: the call's id and the tail, the tail alone, or nothing.
   * "given": the caller's record holds the whole address.
   */
  ending: 'id' | 'tail' | 'bare' | 'given';
  auth: boolean;
  /** Milliseconds, or the time-out that the server's configuration sets. */
  timeout: 'server' | 120000;
  reply: 'json' | 'raw';
  /** Goes on when its page is left. */
  keepalive?: boolean;
}

const row = (path: string, differences: Partial<Endpoint> = {}): Endpoint => ({
  method: 'POST',
  root: 'server',
  path,
  ending: 'id',
  auth: true,
  timeout: 'server',
  reply: 'json',
  ...differences,
});

const open = { auth: false } as const;
const gateway = (operation: string, timeout: Endpoint['timeout'] = 'server') =>
  row('/app/ws/gateway/r/p/' + operation, { ending: 'tail', timeout });

export const ENDPOINTS = {
  GET_CONFIGURATION: row('/app/ws/lov/r/p/appSplash', { ending: 'tail', auth: false }),
  GET_PAVEX_CONFIGURATION: row('/config/fetchConfig.html', { root: 'pavex', ending: 'bare', auth: false }),

  GENERATE_OTP: row('/app/act/ws/otp/gen', open),
  PERFORM_REGISTRATION: row('/app/act/ws/reg/save', open),
  PERFORM_LOGIN: row('/auth/ws/auth/token', open),
  DEVICE_UPDATE: row('/auth/ws/auth/device', open),
  PERFORM_LOGOUT: row('/auth/ws/auth/logout', { keepalive: true }),
  MPIN_REQUEST: row('/app/act/ws/profile/mpin', open),
  LINK_USER_PROFILE: row('/app/act/ws/profile/link'),
  UPDATE_PROFILE: row('/app/act/ws/profile/updt'),

  GET_MODULES: row('/app/ws/ui/m/p'),
  GET_LOV: row('/app/ws/lov/r/p'),
  GET_NOTIFICATIONS: row('/app/ws/lov/r/p'),
  GET_TRAVEL_TYPE: row('/app/ws/lov/r/p/getTravelTypeIdForTour', { ending: 'tail' }),

  REPORT_FIELDS: row('/app/ws/ui/g', { method: 'GET' }),
  GET_REPORT_RESULT: row('/app/ws/q/r/p'),
  GET_REPORT_DOWNLOAD: row('/app/ws/q/d/p', { reply: 'raw' }),
  GENERATE_REPORT: row('', { method: 'GET', root: 'none', ending: 'given', reply: 'raw' }),

  UPLOAD_FILE: row('/app/doc/ws/file/upld', { timeout: 120000 }),
  DOWNLOAD_FILE: row('/app/doc/ws/file/dwnld/p', { timeout: 120000, reply: 'raw' }),
  GET_FILE_LIST: row('/app/doc/ws/file/list'),
  DELETE_FILE: row('/app/doc/ws/file/del'),

  LEAVE_EMPLOYEE_DETAILS: gateway('lvEmpDtls', 120000),
  PREV_LEAVE_DETAILS: gateway('prevLeaveDetails', 120000),
  APPLY_LEAVE: gateway('submitLeave', 120000),
  STATION_LEAVE: gateway('submitStationLeave', 120000),
  APPLY_JOINING_REPORT: gateway('submitJoiningReport', 120000),
  GET_LEAVE_DETAILS: gateway('searchLeaveDetails', 120000),
  GET_STATION_LEAVE_DETAILS: gateway('searchStationLeaveDetails', 120000),
  GET_JOINING_REPORT_DETAILS: gateway('searchJoiningReportDetails', 120000),
  LEAVE_FORWARD_LIST: gateway('fetchSanctioningAuthority', 120000),
  LEAVE_FORWARD_PA_LIST: gateway('fetchPermissionAuthority', 120000),
  APPLY_GPF: gateway('loangpfSave', 120000),
  APPLY_FESTIVAL: gateway('loanFesSave', 120000),
  SANCTION_GPF: gateway('sanctionGpf', 120000),
  LOAN_FORWARD_LIST: gateway('fetchData', 120000),
  SAVE_TOUR: gateway('saveTourApplication'),
  INBOX_TOUR: gateway('searchTourApplicationDetailsFromInbox'),
  FETCH_FOWRADING_LIST: gateway('fetchTheForwardingAuthorityListTour'),
  APPLY_TRANSFER: gateway('saveTransferApplication'),
  GET_TRANSFER_DETAILS: gateway('searchTransferApplicationDtlFromInbox'),
  TRANSFER_FORWARD_LIST: gateway('fetchTheForwardingAuthorityListForTransfer'),
  SAVE_HTCLTCTC: gateway('saveLtcHtcTcApplication'),
  SAVE_PASSENGERLIST: gateway('saveLtcHtcTcAppRelationShipDetails'),
  GET_TRAVEL_DETAILS: gateway('searchLtcHtcTcApplicationDetailsFromInbox'),
  GET_PASSENGER_DETAILS: gateway('searchPassengerDetails'),
} as const satisfies Record<string, Endpoint>;

export type ServiceType = keyof typeof ENDPOINTS;
