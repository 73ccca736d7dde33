/*
 * Loads small server replies into the configuration and reads them back through its getters. The
 * cases cover defaults, unusable values, repeated keys and what a second load keeps or replaces.
 */
import { TestBed } from '@angular/core/testing';
import { AppConfigKey, Config } from './config';

describe('Config', () => {
  let config: Config;

  beforeEach(() => (config = TestBed.inject(Config)));

  // Several values become several rows with the same key.
  const load = (key: AppConfigKey, ...values: string[]) =>
    config.parseJSONObject({ config: values.map((val) => ({ key, val })) });

  // Times arrive in seconds and the request timeout is read in milliseconds. Zero, negative and
  // unreadable values give the default, and the last of two rows wins. Flags are case-sensitive,
  // list entries keep their spaces, and an empty list doesn't match an empty role.
  it.each<[AppConfigKey, values: string[], read: (config: Config) => unknown, expected: unknown]>([
    ['requestTimeout', ['30'], (c) => c.getReqTimeOut(), 30000],
    ['requestTimeout', ['0'], (c) => c.getReqTimeOut(), 60000],
    ['requestTimeout', ['-1'], (c) => c.getReqTimeOut(), 60000],
    ['requestTimeout', ['soon'], (c) => c.getReqTimeOut(), 60000],
    ['requestTimeout', ['30', '45'], (c) => c.getReqTimeOut(), 45000],
    ['mpinLength', ['6'], (c) => c.getMpinLen(), 6],
    ['mpinLength', [''], (c) => c.getMpinLen(), 4],
    ['otpTimeout', ['0'], (c) => c.getOtpTime(), 120],
    ['lovInitLength', [''], (c) => c.getSelectOptionLen(), 20],
    ['lovInitLength', ['5'], (c) => c.getSelectOptionLen(), 5],
    ['SQENC', ['Y'], (c) => c.getEncryptSecurityAnswer(), true],
    ['SQENC', ['y'], (c) => c.getEncryptSecurityAnswer(), false],
    ['role4Inbox', ['HHOA,HDAA'], (c) => c.isRole4Inbox('HDAA'), true],
    ['role4Inbox', ['HHOA, HDAA'], (c) => c.isRole4Inbox('HDAA'), false],
    ['role4Inbox', [''], (c) => c.isRole4Inbox(''), false],
  ])('%s %j', (key, values, read, expected) => {
    load(key, ...values);
    expect(read(config)).toBe(expected);
  });

  it('keeps lengths that a later load leaves out, and forgets flags and lists', () => {
    load('mpinLength', '6');
    load('SQENC', 'Y');
    // A reply without rows, as null, must not throw.
    config.parseJSONObject({ config: null });
    expect([config.getMpinLen(), config.getEncryptSecurityAnswer()]).toEqual([6, false]);
  });

  // A question without a description and an announcement without `gen` are left out.
  it('lists usable questions and announcements once, the other portal’s notices last', () => {
    const reply = {
      securityQuestions: [
        { q_id: '1', q_desc: 'First school' },
        { q_id: '2', q_desc: '' },
      ],
      announcements: [
        { gen: 'g', seq: '1', title: 'Holiday' },
        { seq: '2', title: 'No gen' },
      ],
    };
    // The second round shows that loading replaces the employee announcements before the notices
    // are added again, so none appears twice.
    for (let load = 0; load < 2; load++) {
      config.parseJSONObject(reply);
      config.parsePavexJSONObject({ notices: [{ noticeId: 'n', noticeTitle: 'Notice', noticeDesc: '' }] });
    }
    expect(config.getSecurityQuestions()).toEqual([{ questionId: '1', question: 'First school' }]);
    expect(config.getSecurityQuestion('2')).toBeUndefined();
    expect(config.getAnnouncements().map(({ title }) => title)).toEqual(['Holiday', 'Notice']);
  });
});
