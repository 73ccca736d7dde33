/** Addresses of the environment record. */
type Root =
  'p2baseUrl' | 'baseUrl' | 'rootUrl' | 'baseUrlYelt' | 'baseUrlYeltGws' | 'baseUrlYeltOAuth' | 'publishAddress';

/**
 * One operation: where it goes, how it is asked and how its reply is read. The address is the
 * root, then `path` with its braces filled, then the tail if there is one. For the source mpvx,
 * the request id 7_CR_0.19.0_5 and the time 99, GENERATE_CAPTCHA ends in
 * /api/captcha/gen/g/mpvx/7_CR_0.19.0_5/99. YELT_SET_PW has no tail and ends with its path. Paths
 * begin with a slash, except the empty one of DOWNLOAD_FILE_TYPE1, where the call brings the
 * address.
 */
export interface P2Endpoint {
  /**
   * What a GET asks for has to fit into its address. FETCH_MASTER_FIELDS therefore puts `req` of
   * the body into its path, where "a/../b" becomes the one segment a%2F..%2Fb, and
   * DOWNLOAD_FILE_URL turns `req` into a query after the tail: { q: "a,b" } gives ?q=a%2Cb.
   * Changing a row from POST to GET takes more than this field if its service reads a body.
   */
  method: 'GET' | 'POST';
  /** The portal's own root unless named; "given" where the call brings the whole address. */
  root?: Root | 'given';
  /** Names in braces stand for what the call brings. */
  path: string;
  /** Ends in source, request id and time. */
  tail: boolean;
  /** Always carries the session headers; others do once there is a session, a code or a captcha. */
  auth: boolean;
  /**
   * "raw" belongs to the download rows. FileTransfer takes the file's name and type from the
   * reply's headers and its content from the bytes, and it looks into the same bytes for a
   * refusal, which may come with status 200 in place of the file. Two of these rows wait 120000
   * milliseconds, while DOWNLOAD_FILE_URL keeps the usual 60000.
   */
  reply: 'json' | 'raw';
  /** Milliseconds. */
  timeout: number;
  /** Where a phone asks in another way. */
  onDevice?: { method: 'GET' | 'POST'; accept: string };
}

/**
 * Fills in what most operations share, so that a row states just its path and what differs.
 * FETCH_STATES becomes a POST with a tail, a JSON reply, 60000 milliseconds and no forced session
 * headers. The differences are spread last and win; a field given as undefined would wipe out its
 * default, too. `root` has no default here, which leaves the choice to the portal: the path of
 * AUTH_LOGOUT goes under /PAVEX/v2/svc in the receipt portal and under /yelt-oauth2 in the vendor
 * portal.
 */
const row = (path: string, differences: Partial<P2Endpoint> = {}): P2Endpoint => ({
  method: 'POST',
  path,
  tail: true,
  auth: false,
  reply: 'json',
  timeout: 60000,
  ...differences,
});

/** Every server operation of the receipt portal. Those without a row have no address: they can't be sent. */
export const P2_ENDPOINTS = {
  LOG_DATA: null,
  GET_PAVEX_CONFIGURATION: row('/api/json/pvx.config'),
  GET_CAROUSEL_ITEMS: row('/api/json/pvx.carousel'),
  GET_NOTIFICATIONS: row('/api/json/PAVEX_notifications_alpha'),
  GENERATE_CAPTCHA: row('/api/captcha/gen/g', { method: 'GET' }),
  VERIFY_MOBILENOFORREGISTRATION: row('/api/json/pvx.reg.mvalidation', { auth: true }),
  FETCH_SECURITYQS: row('/api/json/pvx.sq'),
  FETCH_STATES: row('/api/json/pvx.state'),
  GOVT_ID_TYPE: row('/api/json/pvx.govt.id'),
  FETCH_DISTRICTS: row('/api/json/pvx.districts'),
  GENERATE_OTP: row('/api/otp/gen/otp'),
  SUBMIT_REGISTRATION: row('/api/json/pvx.reg.upsrt', { auth: true }),
  FETCH_TERMS: row('/api/json/pvx.terms'),
  GET_ABOUTUS: row('/api/json/PAVEX2_HOMEPAGE_ABOUTUS'),
  GET_DEPARTMENTS_LIST: null,
  GET_ORGANIZATIONS_LIST: row('/api/json/pvx.organization.list'),
  GET_RESTRICTED_SERVICES_LIST: row('/api/json/pvx.restricted.services'),
  GET_SERVICES_LIST: row('/api/json/pvx.servNameList'),
  GET_SUB_SERVICES_LIST: row('/api/json/pavex_sub_service'),
  GET_HELPDESK: row('/api/json/PAVEX2_HOMEPAGE_HELPDESK'),
  GET_FAQ_PAVEX: row('/api/json/PAVEX2_HOMEPAGE_FAQ_PAVEX'),
  GET_FAQ_SBI: row('/api/json/PAVEX2_HOMEPAGE_FAQ_SBI'),
  GET_TABLE_EGOV_OFFICER: row('/api/json/PAVEX2_HOMEPAGE_TABLE_LIST_OFFICER'),
  GET_TABLE_EGOV_MODULE_MAIL: row('/api/json/PAVEX2_HOMEPAGE_TABLE_LIST_MODULE_MAIL'),
  SUBMIT_RESETPWD: row('/api/json/pvx.fgp.updt', { auth: true }),
  GET_TABLE_NODAL_GOVT: row('/api/json/PAVEX2_HOMEPAGE_TABLE_NODAL_GOVT'),
  GET_TABLE_NODAL_BANK: row('/api/json/PAVEX2_HOMEPAGE_TABLE_NODAL_BANK'),
  VIEW_SNAPSHORT_BANK_MASTER_TABLE: row('/api/json/PAVEX_BANK_MASTER_VIEW_SEARCH'),
  GET_GENERIC_SERVICE: row('/{id}'),
  SAVE_MASTER_DETAILS: row('/api/json/PAVEX2_BANK_DETAILS_MASTER_UPSERT'),
  FETCH_MASTER_FIELDS: row('/api/ui/g/{req}', { method: 'GET' }),
  FETCH_GET_LOV: row('/api/json/{id}'),
  GET_GENERIC_SERVICE_UI: row('/{id}'),
  GET_CIRCULAR_PAVEX: row('/api/json/PAVEX2_HOMEPAGE_CIRCULAR'),
  UPDATE_PROFILE_VIEW: row('/api/json/pvx.userprofile.view'),
  UPDATE_PROFILE: row('/api/json/pvx.reg.upsrt'),
  GET_TABLE_BANKS: row('/api/json/PAVEX2_HOMEPAGE_TABLE_LIST_BANKS'),
  GET_GENERIC_SERVICE_VIEW: row('/api/q/r/p/{id}'),
  GET_LOGIN_AUTH: row('/oauth2/api/auth/token/pvx', { auth: true }),
  GET_MODULE_ROLE_WISE: row('/api/json/pvx.menu', { auth: true }),
  GET_REPORTS_LIST: row('/api/json/pvx.fetch.screenlist'),
  RESEND_OTP: row('/api/otp/resend/p'),
  DOWNLOAD_FILE: row('/{id}', { reply: 'raw', timeout: 120000 }),
  UPLOAD_FILE: row('/{id}'),
  FETCH_ONCHANGE_GENERIC_UI_DATA: row('/api/json/{id}'),
  GET_EXTERNAL_PAYMENT_PACKET: row('/api/json/rt/p/gtw.pavex.ext.pymt.dtls'),
  GET_PAYMENT_USER_TYPE: row('/api/json/rt/p/gtw.payment.dynfields.usertypelist'),
  GET_PAYMENT_DYNAMIC_FIELDS_AFTER_USERTYPE_SELECTED: row('/api/json/rt/p/gtw.payment.dynfields.usertypeonchange'),
  GET_PAYMENT_DYNAMIC_FIELDS_CHALLAN: row('/api/json/rt/p/gtw.payment.dynfields.challanfields'),
  GET_PAYMENT_DYNAMIC_QUERY_RESULT: row('/api/json/rt/p/gtw.payment.dynfields.querydtls'),
  GET_PAYMENT_SUBSERVICE_LIST: row('/api/json/rt/p/gtw.payment.subservice'),
  GET_PAYMENT_SUBSERVICE_HOA: row('/api/json/rt/p/gtw.payment.subservice.hoadtls'),
  LOAD_ASSET: row('/api/json/g/pvx.get.avatar/{src}/{appVersion}/1000000000000', { method: 'GET', tail: false }),
  GET_PAYMENT_MODES_LIST: row('/api/json/pvx.payment.paymentmodes'),
  GET_BANKS_FOR_PAYMENT_MODE: row('/api/json/pvx.payment.bank'),
  GET_USER_IP_ADDRESS: row('/api/q/r/i/ipstr', { method: 'GET' }),
  GENERATE_GRN: row('/api/json/rt/p/gtw.grn.gen'),
  FETCH_BANK_REDIRECTION_DETAILS: row('/api/json/rt/p/gtw.pavex.to.bank'),
  LOOKUP_PAYMENT_RESULT: row('/api/json/pvx.payment.status.lookup'),
  MPAVEX_POLLING_PAYMENT_STATUS: row('/api/json/gtw.pavex.pollrespmkavo'),
  PAY_WITHOUT_REG_MOBILE_VALIDATION: row('/api/json/pvx.payment.withoutreg.mvalidation', { auth: true }),
  GET_PUBLIC_MENU: row('/api/json/pvx.public.menu', { auth: true }),
  GET_LOGGEDIN_MENU: row('/api/json/pvx.loggedin.menu', { auth: true }),
  PAYMENT_RESULT_HANDSHAKE: row('/api/json/rt/p/gtw.pavex.finalresponse'),
  CHECK_SESSION_AUTH_DETAILS: row('/api/json/pvx.auth.check', { auth: true }),
  GET_DAILY_STATISTICS: row('/api/json/pvx.latest.statistics', { auth: true }),
  FETCH_STATISTICS: row('/api/json/rt/p/gtw.pavex.statistics'),
  AUTHENTICATE_DEPT_CREDENTIALS: row('/api/json/pvx.auth.2', { auth: true }),
  FETCH_GENDERS: row('/api/json/pvx.gender.list', { auth: true }),
  GET_CRITICAL_NOTIFICATIONS: row('/api/json/pvx.critical.notifications', { auth: true }),
  VERIFY_MOBILENOFORLOGIN: row('/api/json/pvx.login.mvalidation'),
  REPAY_FETCH_PAYMENT_PACKET: row('/api/json/pvx.repay.fetch.payment.details', { auth: true }),
  INJECT_VALUES_INTO_SESSION: row('/oauth2/api/auth/info/in/12345', { auth: true }),
  PAYMENT_DEPT_AUTHENTICATION: row('/api/json/pvx.payment.dept.authentication', { auth: true }),
  SUBMIT_L2PWD: row('/api/json/pvx.admin.l2.pswd.update', { auth: true }),
  GET_ADMINPW_AUTH: row('/oauth2/api/auth/token/pvx.auth.elevate.20', { auth: true }),
  TESTBANK_PAYMENT_RESULT_HANDSHAKE: row('/api/json/rt/p/gtw.pavex.testbank.finalresponse'),
  AUTH_LOGOUT: row('/oauth2/api/auth/logout/pvx', { auth: true }),
  AUTH_REFRESH_SESSION: row('/oauth2/api/auth/refresh/pvx'),
  FETCH_QUIBON_SSO_DTLS: row('/api/json/rt/p/gtw.pvx.quibon.sso'),
  FETCH_SPECIAL_MSG_FOR_DEPT: row('/api/json/pvx.payment.dept.specialmsg'),
  GET_CAROUSEL_DYNAMIC_NOTIFICATIONS: row('/api/json/pvx.homepage.carousel.notifications'),
  DOWNLOAD_FILE_URL: row('/{url}', {
    auth: true,
    method: 'GET',
    reply: 'raw',
    onDevice: { method: 'GET', accept: 'application/pdf' },
  }),
  YELT_REGISTRATION: row('/api/json/gtw.yelt.reg.save.service'),
  YELT_VALIDATE_MOB: row('/api/json/rt/p/gtw.yelt.validate.mob.svc'),
  YELT_OTP_BASED_AUTH: row('/oauth2/api/auth/token/admin'),
  YELT_PW_BASED_AUTH: row('/oauth2/api/auth/token/yelt'),
  YELT_SET_PW: row('/YELT/reset/pwd.do', { auth: true, root: 'baseUrlYelt', tail: false }),
  GENERIC_OTP_VALIDATE: row('/api/json/generic.otp.validate', { auth: true }),
  GENERIC_DIALOG_SERVEICE: null,
  GENERIC_DIALOG_CONTENT_SERVICE: row('/post/fetchDialogContent', { auth: true }),
  YELT_GET_MENU: row('/api/json/rt/p/gtw.yelt.menu.dtls', { auth: true }),
  YELT_POLLING_SERVICE: row('/PAVEX/ws/rest/pollStampStatus.do', { auth: true, root: 'baseUrl', tail: false }),
  YELT_FILE_UPLOAD: row('/api/file/upld/b64/json/test.ucm.base64file.upld.new', { auth: true }),
  YELT_UPLOAD_FILE: row('/{id}'),
  FETCH_TOOLBAR_SEARCH_ITEMS: row('/api/json/pvx.toolbar.search.items'),
  LOOKUP_DEPT: row('/api/json/pvx.dept.lookup'),
  GET_CONTACT_US_ITEMS: row('/api/json/pvx.contactus.content'),
  KAFKA_POST_MESSAGE: row('/api/post/publish', { root: 'publishAddress' }),
  SAGA_POLL_STATUS: row('/api/json/saga.poll.txn.status'),
  GET_FULL_SERVICES_LIST: row('/api/json/pvx.serviceList'),
  GRAPHICAL_REPORT_DATA: row('/PAVEX/get/graphicalReportData.do', { root: 'rootUrl', tail: false }),
  YELT_GET_AUTH_DATA: row('/oauth2/api/auth/user/yelt', { auth: true }),
  DOWNLOAD_FILE_TYPE1: row('', { root: 'given', tail: false, reply: 'raw', timeout: 120000 }),
  FETCH_DEPT_LIST: row('/api/json/pvx.dept2.lov'),
  FETCH_HOA_TYPE_LIST: row('/api/json/pvx.hoaType.svc'),
  FETCH_HOA_LIST: row('/api/json/pvx.recHead.list.svc'),
  SAVE_RECOVERY_HEAD: row('/PAVEX/ws/rest/saveRecoveryHead.do', { root: 'rootUrl', tail: false }),
} as const satisfies Record<string, P2Endpoint | null>;

/**
 * Taken from the table's keys, so a new operation needs its entry there first, and renaming one
 * makes the compiler point at its callers. This works because the table is checked with
 * `satisfies`: annotated as a Record of strings, it would let any text pass as a key. Keys whose
 * row is null belong to the type as well, so having a key does not promise an address.
 */
export type P2ServiceType = keyof typeof P2_ENDPOINTS;
/**
 * The table without its literal types, for code that looks up a row by a key known at run time and
 * has to deal with null. It asks for an entry under every key, so a portal with addresses of its
 * own needs a complete table, for instance this one with some rows replaced. Readonly guards the
 * entries, not the fields inside a row: the rows are shared objects, and a change to one would
 * reach everybody who uses it.
 */
export type P2EndpointTable = Readonly<Record<P2ServiceType, P2Endpoint | null>>;
