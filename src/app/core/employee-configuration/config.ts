/*
 * Holds the employee servers' settings, the language and some inbox state for the app to read. The
 * language and the notch preference come from the database on construction, the rest from parsed
 * replies and setters. `parseJSONObject` replaces the announcements and `parsePavexJSONObject`
 * adds to them, so the two must run in that order.
 */
import { Injectable, inject, signal } from '@angular/core';
import { BehaviorSubject, ReplaySubject } from 'rxjs';
import { Raw, isYes, number, rows, text } from '../request/answer';
import { PersistentService } from '../database/persistent.service';

export type AppConfigKey =
  | 'otpTimeout'
  | 'mpinLength'
  | 'penOtpReqFlag'
  | 'guestOtpReqFlag'
  | 'role4Inbox'
  | 'inboxActionLeaveType'
  | 'inboxActionType'
  | 'SQENC'
  | 'lovInitLength'
  | 'requestTimeout';

export interface SecurityQuestion {
  questionId: string;
  question: string;
}

export interface Announcement {
  title: string;
  text: string;
}

export interface InboxType {
  key: string;
  val: string;
}

/**
 * In milliseconds, while the servers send seconds.
 */
const REQUEST_TIMEOUT = 60000;
const OPTIONS_LENGTH = 20;

/** The employee servers' configuration and the user's language. Defaults hold until the first load. */
@Injectable({ providedIn: 'root' })
export class Config {
  private readonly database = inject(PersistentService);

  private readonly lang = signal('');
  private readonly announcements = signal<readonly Announcement[]>([]);
  private notchPreference?: number;
  private otpTimeout = 120;
  private mpinLen = 4;
  private securityQuestions: SecurityQuestion[] = [];
  private role4Inbox: string[] = [];
  private inboxActionLeaveType: string[] = [];
  private inboxActionType: string[] = [];
  private encryptSecurityAnswer = false;
  private optionsLen = OPTIONS_LENGTH;
  private requestTimeout = REQUEST_TIMEOUT;
  private inboxType: InboxType[] = [];
  /**
   * New subscribers get the latest count at once, 0 before the first is set.
   */
  private readonly inboxCount = new BehaviorSubject<number>(0);
  private notificationState?: object;

  /** Both keep their value for those who start listening late. */
  readonly isLangLoaded = new ReplaySubject<true>(1);
  readonly isConfLoaded = new ReplaySubject<true>(1);

  constructor() {
    // Until this read ends the language is an empty string, so whoever needs it waits for
    // `isLangLoaded`.
    void this.database.getLang().then((lang) => {
      this.lang.set(lang);
      this.isLangLoaded.next(true);
    });
    void this.database.getNotchPref().then((preference) => (this.notchPreference = preference));
  }

  /**
   * Only the language and the announcements are signals, so views follow those two; the other
   * getters return what the field holds at the moment of the call.
   */
  getLang = () => this.lang();
  getNotchPref = () => this.notchPreference;
  getOtpTime = () => this.otpTimeout;
  getSessionTimeout = () => 900;
  getMpinLen = () => this.mpinLen;
  getOtpLen = () => 6;
  getReqTimeOut = () => this.requestTimeout;
  getSelectOptionLen = () => this.optionsLen;
  getEncryptSecurityAnswer = () => this.encryptSecurityAnswer;
  getSecurityQuestions = () => this.securityQuestions;
  getAnnouncements = () => this.announcements();
  getInboxActionLeaveType = () => this.inboxActionLeaveType;
  getInboxType = () => this.inboxType;
  getInboxCount = () => this.inboxCount.asObservable();

  /**
   * Takes effect at once, without waiting for the database.
   */
  setLang(lang: string): void {
    this.lang.set(lang);
    void this.database.saveLang(lang);
  }

  /**
   * Undefined for an unknown id, and for a question dropped on loading for want of a text.
   */
  getSecurityQuestion(id: string): SecurityQuestion | undefined {
    return this.securityQuestions.find(({ questionId }) => questionId === id);
  }

  isRole4Inbox(roleAbbr: string): boolean {
    return this.role4Inbox.includes(roleAbbr);
  }

  inboxActionHasType(kind: string): boolean {
    return this.inboxActionType.includes(kind);
  }

  setInboxType(types: InboxType[]): void {
    this.inboxType = types;
  }

  setInboxCount(count: number): void {
    this.inboxCount.next(count);
  }

  /** The inbox's type and search while an application opened from it is shown. */
  getNotificationState<State extends object>(): State | undefined {
    // A shallow copy: changing its own fields leaves the stored state alone, but nested objects
    // are shared.
    return this.notificationState && ({ ...this.notificationState } as State);
  }

  /**
   * Without an argument the state is forgotten.
   */
  setNotificationState(state?: object): void {
    this.notificationState = state;
  }

  parseJSONObject({ config, securityQuestions, announcements }: Raw): void {
    // A later row with the same key replaces an earlier one: timeouts of 30 and 45 leave 45.
    const values = new Map(rows(config).map(({ key, val }) => [key, text(val)]));
    const value = (key: AppConfigKey) => values.get(key) ?? '';
    // Undefined for zero, negative, unreadable or absent values, so that each caller can choose
    // what to fall back on.
    const positive = (key: AppConfigKey) => (number(value(key)) > 0 ? number(value(key)) : undefined);
    // Splitting an empty string would give a list with one empty entry, which would match an empty
    // role.
    const list = (key: AppConfigKey) => (value(key) ? value(key).split(',') : []);

    // These two keep their last value when the reply has no usable one. The lists and the flag
    // below are emptied or turned off instead.
    this.otpTimeout = positive('otpTimeout') ?? this.otpTimeout;
    this.mpinLen = positive('mpinLength') ?? this.mpinLen;
    this.role4Inbox = list('role4Inbox');
    this.inboxActionLeaveType = list('inboxActionLeaveType');
    this.inboxActionType = list('inboxActionType');
    this.encryptSecurityAnswer = isYes(value('SQENC'));
    // Falls back to the default and not to the value of an earlier load.
    this.optionsLen = number(value('lovInitLength'), OPTIONS_LENGTH);
    // Seconds to milliseconds: 30 becomes 30000, and without a usable value 60000 / 1000 * 1000
    // gives the default of 60000.
    this.requestTimeout = (positive('requestTimeout') ?? REQUEST_TIMEOUT / 1000) * 1000;
    // The named fields are those a row must have filled to be kept.
    this.securityQuestions = rows(securityQuestions, 'q_id', 'q_desc').map(({ q_id, q_desc }) => ({
      questionId: text(q_id),
      question: text(q_desc),
    }));
    // `text` isn't among the required fields, so an announcement may have a title alone.
    this.announcements.set(
      rows(announcements, 'gen', 'seq', 'title').map((row) => ({ title: text(row['title']), text: text(row['text']) })),
    );
  }

  /** The receipt portal's notices follow the employee announcements. */
  parsePavexJSONObject({ notices }: Raw): void {
    // Appends on each call, so a repeat without `parseJSONObject` in between would list the
    // notices twice.
    this.announcements.update((list) => [
      ...list,
      ...rows(notices).map(({ noticeDesc, noticeTitle }) => ({ title: text(noticeTitle), text: text(noticeDesc) })),
    ]);
  }
}
