/*
 * Exercises saving, opening, reporting and removing files against a fake phone whose answers
 * depend on the test. `filesOn` wires that phone and the shared dialog mocks into the service; the
 * tests then call the service and compare what the phone, the dialogs or the browser's link
 * received with what they expect. The table at the start checks how names from outside are cut
 * down before a file gets them.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { FakeAnswers, FakeBridge } from '../../native/testing/fake-bridge';
import { DialogsService } from '../dialogs/dialogs.service';
import { FileDirService } from './file-dir.service';
import { safeFileName } from './file-name';

// Only the part after the last slash or backslash counts, so `reports/` leaves nothing, and a name
// of mere dots is emptied too. For an empty result `saveFile` makes up a name.
it.each([
  ['leave.pdf', 'leave.pdf'],
  ['../../etc/order 7.pdf', 'order 7.pdf'],
  ['C:\\files\\a.b.pdf', 'a.b.pdf'],
  ['a\u0000b\n.pdf', 'ab.pdf'],
  ['ছুটি.pdf', 'ছুটি.pdf'],
  ['reports/', ''],
  ['..', ''],
])('%j is saved as %j', (name, safe) => expect(safeFileName(name)).toBe(safe));

describe('FileDirService', () => {
  // One object serves all tests, so `filesOn` clears its recorded calls before each use.
  const dialogs = { alert: vi.fn(async () => undefined), showToast: vi.fn() };
  const content = new Uint8Array([1, 2, 3]);
  // These five bytes are enough for `openableType` to take the content for a PDF; the three of
  // `content` fit no kind.
  const PDF = Uint8Array.from('%PDF-', (sign) => sign.charCodeAt(0));
  const fails = () => {
    throw new Error('full');
  };
  const storage: FakeAnswers = {
    'Permissions.requestStorage': () => true,
    'MediaStore.save': (name) => `content://media/${name}`,
    'Files.write': (folder, name) => `file:///data/${folder}/${name}`,
  };

  afterEach(() => vi.restoreAllMocks());

  // `answers` is spread over the defaults, so a test names only the calls that should go
  // differently.
  function filesOn(platform: 'Android' | 'iOS' | 'browser', answers: FakeAnswers = {}) {
    vi.clearAllMocks();
    const phone = new FakeBridge(platform, { ...storage, ...answers });
    TestBed.configureTestingModule({
      providers: [phone.provider, provideTranslateService(), { provide: DialogsService, useValue: dialogs }],
    });
    const files = TestBed.inject(FileDirService);
    const reports = () => phone.argumentsOf('Notifications.show').map(([{ id, text, data }]) => [id, text, data]);
    return { phone, files, reports };
  }

  // Ending and content must agree: a PDF named `a.apk` gets no type, nor does `a.pdf` with other
  // bytes. A name without an ending is judged by its content alone.
  it.each([
    ['a.pdf', '%PDF-1.7', 'application/pdf'],
    ['a', '%PDF-1.7', 'application/pdf'],
    ['a.JPG', '\xFF\xD8\xFF\xE0', 'image/jpeg'],
    ['a.xml', '<?xml version="1.0"?>', 'application/xml'],
    ['a.apk', 'PK\x03\x04', undefined],
    ['a.apk', '%PDF-1.7', undefined],
    ['a.pdf', 'PK\x03\x04', undefined],
  ])('saves %s on Android, and opens only what may be uploaded', async (name, text, type) => {
    const { phone, files, reports } = filesOn('Android');
    // The id 0 is a real one: only undefined or negative ids go unreported.
    await files.saveFile({ name, content: Uint8Array.from(text, (sign) => sign.charCodeAt(0)), notificationId: 0 });
    const filePath = `content://media/${name}`;
    expect(phone.argumentsOf('MediaStore.save')).toEqual([[name, btoa(text), type ?? null]]);
    expect(phone.argumentsOf('Files.open')).toEqual(type ? [[filePath, type]] : []);
    expect(reports()).toEqual([[0, `${name} downloaded.`, type && { filePath, type }]]);
    // A file without a type isn't opened; a toast says that it was only saved.
    expect(dialogs.showToast).toHaveBeenCalledTimes(type ? 0 : 1);
  });

  it('saves into its folder on iOS, and shows or reports the file when asked to', async () => {
    const { phone, files, reports } = filesOn('iOS');
    await files.saveFile({ name: 'a.pdf', content: PDF });
    expect(phone.argumentsOf('Files.write')).toEqual([['ZumKavo', 'a.pdf', btoa('%PDF-')]]);
    expect([phone.argumentsOf('Files.open'), reports()]).toEqual([[], []]);

    // The folder may exist already, so this failure alone must not stop the save: writing decides.
    phone.answers['Files.createFolder'] = fails;
    await files.saveFile({ name: 'a.pdf', content: PDF, open: true, notificationId: 3 });
    const saved = { filePath: 'file:///data/ZumKavo/a.pdf', type: 'application/pdf' };
    expect(phone.argumentsOf('Files.open')).toEqual([Object.values(saved)]);
    expect(reports()).toEqual([[3, 'a.pdf downloaded.', saved]]);
  });

  // On iOS the alert blames the folder, so it appears only if creating the folder failed as well.
  // In the last case the folder was made and only the write failed, which leaves the notification
  // as the sole report.
  it.each<['Android' | 'iOS', FakeAnswers, alerts: number]>([
    ['Android', { 'MediaStore.save': fails }, 1],
    ['iOS', { 'Files.createFolder': fails, 'Files.write': fails }, 1],
    ['iOS', { 'Files.write': fails }, 0],
  ])('says on %s that a file could not be saved', async (platform, answers, alerts) => {
    const { files, reports } = filesOn(platform, answers);
    await files.saveFile({ name: 'a.pdf', content, notificationId: 3 });
    expect(dialogs.alert).toHaveBeenCalledTimes(alerts);
    // A notification may have said that the download is under way.
    expect(reports()).toEqual([[3, 'Unable to save a.pdf', undefined]]);
  });

  // With notifications refused, their text becomes a toast unless the user hears of the outcome
  // otherwise. The announcement never becomes one. A PDF that no app opens gives two toasts: that
  // it was saved, then the phone's reason.
  it.each<['Android' | 'iOS', name: string, wrong: FakeAnswers, toasts: unknown[]]>([
    ['iOS', 'a.pdf', {}, ['a.pdf downloaded.']],
    ['iOS', 'a.pdf', { 'Files.write': fails }, ['Unable to save a.pdf']],
    ['Android', 'a.pdf', { 'Files.open': () => Promise.reject('No app') }, ['a.pdf downloaded.', 'a.pdf: No app']],
    // What is told anyhow isn't told twice.
    ['Android', 'a.apk', {}, [expect.stringMatching(/^a\.apk: /)]],
    ['Android', 'a.pdf', { 'MediaStore.save': fails }, []],
    ['iOS', 'a.pdf', { 'Files.createFolder': fails, 'Files.write': fails }, []],
  ])(
    'says on %s in toasts what became of %s where notifications are refused',
    async (platform, name, wrong, toasts) => {
      const { files } = filesOn(platform, { ...wrong, 'Notifications.show': fails });
      files.announceDownload(3, 'Leave application');
      await files.saveFile({ name, content: PDF, notificationId: 3 });
      // `saveFile` doesn't wait for the refused notification or the failed opening, so their
      // toasts may come after it has resolved.
      await vi.waitFor(() => expect(dialogs.showToast.mock.calls.flat()).toEqual(toasts));
    },
  );

  it('is an ordinary download in a browser', async () => {
    const { files } = filesOn('browser');
    const saved: string[] = [];
    // A plain function, not an arrow, because the clicked link is read from `this`.
    vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
      saved.push(`${this.download} ${this.href}`);
    });
    URL.createObjectURL = () => 'blob:1';
    await files.saveFile({ name: '../a.pdf', content });
    await files.saveFile({ content });
    // The second file has no name and gets one from the clock, whose milliseconds have 13 digits.
    expect(saved).toEqual(['a.pdf blob:1', expect.stringMatching(/^mKavo_Download_\d{13}\.pdf blob:1$/)]);
  });

  it('touches no file without the storage permission', async () => {
    const { phone, files } = filesOn('Android', { 'Permissions.requestStorage': () => false });
    await files.viewFile('content://media/a.pdf', 'application/pdf');
    await files.removeDirectory();
    // One toast for each of the two calls, as both ask for the permission themselves.
    expect(dialogs.showToast).toHaveBeenCalledTimes(2);
    expect([phone.argumentsOf('Files.open'), phone.argumentsOf('Files.removeFolder')]).toEqual([[], []]);
  });

  it('removes its folder and nothing else', async () => {
    const { phone, files } = filesOn('iOS');
    await files.removeDirectory();
    expect(phone.argumentsOf('Files.removeFolder')).toEqual([['ZumKavo']]);
  });
});
