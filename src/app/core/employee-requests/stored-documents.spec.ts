import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { firstValueFrom, of, throwError } from 'rxjs';
import { Config } from '../employee-configuration/config';
import { DialogsService } from '../dialogs/dialogs.service';
import { ReqResControllerService } from './req-res-controller.service';
import { RequestFrame } from './request-frame.service';
import { SOMETHING_WENT_WRONG } from '../request/server-text';
import { fileNameFrom } from '../files/file-name';
import { FileUploadDownloadService } from './file-upload-download.service';

describe('stored documents', () => {
  const server = { fileUpload: vi.fn(), fileDownload: vi.fn(), getDownloadFileList: vi.fn(), deleteFile: vi.fn() };
  const dialogs = { showToast: vi.fn(), infoalert: vi.fn() };
  const config = { getLang: vi.fn() };
  let documents: FileUploadDownloadService;

  beforeEach(() => {
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: ReqResControllerService, useValue: server },
        { provide: RequestFrame, useValue: { jsonFormation: (req: unknown) => ({ req, src: 'device' }) } },
        { provide: DialogsService, useValue: dialogs },
        { provide: Config, useValue: config },
      ],
    });
    documents = TestBed.inject(FileUploadDownloadService);
  });

  it('sends a file under its own name, with its description in an envelope', async () => {
    server.fileUpload.mockReturnValue(of({ docId: 7 }));
    const meta = { refId: '12', reqType: 'LEAVE', fileDesc: 'Ticket', fileRef1: '3', refEmpId: '52001' };

    const handle = await firstValueFrom(documents.uploadFile(new File(['x'], 'ticket.pdf'), meta));

    expect(handle).toEqual({ docId: '7', contentId: '' });
    const form = server.fileUpload.mock.calls[0]![0] as FormData;
    expect((form.get('file') as File).name).toBe('ticket.pdf');
    expect(JSON.parse(form.get('req') as string)).toEqual({ req: meta, src: 'device' });
  });

  it('lists documents by their place on the application', async () => {
    const query = { refId: '12', reqType: 'LEAVE', refEmpId: '52001' };
    server.getDownloadFileList.mockReturnValueOnce(of({ files: [{ fileRef1: 3, fileName: 'a.pdf', docId: '7' }] }));
    expect(await firstValueFrom(documents.getFileList(query))).toEqual([
      { purposeDocId: '3', fileName: 'a.pdf', docId: '7', contentId: '', fileDesc: '' },
    ]);
  });

  it.each([
    ['without a list for none', of({}), []],
    ['without data for none', of(undefined), []],
    ['that cannot be read for unknown ones', of({ files: 'a.pdf' }), null],
    ['that failed for unknown ones', throwError(() => 'The store is busy.'), null],
  ])('takes an answer about documents %s', async (_, answer, expected) => {
    server.getDownloadFileList.mockReturnValueOnce(answer);
    expect(await firstValueFrom(documents.getFileList({ refId: '12', reqType: 'LEAVE', refEmpId: '52001' }))).toEqual(
      expected,
    );
  });

  it('tells a failed upload or download, and yields nothing', async () => {
    server.fileDownload.mockReturnValue(throwError(() => 'Not Found'));
    expect(await firstValueFrom(documents.downloadFile({ docId: '7', contentId: '8' }))).toBeNull();
    expect(dialogs.showToast).toHaveBeenCalledWith('Not Found');
  });

  it.each([
    ['File is locked', 'eng', 'File is locked'],
    [SOMETHING_WENT_WRONG, 'eng', 'Failed to delete file!'],
    [SOMETHING_WENT_WRONG, 'ben', 'ফাইল মুছে ফেলতে ব্যর্থ!'],
  ])('tells why a file was not deleted: "%s" in %s', async (failure, lang, shown) => {
    config.getLang.mockReturnValue(lang);
    server.deleteFile.mockReturnValue(throwError(() => failure));
    const request = { refId: '12', reqType: 'LEAVE', docId: '7', contentId: '8' };
    expect(await firstValueFrom(documents.deleteFile(request))).toBeNull();
    expect(dialogs.infoalert.mock.calls[0]![2]).toBe(shown);
  });

  it('turns a data address into a file', () => {
    const file = documents.blobToFile(documents.dataURLtoBlob('data:image/png;base64,aGk='), 'hi.png');
    expect([file.name, file.type, file.size]).toEqual(['hi.png', 'image/png', 2]);
  });
});

it.each([
  [undefined, ''],
  ['inline', ''],
  ['attachment; filename=leave.pdf', 'leave.pdf'],
  ['attachment; filename="my leave; 2025.pdf"; size=12', 'my leave; 2025.pdf'],
  ['attachment; filename="../../etc/leave.pdf"', 'leave.pdf'],
  ["attachment; filename=x.pdf; filename*=UTF-8''%E0%A6%9B%E0%A7%81%E0%A6%9F%E0%A6%BF.pdf", 'ছুটি.pdf'],
  ["attachment; filename=x.pdf; filename*=UTF-8''%E0.pdf", 'x.pdf'],
])('names a download with the header %s "%s"', (header, name) => {
  expect(fileNameFrom(header)).toBe(name);
});
