/*
 * Runs the same checks on the settings in a browser's IndexedDB and in a phone's SQL database,
 * then looks at a phone whose database fails or is slow. Each call of start() stands for a new run
 * of the app: the service is built anew, and what it still knows must come from storage.
 */
import { TestBed } from '@angular/core/testing';
import { Databases } from '../../../../sandbox/device/database';
import { FakeBridge } from '../../native/testing/fake-bridge';
import { PersistentService } from './persistent.service';

/**
 * The apostrophe would end a text in SQL early if the name were pasted into the statement instead
 * of bound to it.
 */
const ROY = { user_name: "A. O'Roy", mobile_no: '9000000001' };
const REMEMBERED = { user_name: "A. O'Roy", user_mobile: '9000000001' };

/** A phone whose SQL database is a real one, kept for the next start. */
function phoneWithDatabase(): FakeBridge {
  const databases = new Databases();
  return new FakeBridge('Android', {
    'Sql.open': (name) => databases.openDatabase(name),
    'Sql.transaction': (name, statements) => databases.transaction(name, statements),
  });
}

// The last value is the language read when only an employee was saved. A phone's new row takes the
// column's default, 'eng'; a browser's record simply has no language, which is read as ''.
describe.each<[string, () => FakeBridge, languageNeverChosen: string]>([
  ['a browser', () => new FakeBridge('browser'), ''],
  ['a phone', phoneWithDatabase, 'eng'],
])('the settings kept in %s', (_, bridge, languageNeverChosen) => {
  beforeEach(() => {
    // A new factory holds no databases, so no test finds the records of the one before.
    vi.stubGlobal('indexedDB', new (indexedDB.constructor as new () => IDBFactory)());
    localStorage.clear();
  });
  afterEach(() => vi.unstubAllGlobals());

  function start(): PersistentService {
    // Without the reset the same service would be handed out again, and the test would not show
    // that anything was stored.
    TestBed.resetTestingModule().configureTestingModule({ providers: [bridge().provider] });
    return TestBed.inject(PersistentService);
  }

  it('are none at first', async () => {
    const settings = start();
    expect([await settings.getLang(), await settings.getLogin(), await settings.getNotchPref()]).toEqual([
      '',
      undefined,
      undefined,
    ]);
  });

  it('outlive the run, though asked for before the database is open', async () => {
    const settings = start();
    // At once, as the language screen and a sign-in might: neither may undo the other.
    await Promise.all([settings.saveLang('ben'), settings.setLogin(ROY)]);
    const next = start();
    expect(await Promise.all([next.getLang(), next.getLogin()])).toEqual(['ben', REMEMBERED]);

    await next.setLogin({ user_name: '', mobile_no: '' });
    // Emptied texts are still a row, so the answer is an object with empty texts and not
    // undefined, as it is before the first write.
    expect(await start().getLogin()).toEqual({ user_name: '', user_mobile: '' });
  });

  it('may hold an employee before a language', async () => {
    const settings = start();
    await settings.setLogin(ROY);
    expect([await settings.getLogin(), await settings.getLang()]).toEqual([REMEMBERED, languageNeverChosen]);
  });
});

it.each([
  ['does not open', () => Promise.reject('no plug-in')],
  ['opens late', () => new Promise<void>((_, reject) => setTimeout(reject, 10_000))],
])('goes on without settings when the database %s', async (_, open) => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const phone = new FakeBridge('iOS', { 'Sql.open': open });
  TestBed.configureTestingModule({ providers: [phone.provider] });
  const settings = TestBed.inject(PersistentService);
  const read = Promise.all([settings.getLang(), settings.getLogin()]);
  // Reads give up after 4000 ms, so 5000 is enough, though the late database fails only at 10,000.
  await vi.advanceTimersByTimeAsync(5000);
  expect(await read).toEqual(['', undefined]);
  const saved = settings.saveLang('ben');
  // Writes have no limit of their own and wait for the opening. This brings the time to 10,000 ms,
  // when the late one is rejected and the write answers false.
  await vi.advanceTimersByTimeAsync(5000);
  expect(await saved).toBe(false);
  vi.useRealTimers();
  vi.restoreAllMocks();
});
