/*
 * Turns a table of endpoints into functions that return cold observables. The rows are built by
 * `resp`, `data` and `reply` of the frame, which differ only in the type they promise; what is
 * really yielded depends on the reply test in the row, so the two must be chosen together. Methods
 * stand where a request needs its own headers, an address, stored keys or a choice of endpoint.
 * The sign-in methods and `authLogout` depend on entries that earlier steps put into session
 * storage, and `loadAsset` goes through the device's storage first.
 */
import { inject } from '@angular/core';
import { EMPTY, Observable, catchError, concatMap, defer, of, tap, throwError } from 'rxjs';
import { HttpReply, TransportFailure } from '../../../core/request/exchange';
import { P2CommonConfig, commonConfigFrom } from '../state/common-config';
import { P2ModuleRow, moduleRowsFrom } from '../state/menu-tree';
import { p2Local, p2Session } from '../state/storage-keys';
import { P2ResponseBody, P2ResponseEnvelope } from './envelope';
import { P2AssetRecord, P2StorageService, assetsFrom } from './p2-storage.service';
import {
  BANK_REDIRECTION,
  BankRedirection,
  CHALLAN_FIELDS,
  DEPARTMENT_MESSAGE,
  DEPARTMENT_NAME,
  GRN,
  HAS_TRANSACTION,
  IS_DEPARTMENT_AUTHORIZED,
  PAYMENT_OUTCOME,
  RESTRICTED_SERVICES,
  SUBSERVICES,
} from './payment-replies';
import { PortalRequestFrame } from './portal-request-frame';
import { SessionKeys } from './request-headers';
import {
  ANYTHING,
  ANY_REPLY,
  GRIEVANCE_SIGN_ON,
  HAS_DATA,
  HAS_ENTRIES,
  HAS_OUTPUT_OR_RESP,
  HAS_RESP,
  HAS_RESP_FOR_DATA,
  HAS_RESP_FOR_REPLY,
  HAS_SUCCEEDED,
  HAS_TOP_STATUS,
  Reply,
  SIGN_IN,
  SOMETHING_WENT_WRONG_LOWER,
  SUCCESS_FOR_DATA,
  SUCCESS_FOR_RESP,
  respReading,
  successWithData,
  topSuccess,
} from './reply-tests';

/**
 * `as const` keeps the literal types here and below; widened to string, `body` would no longer fit
 * the union in `CallOptions`.
 */
const PLAIN = { body: 'plain' } as const;
/**
 * With this form the payload of a call is dropped, so callers of such rows can't pass anything to
 * the server.
 */
const EMPTY_RECORD = { body: 'empty' } as const;
const SILENT = { silent: true } as const;

const S_DATA = successWithData();
const MENU = respReading(moduleRowsFrom);
const ASSET = respReading(assetsFrom);
/**
 * `value` stands after the spread so that it replaces the inherited one, while the conditions for
 * acceptance stay the same.
 */
const CONFIGURATION = { ...SUCCESS_FOR_DATA, value: (reply: Reply) => commonConfigFrom(reply?.resp?.data) };
/**
 * Here, too, the order counts: a `failure` placed before the spread would be overwritten by the
 * usual one.
 */
const RESP_OR_LOWER = { ...HAS_RESP, failure: SOMETHING_WENT_WRONG_LOWER };
const REPLY_OR_LOWER = { ...ANY_REPLY, failure: SOMETHING_WENT_WRONG_LOWER };

/** The servers don't know who asks, or don't let him. */
const isBarred = ({ status }: TransportFailure) => status === 401 || status === 403;

/**
 * Every request of the receipt and vendor portals. Each sends when listened to, then yields one value or fails.
 * The type argument of a call names what its caller expects the server to answer.
 */
export abstract class PortalRequests extends PortalRequestFrame {
  /**
   * `loadAsset` alone uses it; the other requests aren't kept.
   */
  private readonly storage = inject(P2StorageService);

  // Each row: endpoint, which replies count and what of them is yielded, differences.

  readonly getPavexConfiguration = this.data<P2CommonConfig>('GET_PAVEX_CONFIGURATION', CONFIGURATION);
  /**
   * The three menu rows share one reading, so a change to `moduleRowsFrom` reaches the public, the
   * signed-in and the role-wise menu together.
   */
  readonly getPublicMenu = this.resp<P2ModuleRow[]>('GET_PUBLIC_MENU', MENU);
  readonly getLoggedInMenu = this.resp<P2ModuleRow[]>('GET_LOGGEDIN_MENU', MENU);
  readonly getModulesListRoleWise = this.resp<P2ModuleRow[]>('GET_MODULE_ROLE_WISE', MENU);
  readonly fetchReportsList = this.data('GET_REPORTS_LIST', HAS_RESP_FOR_DATA);
  readonly getListOfServicesForCache = this.data('GET_FULL_SERVICES_LIST', S_DATA, EMPTY_RECORD);

  /**
   * `HAS_RESP` asks whether there is a `resp`, not whether it reports success. A reply with status
   * "F" therefore arrives as a value, and callers must look at its status; a missing reply fails.
   */
  readonly getNotifications = this.resp('GET_NOTIFICATIONS', HAS_RESP);
  readonly getAboutUs = this.resp('GET_ABOUTUS', HAS_RESP);
  readonly getHelpDesk = this.resp('GET_HELPDESK', HAS_RESP);
  readonly getFaqPavex = this.resp('GET_FAQ_PAVEX', HAS_RESP);
  readonly getFaqSbi = this.resp('GET_FAQ_SBI', HAS_RESP);
  readonly getCircularPavex = this.resp('GET_CIRCULAR_PAVEX', HAS_RESP);
  readonly getTableEgovOfficer = this.resp('GET_TABLE_EGOV_OFFICER', HAS_RESP);
  readonly getTableEgovModuleMail = this.resp('GET_TABLE_EGOV_MODULE_MAIL', HAS_RESP);
  readonly getTableNodalGovt = this.resp('GET_TABLE_NODAL_GOVT', HAS_RESP);
  readonly getTableNodalBank = this.resp('GET_TABLE_NODAL_BANK', HAS_RESP);
  readonly getTableBanks = this.resp('GET_TABLE_BANKS', HAS_RESP);
  /**
   * Yields the reply unjudged, so the caller has to check its status. A payload given here isn't
   * sent.
   */
  readonly getGraphicalReportData = this.reply('GRAPHICAL_REPORT_DATA', ANYTHING, EMPTY_RECORD);
  /**
   * Rows with `S_DATA` need data besides the status: a reply of "S" without any fails with
   * "Something went wrong".
   */
  readonly getDailyStats = this.data('GET_DAILY_STATISTICS', S_DATA);
  readonly getLatestStats = this.data('FETCH_STATISTICS', S_DATA);
  readonly getCriticalNotifications = this.data('GET_CRITICAL_NOTIFICATIONS', S_DATA);
  readonly fetchCarouselItems = this.data('GET_CAROUSEL_ITEMS', S_DATA);
  /**
   * An empty list is a failure here, so the caller needn't handle a carousel without entries as a
   * value.
   */
  readonly fetchDynamicNotificationsForHomepageCarousel = this.data('GET_CAROUSEL_DYNAMIC_NOTIFICATIONS', HAS_ENTRIES);
  readonly fetchToolbarSearchItems = this.resp('FETCH_TOOLBAR_SEARCH_ITEMS', HAS_RESP, SILENT);
  readonly fetchContactUsContent = this.data(
    'GET_CONTACT_US_ITEMS',
    { ...HAS_DATA, failure: SOMETHING_WENT_WRONG_LOWER },
    SILENT,
  );

  // Sign-in, registration and profile

  readonly generateCaptcha = this.resp('GENERATE_CAPTCHA', HAS_RESP, { body: 'none' });
  readonly generateOTP = this.resp('GENERATE_OTP', HAS_RESP);
  readonly resendOTP = this.resp('RESEND_OTP', HAS_RESP);
  readonly verifyMobileNo = this.resp('VERIFY_MOBILENOFORREGISTRATION', HAS_RESP);
  readonly verifyMobileNoForLogin = this.resp('VERIFY_MOBILENOFORLOGIN', HAS_RESP, SILENT);
  /**
   * Wrong credentials that the server answers with status "F" come through as a value, not as an
   * error.
   */
  readonly loginAuthSubmit = this.resp('GET_LOGIN_AUTH', HAS_RESP);
  readonly adminPWAuthSubmit = this.resp('GET_ADMINPW_AUTH', HAS_RESP);
  readonly injectValuesIntoSession = this.resp('INJECT_VALUES_INTO_SESSION', HAS_RESP);
  readonly refreshAuthSession = this.data('AUTH_REFRESH_SESSION', S_DATA);
  /**
   * With `rawFailure` the error can have two forms: the `TransportFailure` when the exchange broke
   * down, or a text when a reply came but was refused. Handlers must tell them apart.
   */
  readonly submitRegistration = this.resp('SUBMIT_REGISTRATION', HAS_RESP, { rawFailure: true });
  readonly submitResetPwd = this.resp('SUBMIT_RESETPWD', HAS_RESP);
  readonly submitL2Pwd = this.resp('SUBMIT_L2PWD', HAS_RESP);
  readonly updateProfile = this.resp('UPDATE_PROFILE', HAS_RESP);
  readonly getUpdateProfileView = this.resp('UPDATE_PROFILE_VIEW', HAS_RESP);
  readonly fetchSecurityQs = this.resp('FETCH_SECURITYQS', HAS_RESP);
  readonly fetchStates = this.resp('FETCH_STATES', HAS_RESP);
  readonly fetchDistricts = this.resp('FETCH_DISTRICTS', HAS_RESP);
  readonly fetchGovtIdType = this.resp('GOVT_ID_TYPE', HAS_RESP);
  readonly fetchGenders = this.resp('FETCH_GENDERS', HAS_RESP);
  readonly fetchTerms = this.resp('FETCH_TERMS', HAS_RESP);
  readonly authenticateDepartmentCredentials = this.data<boolean>('AUTHENTICATE_DEPT_CREDENTIALS', HAS_SUCCEEDED);
  readonly fetchQuibonSsoDetails = this.data<Record<string, string>>('FETCH_QUIBON_SSO_DTLS', GRIEVANCE_SIGN_ON);

  // Payments

  readonly fetchOrganizations = this.data('GET_ORGANIZATIONS_LIST', HAS_RESP_FOR_DATA);
  readonly fetchServices = this.resp('GET_SERVICES_LIST', HAS_RESP);
  /**
   * Succeeds only when the status is "S" and `restrictedServices` is there; the list itself is
   * yielded, without its surroundings.
   */
  readonly fetchRestrictedServices = this.data('GET_RESTRICTED_SERVICES_LIST', RESTRICTED_SERVICES, EMPTY_RECORD);
  readonly fetchSpecialMessageForDepartment = this.data<string>(
    'FETCH_SPECIAL_MSG_FOR_DEPT',
    DEPARTMENT_MESSAGE,
    SILENT,
  );
  /**
   * An absent or empty name is a failure, as is an empty message in the row above. Both run
   * without a loader, so the caller decides what the user notices.
   */
  readonly deptLookup = this.data<string>('LOOKUP_DEPT', DEPARTMENT_NAME, SILENT);
  readonly getDepositorUserTypeList = this.reply(
    'GET_PAYMENT_USER_TYPE',
    topSuccess('Error fetching user types'),
    PLAIN,
  );
  readonly getDynFields1 = this.reply(
    'GET_PAYMENT_DYNAMIC_FIELDS_AFTER_USERTYPE_SELECTED',
    topSuccess('Error fetching user types'),
    PLAIN,
  );
  /**
   * The error text skips the usual cleaning: "ERROR:: no ERROR:" becomes " no ERROR:", with its
   * leading space kept. When nothing follows the marker, the general text is used.
   */
  readonly getChallanFields = this.reply('GET_PAYMENT_DYNAMIC_FIELDS_CHALLAN', CHALLAN_FIELDS, PLAIN);
  readonly getDependentLovDataSet = this.reply(
    'GET_PAYMENT_DYNAMIC_QUERY_RESULT',
    topSuccess('Error fetching dynamic dataset'),
    { ...PLAIN, ...SILENT },
  );
  /**
   * Yields the `res` of the reply, which lies at its top and not under `resp`: { status: "S", res:
   * [1] } gives [1].
   */
  readonly getSubserviceList = this.data('GET_PAYMENT_SUBSERVICE_LIST', SUBSERVICES, PLAIN);
  readonly getSubserviceHoAList = this.data('GET_PAYMENT_SUBSERVICE_HOA', SUBSERVICES, PLAIN);
  readonly getPaymentModes = this.resp('GET_PAYMENT_MODES_LIST', HAS_RESP);
  readonly getBanksForPaymentMode = this.resp('GET_BANKS_FOR_PAYMENT_MODE', HAS_RESP);
  /**
   * The server may answer with a bare text instead of an envelope, and that text is yielded as it
   * is.
   */
  readonly getUserIpAddress = this.reply('GET_USER_IP_ADDRESS', ANY_REPLY);
  /**
   * Yields true only for status "S" with `isAuthorized` exactly "Y" in the first row. "y", a null
   * row and a refusal all give false, so an error here means that the exchange itself broke down.
   */
  readonly authenticateDepartmentCredentialsPayment = this.data<boolean>(
    'PAYMENT_DEPT_AUTHENTICATION',
    IS_DEPARTMENT_AUTHORIZED,
  );
  /**
   * Unlike the rows with `HAS_RESP`, a refusal by the server fails here.
   */
  readonly validateMobileForPayWithoutReg = this.resp('PAY_WITHOUT_REG_MOBILE_VALIDATION', SUCCESS_FOR_RESP);
  readonly fetchExternalPaymentPacket = this.data(
    'GET_EXTERNAL_PAYMENT_PACKET',
    successWithData('Error fetching external payment details'),
  );
  readonly fetchPaymentPacketForRepay = this.data('REPAY_FETCH_PAYMENT_PACKET', S_DATA);
  readonly fetchBankRedirectionDetails = this.data<BankRedirection>('FETCH_BANK_REDIRECTION_DETAILS', BANK_REDIRECTION);
  readonly lookupPaymentResult = this.data('LOOKUP_PAYMENT_RESULT', HAS_DATA);
  /** Sent every few seconds, so without a loader that would flash. */
  readonly mPavexPaymentResultPolling = this.data('MPAVEX_POLLING_PAYMENT_STATUS', PAYMENT_OUTCOME, SILENT);
  /**
   * The reply needs both a `transactionId` and status "S" at its top; the whole reply is yielded.
   */
  readonly postMessageToKafka = this.reply('KAFKA_POST_MESSAGE', HAS_TRANSACTION, SILENT);
  /**
   * Asks once per subscription. Repeating and stopping are up to the caller.
   */
  readonly sagaStatusPoll = this.data('SAGA_POLL_STATUS', S_DATA, SILENT);

  /** The checksum is taken over the payload. */
  generateGrn<Data = unknown>(payload: unknown, checksum: string): Observable<P2ResponseEnvelope<Data>> {
    // Sent plain, because an envelope would make the body differ from the payload that the
    // checksum covers.
    return this.exchange('GENERATE_GRN', payload, GRN, { ...PLAIN, headers: [['cs', checksum]] });
  }

  /**
   * Both endpoints are judged alike; `testBank` changes nothing but the address, and leaving it
   * out means the regular one.
   */
  paymentResultNegotiationWithPavex<Data = unknown>(payload: unknown, testBank = false): Observable<Data> {
    const endpoint = testBank ? 'TESTBANK_PAYMENT_RESULT_HANDSHAKE' : 'PAYMENT_RESULT_HANDSHAKE';
    return this.exchange(endpoint, payload, successWithData('Error fetching payment details'));
  }

  // Recovery heads

  readonly fetchDeptList = this.resp('FETCH_DEPT_LIST', HAS_RESP, SILENT);
  /**
   * The only row of this group whose payload goes without an envelope.
   */
  readonly fetchHoaTypeList = this.resp('FETCH_HOA_TYPE_LIST', HAS_RESP, { ...PLAIN, ...SILENT });
  readonly fetchHoaList = this.resp('FETCH_HOA_LIST', HAS_RESP, SILENT);
  readonly saveRecoveryHead = this.resp('SAVE_RECOVERY_HEAD', HAS_RESP, SILENT);

  // Vendors

  readonly yeltValidateMobNo = this.reply('YELT_VALIDATE_MOB', ANYTHING, { ...SILENT, rawFailure: true });
  readonly yeltRegistration = this.resp('YELT_REGISTRATION', RESP_OR_LOWER, { rawFailure: true });
  readonly yeltSetPw = this.data('YELT_SET_PW', S_DATA);
  /**
   * Called without an argument, it still sends an envelope, with an empty `req`.
   */
  readonly validateOtp = this.data('GENERIC_OTP_VALIDATE', S_DATA, { rawFailure: true });
  readonly getYeltMenus = this.data('YELT_GET_MENU', S_DATA);
  /** The loader would cover the page on which the vendor is paying. */
  readonly yeltPollingStatus = this.reply('YELT_POLLING_SERVICE', HAS_TOP_STATUS, { ...PLAIN, ...SILENT });
  readonly yeltFileUpload = this.reply('YELT_FILE_UPLOAD', REPLY_OR_LOWER, { rawFailure: true });

  /** Whose session it is. */
  getYeltAuthUserDetails(keys: SessionKeys): Observable<unknown> {
    // The keys travel in the sending options, not in the body, which is an empty record.
    return this.exchange('YELT_GET_AUTH_DATA', {}, S_DATA, { ...EMPTY_RECORD, keys });
  }

  /** Nothing happens before a code has been typed. */
  yeltOtpAuth<Data = unknown>(mobile: string): Observable<Data> {
    const uInfo = 'gtw.yelt.auth.details';
    // Read when the method is called, not on subscription, so an observable made before the key
    // was stored stays empty and must be made anew.
    const key = p2Session.get('o_data_5');
    // `EMPTY` completes without a value or an error, so a caller that waits for either must also
    // react to completion.
    if (!key) return EMPTY;
    const req = { uId: mobile, mob: mobile, key, typeId: '20', uInfo };
    // `uInfo` has to stand both inside `req` and beside it. The envelope is therefore built here,
    // and `PLAIN` keeps the frame from wrapping it a second time.
    return this.exchange('YELT_OTP_BASED_AUTH', { ...this.jsonFormation(req), uInfo }, SIGN_IN, {
      ...PLAIN,
      rawFailure: true,
    });
  }

  /**
   * The stored entry merely has to exist; what is sent as `key` is the argument. Transport
   * failures arrive as texts here, unlike in `yeltOtpAuth`.
   */
  yeltPwAuth<Data = unknown>(mobile: string, key: string): Observable<Data> {
    if (!p2Session.get('o_data_5')) return EMPTY;
    return this.exchange('YELT_PW_BASED_AUTH', { uId: mobile, mob: mobile, key, typeId: '1' }, S_DATA);
  }

  // Screens that the server describes

  readonly getMasterScreenSearchFields = this.resp('FETCH_MASTER_FIELDS', HAS_RESP);

  /**
   * Changes the caller's record in a mobile app, at the call and not on subscription, so the
   * payload must not be frozen. { a: 1 } becomes { a: 1, genericFlagForMobileApp: "Y" }. With
   * `wrap` false it is sent without an envelope. Even a refusal is yielded, as the whole reply.
   */
  getSnapShotGenFormSearch<Data = unknown>(
    payload: object,
    servicePath: string,
    wrap = true,
  ): Observable<P2ResponseEnvelope<Data>> {
    // Searches are sent again from the same record, and then the server expects the flag, too.
    if (this.environment.isMobileApp) Object.assign(payload, { genericFlagForMobileApp: 'Y' });
    return this.exchange('GET_GENERIC_SERVICE', payload, HAS_RESP_FOR_REPLY, {
      id: servicePath,
      ...(wrap ? {} : PLAIN),
    });
  }

  saveGenericMasterDetails<Data = unknown>(
    payload: unknown,
    servicePath: string,
    wrap = true,
  ): Observable<P2ResponseBody<Data>> {
    // The path replaces the default `id` of the parameters. A refused save comes back as a value
    // with its status, while a broken exchange gives the `TransportFailure` itself.
    const options = { id: servicePath, rawFailure: true, ...(wrap ? {} : PLAIN) };
    return this.exchange('GET_GENERIC_SERVICE', payload, HAS_RESP, options);
  }

  getGenericNewInsertForm<Data = unknown>(payload: unknown, servicePath: string): Observable<P2ResponseBody<Data>> {
    return this.exchange('GET_GENERIC_SERVICE_UI', payload, HAS_RESP, { id: servicePath });
  }

  /**
   * Takes the path first, in contrast to `getGenericNewInsertForm`, which uses the same endpoint.
   * When the reply has an `output`, that is yielded in preference to `resp`.
   */
  upsertGenericUi<Data = unknown>(servicePath: string, payload: unknown): Observable<P2ResponseBody<Data>> {
    return this.exchange('GET_GENERIC_SERVICE_UI', payload, HAS_OUTPUT_OR_RESP, { id: servicePath });
  }

  /**
   * The path comes first here as well. Whatever reply arrives is yielded whole, so its status is
   * for the caller to check.
   */
  getServiceWise<Data = unknown>(servicePath: string, payload: unknown): Observable<P2ResponseEnvelope<Data>> {
    return this.exchange('FETCH_ONCHANGE_GENERIC_UI_DATA', payload, ANY_REPLY, { ...SILENT, id: servicePath });
  }

  /**
   * Only `req` goes into the envelope, while `id` becomes part of the parameters. A refused list
   * arrives as a value with status "F".
   */
  getLov({ req, id }: { req: unknown; id: string }): Observable<P2ResponseBody> {
    return this.exchange('FETCH_GET_LOV', req, HAS_RESP, { ...SILENT, id });
  }

  // Session

  /**
   * Yields "S" while the server knows the session, and fails with "F" when it doesn't. Without an answer it fails with the
   * `TransportFailure`: that says nothing about the session.
   */
  verifyAuthDetailsFromSession({ silent = false } = {}): Observable<'S'> {
    // The constant replaces the usual value, so callers get "S" and not the whole `resp`.
    const test = { ...SUCCESS_FOR_RESP, value: () => 'S' };
    // `rawFailure` is needed for the step below, which reads the HTTP status: 401 and 403 become
    // "F", a 500 or a timeout is passed on. A refused reply reaches it as a text and becomes "F",
    // too.
    return this.exchange<'S'>('CHECK_SESSION_AUTH_DETAILS', {}, test, { ...PLAIN, silent, rawFailure: true }).pipe(
      catchError((failure) =>
        throwError(() => (failure instanceof TransportFailure && !isBarred(failure) ? failure : 'F')),
      ),
    );
  }

  /** Takes the session as it is when somebody listens, and goes on when the page is left. A refusal fails with false. */
  authLogout(): Observable<true> {
    // `defer` puts off reading the tokens until subscription; read at the call, they could be
    // outdated by then.
    return defer(() => {
      // Local storage may hold what another tab has left there.
      const own = (key: 'o_data_6' | 'o_data_7') => p2Session.get(key) || p2Local.get(key) || '';
      // `ANYTHING` lets a refusal through to the last step, which turns it into false. A transport
      // failure bypasses that step and arrives as a text, so handlers can meet either.
      return this.exchange<Reply>('AUTH_LOGOUT', {}, ANYTHING, {
        ...PLAIN,
        // The session ends here at once; nobody has to wait for the server.
        ...SILENT,
        keepalive: true,
        headers: [
          ['App-Client-Id', own('o_data_6')],
          ['App-Access-Token', own('o_data_7')],
        ],
      });
    }).pipe(concatMap((reply) => (reply?.resp?.status === 'S' ? of(true as const) : throwError(() => false))));
  }

  // Files

  /** Kept on the device, so that the server is asked once. */
  loadAsset({ asset_id }: { asset_id: string }): Observable<P2AssetRecord> {
    // Only described here; it is sent when the lookup below finds nothing. Keeping the asset runs
    // beside the stream: the caller doesn't wait for it, and a storage that can't be written
    // doesn't spoil the answer.
    const fetched = this.exchange<P2AssetRecord>('LOAD_ASSET', null, ASSET, { ...PLAIN, query: { asset_id } }).pipe(
      tap((asset) => void this.storage.keepAsset(asset_id, asset)),
    );
    // The lookup is repeated for each subscription. A missing entry and unreadable storage both
    // give undefined, and then the server is asked.
    return defer(() => this.storage.read<P2AssetRecord>(asset_id)).pipe(
      concatMap((kept) => (kept ? of(kept) : fetched)),
    );
  }

  /**
   * No reply test is applied to files: the caller gets the `HttpReply` itself.
   */
  downloadFile(payload: unknown, servicePath: string): Observable<HttpReply> {
    return this.file('DOWNLOAD_FILE', payload, { id: servicePath });
  }

  /**
   * The path goes into the body beside `req`, not into the address: { q: 1 } with "api/file" is
   * sent as { req: { q: 1 }, src: {}, url: "api/file" }. `PLAIN` prevents a second envelope.
   */
  downloadFromUrl(payload: unknown, path: string): Observable<HttpReply> {
    return this.file('DOWNLOAD_FILE_URL', { ...this.jsonFormation(payload), url: path }, PLAIN);
  }

  /** From a whole address, which may lie outside the department's servers. */
  downloadFromUrlType1(payload: unknown, url: string): Observable<HttpReply> {
    // Here the address is handed over as `id`, and the payload gets the usual envelope.
    return this.file('DOWNLOAD_FILE_TYPE1', payload, { ...SILENT, id: url });
  }

  /** Of a form's parts, or of a list of data addresses. */
  upLoadFromUrl<Data = unknown>(
    files: FormData | readonly string[],
    servicePath: string,
  ): Observable<P2ResponseEnvelope<Data>> {
    // `PLAIN` is essential: the envelope would bury the `FormData` in a record, and it could no
    // longer be sent as a form.
    return this.exchange('YELT_UPLOAD_FILE', files, ANYTHING, { ...PLAIN, id: servicePath });
  }
}
