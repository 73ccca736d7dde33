import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { FakeAnswers, FakeBridge } from '../../native/testing/fake-bridge';
import { DialogsService } from '../dialogs/dialogs.service';
import { FileDirService } from './file-dir.service';
import { safeFileName } from './file-name';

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
  const dialogs = { alert: vi.fn(async () => undefined), showToast: vi.fn() };
  const content = new Uint8Array([1, 2, 3]);
  const fails = () => {
    throw new Error('full');
  };
  const storage: FakeAnswers = {
    'Permissions.requestStorage': () => true,
    'MediaStore.save': (name) => `content://media/${name}`,
    'Files.getRoot': () => 'file:///data/',
    'Files.createFolder': (root, name) => `${root}${name}/`,
    'Files.write': (folder, name) => folder + name,
  };

  afterEach(() => vi.restoreAllMocks());

  function filesOn(platform: 'Android' | 'iOS' | 'browser', answers: FakeAnswers = {}) {
    vi.clearAllMocks();
    const phone = new FakeBridge(platform, { ...storage, ...answers });
    TestBed.configureTestingModule({
      providers: [phone.provider, provideTranslateService(), { provide: DialogsService, useValue: dialogs }],
    });
    const files = TestBed.inject(FileDirService);
    const reports = () => phone.argumentsOf('Notifications.update').map(([{ id, text, data }]) => [id, text, data]);
    return { phone, files, reports };
  }

  it('saves into the media store on Android and always shows the file', async () => {
    const { phone, files, reports } = filesOn('Android');
    await files.saveFile({ name: 'a.pdf', content, notificationId: 0 });
    expect(phone.argumentsOf('MediaStore.save')).toEqual([['a.pdf', 'AQID']]);
    expect(phone.argumentsOf('Files.open')).toEqual([['content://media/a.pdf', 'application/pdf']]);
    expect(reports()).toEqual([[0, 'a.pdf downloaded.', { filePath: 'content://media/a.pdf' }]]);

    await files.saveFile({ name: 'a', content, type: 'text/csv', notificationId: 0 });
    expect(phone.argumentsOf('Files.open')[1]).toEqual(['content://media/a', 'text/csv']);
    expect(reports()[1]).toEqual([0, 'a downloaded.', { filePath: 'content://media/a', type: 'text/csv' }]);
  });

  it('saves into its folder on iOS, and shows or reports the file when asked to', async () => {
    const { phone, files, reports } = filesOn('iOS');
    await files.saveFile({ name: 'a.png', content });
    expect(phone.argumentsOf('Files.write')).toEqual([['file:///data/ZumKavo/', 'a.png', 'AQID']]);
    expect([phone.argumentsOf('Files.open'), reports()]).toEqual([[], []]);

    await files.saveFile({ name: 'a.png', content, open: true, notificationId: 3 });
    expect(phone.argumentsOf('Files.open')).toEqual([['file:///data/ZumKavo/a.png', 'image/png']]);
    expect(reports()).toEqual([[3, 'a.png downloaded.', { filePath: 'file:///data/ZumKavo/a.png' }]]);
  });

  it.each<['Android' | 'iOS', FakeAnswers, alerts: number]>([
    ['Android', { 'MediaStore.save': fails }, 1],
    ['iOS', { 'Files.createFolder': fails }, 1],
    ['iOS', { 'Files.write': fails }, 0],
  ])('says on %s that a file could not be saved', async (platform, answers, alerts) => {
    const { files, reports } = filesOn(platform, answers);
    await files.saveFile({ name: 'a.pdf', content, notificationId: 3 });
    expect(dialogs.alert).toHaveBeenCalledTimes(alerts);
    // A notification may have said that the download is under way.
    expect(reports()).toEqual([[3, 'Unable to save a.pdf', undefined]]);
  });

  it('is an ordinary download in a browser', async () => {
    const { files } = filesOn('browser');
    const saved: string[] = [];
    vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
      saved.push(`${this.download} ${this.href}`);
    });
    URL.createObjectURL = () => 'blob:1';
    await files.saveFile({ name: '../a.pdf', content });
    await files.saveFile({ content });
    expect(saved).toEqual(['a.pdf blob:1', expect.stringMatching(/^mKavo_Download_\d{13}\.pdf blob:1$/)]);
  });

  it('touches no file without the storage permission', async () => {
    const { phone, files } = filesOn('Android', { 'Permissions.requestStorage': () => false });
    await files.viewFile('pdf', 'content://media/a.pdf');
    await files.removeDirectory();
    expect(dialogs.showToast).toHaveBeenCalledTimes(2);
    expect([phone.argumentsOf('Files.open'), phone.argumentsOf('Files.removeFolder')]).toEqual([[], []]);
  });

  it('opens the file of a tapped notification', async () => {
    const { phone } = filesOn('iOS');
    const tap = (data?: object) => window.dispatchEvent(new CustomEvent('notificationTap', { detail: { data } }));
    tap();
    tap({ filePath: 'file:///data/a.b.PDF' });
    await vi.waitFor(() => expect(phone.argumentsOf('Files.open')).toEqual([['file:///data/a.b.PDF', '']]));
  });

  it('removes its folder and nothing else', async () => {
    const { phone, files } = filesOn('iOS');
    await files.removeDirectory();
    expect(phone.argumentsOf('Files.removeFolder')).toEqual([['file:///data/ZumKavo']]);
  });
});
