import { Injectable, inject } from '@angular/core';
import { Observable, concatMap, defer, map, of } from 'rxjs';
import { Config, InboxType } from '../employee-configuration/config';
import { Raw, filled, isRecord, neededList, neededRecord, neededRows, record, text } from '../request/answer';
import { HttpReply } from '../request/exchange';
import { CSecurityService } from '../security/csecurity.service';
import { User } from '../employee-session/user';
import { asksForCode } from './asks-for-code';
import { INBOXNOTIFICATION, Mode, ResponseBody, ResponseEnvelope } from './envelope';
import { UserType } from '../employee-session/user-type';
import { ErrorService } from './error.service';
import { InboxItem, parseNotifications } from './inbox-item';
import { NetworkService } from './network.service';
import { Operation, RequestFrame, Wrapped } from './request-frame.service';

export interface SignInRequest {
  uId: string;
  typeId: string;
  key: string;
  clientId?: string;
}

@Injectable({ providedIn: 'root' })
export class ReqResControllerService {
  private readonly network = inject(NetworkService);
  private readonly errors = inject(ErrorService);
  private readonly security = inject(CSecurityService);
  private readonly config = inject(Config);
  private readonly user = inject(User);
  private readonly frame = inject(RequestFrame);

  /** Any value abandons every employee request in flight, sign-outs and PDF downloads excepted. */
  readonly _demoReqCall = this.frame.abandoned;

  // Each row: endpoint, whether the record arrives wrapped in `req`, what is yielded, whose failure text.

  readonly generateOtp = this.frame.yieldingResp('GENERATE_OTP');
  readonly userRegistration = this.frame.yieldingTrue('PERFORM_REGISTRATION');
  readonly logout = this.frame.yieldingTrue('PERFORM_LOGOUT', { uninterrupted: true });
  readonly mpinRequest = this.frame.yieldingResp('MPIN_REQUEST');
  readonly getTravelId = this.frame.yieldingData('GET_TRAVEL_TYPE');

  readonly getDownloadFileList = this.frame.yieldingData('GET_FILE_LIST', { failure: 'raw' });
  readonly deleteFile = this.frame.yieldingResp('DELETE_FILE', { failure: 'raw' });

  readonly getLeaveEmployeeDetails = this.frame.unwrapping('LEAVE_EMPLOYEE_DETAILS');
  readonly getPreviousLeaveDetails = this.frame.unwrapping('PREV_LEAVE_DETAILS');
  readonly applyLeave = this.frame.unwrapping('APPLY_LEAVE', { submits: true });
  readonly applyStationLeave = this.frame.unwrapping('STATION_LEAVE', { submits: true });
  readonly applyJoiningReport = this.frame.unwrapping('APPLY_JOINING_REPORT', { submits: true });
  readonly getLeaveDetails = this.frame.unwrapping('GET_LEAVE_DETAILS');
  readonly getStationLeaveDetails = this.frame.unwrapping('GET_STATION_LEAVE_DETAILS');
  readonly getJoiningReportDetails = this.frame.unwrapping('GET_JOINING_REPORT_DETAILS');

  readonly sanctionLoan = this.frame.yieldingData('SANCTION_GPF', { submits: true });
  readonly loanForwardList = this.frame.yieldingData('LOAN_FORWARD_LIST');

  readonly saveTour = this.frame.yieldingData('SAVE_TOUR', { submits: true });
  readonly inboxSearchTour = this.frame.yieldingData('INBOX_TOUR');
  readonly forwardTourList = this.frame.yieldingData('FETCH_FOWRADING_LIST', { failure: 'raw' });
  readonly applyTransfer = this.frame.unwrapping('APPLY_TRANSFER', { nativeFailure: true, submits: true });
  readonly getTransferDetails = this.frame.unwrapping('GET_TRANSFER_DETAILS', { nativeFailure: true });
  readonly saveHTCLTCTC = this.frame.yieldingData('SAVE_HTCLTCTC', { submits: true });
  readonly savePassengerList = this.frame.yieldingData('SAVE_PASSENGERLIST', { submits: true });
  readonly getTravelDetailsFromNotification = this.frame.unwrapping('GET_TRAVEL_DETAILS', { nativeFailure: true });
  readonly fetchPassengerList = this.frame.yieldingData('GET_PASSENGER_DETAILS', {
    failure: 'raw',
    nativeFailure: true,
  });

  readonly transferForwardList: Operation<Wrapped, unknown> = (body) =>
    this.frame
      .unwrapping('TRANSFER_FORWARD_LIST', { nativeFailure: true })(body)
      .pipe(map((data) => record(data)['appAuthList']));

  /** Forward type "F" asks for sanctioning authorities, any other for those who grant permission. */
  leaveForwardList(body: Wrapped, forwardType: string): Observable<unknown> {
    return this.frame
      .unwrapping(forwardType === 'F' ? 'LEAVE_FORWARD_LIST' : 'LEAVE_FORWARD_PA_LIST')(body)
      .pipe(map((data) => record(data)['leaveForwardingAuthorityList']));
  }

  applyLoan(body: { data: { loanTypeAbbr?: string } }): Observable<unknown> {
    const endpoint = body.data.loanTypeAbbr === 'FA' ? 'APPLY_FESTIVAL' : 'APPLY_GPF';
    return this.frame.yieldingData(endpoint, { submits: true })(body);
  }

  /** Yields true once the session is taken; on a phone that is not bound yet, the server's message. */
  userLogin(body: SignInRequest): Observable<true | string> {
    return this.frame.exchange<true | string>(
      'PERFORM_LOGIN',
      () => this.frame.jsonFormation(body),
      (resp) => (resp.status === 'DEVICE_AUTH_REQUIRED' ? of(resp.errDesc ?? '') : this.takeSession(resp, body)),
    );
  }

  deviceUpdate(body: SignInRequest): Observable<true> {
    return this.frame.exchange(
      'DEVICE_UPDATE',
      () => this.frame.jsonFormation(body),
      (resp) => this.takeSession(resp, body),
    );
  }

  /** Asking for a code yields the reply, whose `msg` says where it went. */
  linkUserProfile(body: { mode: typeof Mode.OTP }): Observable<ResponseBody>;
  linkUserProfile(body: { mode: Exclude<Mode, 'OTP'> }): Observable<true>;
  linkUserProfile(body: { mode: Mode }): Observable<true | ResponseBody> {
    return this.frame.yielding('LINK_USER_PROFILE', (resp) => {
      if (body.mode === Mode.OTP) return resp;
      if (body.mode !== Mode.AUTH) this.user.parseUserProfile(record(resp.data));
      return true;
    })(body);
  }

  readonly updateProfile: Operation<{ mode: Mode }, true> = this.frame.yielding('UPDATE_PROFILE', ({ data }) => {
    const { profile } = record(data);
    if (isRecord(profile)) this.user.setProfile(profile);
    return true;
  });

  readonly getConfiguration = this.frame.yielding(
    'GET_CONFIGURATION',
    ({ data }) => {
      this.config.parseJSONObject(record(data));
      return true;
    },
    { resent: true },
  );

  readonly getPavexConfiguration = this.frame.yielding(
    'GET_PAVEX_CONFIGURATION',
    ({ data }) => {
      this.config.parsePavexJSONObject(record(record(data)['pavex']));
      return true;
    },
    { resent: true },
  );

  /** The pair must be current already: the request's headers name it. */
  getModules(body: { userId?: string; roleId?: string } = {}): Observable<true> {
    return defer(() => {
      const type = this.user.getUserType();
      const clientId = this.user.getSessionData()?.getClientId() ?? '';
      return this.frame.exchange(
        'GET_MODULES',
        () => ({ ...body, clientId, type }),
        (resp) =>
          this.frame.accepted(resp).pipe(
            map(({ data, extras }) => {
              this.user.takeModules(type, body, record(data), extras);
              return true as const;
            }),
          ),
      );
    });
  }

  /** Yields what should be rows: whether there must be some is the caller's to know. */
  getLov({ id, req }: { id: string; req: unknown }): Observable<unknown> {
    return this.frame.yieldingData('GET_LOV', { id, resent: true, hideKeyboard: false })(req);
  }

  getNotification(body: { id: typeof INBOXNOTIFICATION.INBOXTYPE }): Observable<InboxType[]>;
  getNotification(body: { id: typeof INBOXNOTIFICATION.INBOX }): Observable<InboxItem[]>;
  getNotification({ id, ...req }: { id: string }): Observable<unknown[]> {
    const read = id === INBOXNOTIFICATION.INBOXTYPE ? this.takeInboxTypes : this.readInbox;
    return this.frame.yielding<unknown[]>('GET_NOTIFICATIONS', read, { id })(req);
  }

  /** Yields the whole reply: the reports screen reads the form definition itself. */
  getReportFields({ id }: { id: string }): Observable<ResponseEnvelope> {
    return this.frame.exchange(
      'REPORT_FIELDS',
      () => undefined,
      (resp) => this.frame.accepted(resp).pipe(map(() => ({ resp }))),
      { id },
    );
  }

  /** Reports of type "report" answer with a document, all others with rows. */
  postReport(body: object, id: string, type: string): Observable<unknown> {
    if (type === 'report') {
      return this.frame.document('GET_REPORT_DOWNLOAD', () => this.frame.jsonFormation(body), {
        id,
        failure: 'parsed',
        uninterrupted: true,
      });
    }
    return this.frame
      .yieldingResp('GET_REPORT_RESULT', { id })(body)
      .pipe(map((resp) => (asksForCode(body) ? { ...resp, highPassFlag: true } : resp.data)));
  }

  downloadFromUrl(url: string): Observable<HttpReply> {
    return this.frame.document('GENERATE_REPORT', () => ({ url }), { id: '', uninterrupted: true });
  }

  /** Yields the file's handle. */
  fileUpload(form: FormData): Observable<unknown> {
    return this.frame.exchange(
      'UPLOAD_FILE',
      () => form,
      (resp) => this.frame.accepted(resp, 'raw').pipe(map(({ data }) => data)),
    );
  }

  fileDownload(body: object): Observable<HttpReply> {
    return this.frame
      .document('DOWNLOAD_FILE', () => this.frame.jsonFormation(body))
      .pipe(
        concatMap((reply) =>
          reply.status === 200 ? of(reply) : this.frame.fail(this.errors.parseError(reply.status)),
        ),
      );
  }

  getAboutUsPageURL = () => this.network.getAboutUsPageURL();
  getTermsPageURL = () => this.network.getTermsPageURL();
  getPrivacyPolicyPageURL = () => this.network.getPrivacyPolicyPageURL();
  getContactUsPageURL = () => this.network.getContactUsPageURL();
  getFaqPageURL = () => this.network.getFaqPageURL();

  private readonly takeInboxTypes = ({ data }: ResponseBody): InboxType[] => {
    const types = neededRows(data ?? [], 'val').map(({ key, val }) => ({ key: text(key), val: text(val) }));
    this.config.setInboxType(types);
    return types;
  };

  private readonly readInbox = ({ data }: ResponseBody): InboxItem[] =>
    parseNotifications(neededList(data ?? []), this.config);

  private takeSession(resp: ResponseBody, { uId, typeId }: SignInRequest): Observable<true> {
    return this.frame.accepted(resp).pipe(
      concatMap(({ data: answer }) => {
        const data = neededRecord(answer);
        if (typeId === UserType.KAVO_USER && !isOwnMobileNo(data, uId)) {
          // The server holds a session for somebody else's profile: end it, whatever comes of it.
          this.logout({}).subscribe({ error: () => undefined });
          return this.frame.fail("Mobile number in the user profile doesn't match.");
        }
        return this.security.hashToSHA512(text(data['access_token'])).pipe(
          map((access_token) => {
            const extras = typeId === UserType.KAVO_USER ? data['extras'] : { profile: anonymousProfile(uId, typeId) };
            this.user.parseJSONObject({ ...data, access_token, extras }, typeId);
            return true as const;
          }),
        );
      }),
    );
  }
}

function isOwnMobileNo(data: Raw, uId: string): boolean {
  const mobileNo = filled(record(record(data['extras'])['profile'])['mobileNo']);
  return !mobileNo || mobileNo === uId;
}

function anonymousProfile(mobileNo: string, typeId: string): Raw {
  const names: Record<string, string> = { [UserType.GUEST]: 'Public', [UserType.PENSIONER]: 'Pensioner' };
  return { mobileNo, name: names[typeId] ?? '' };
}
