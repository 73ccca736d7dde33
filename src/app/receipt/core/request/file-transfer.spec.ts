/*
 * Follows a download from the portal's reply to the file that is handed over for saving, or to the
 * message shown in its place. Requests, file storage and platform are stubs, while the reading of
 * names, refusals and error texts is real. A test prepares the reply, starts the download and then
 * looks at `saved`, which stays undefined if no file got through.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { of, throwError } from 'rxjs';
import { FileDirService, FileToSave } from '../../../core/files/file-dir.service';
import { provideTestEnvironment } from '../../../core/environment/testing/test-environment';
import { NativeService } from '../../../native/native.service';
import { YELTFileUploadDownloadService } from '../vendor-servers/yelt-file-upload-download.service';
import { YELTReqResControllerService } from '../vendor-servers/yelt-reqres.controller.service';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { P2FileUploadDownloadService } from './p2-file-upload-download.service';
import { P2ReqResControllerService } from './p2-reqres.controller.service';

describe('a file from the servers', () => {
  // Serves both portals and both kinds of download. `beforeEach` does not reset it, so a test sets
  // its own answer before it downloads.
  const downloadFromUrl = vi.fn();
  let saved: FileToSave | undefined;
  // Read once, when NativeService is created. A test must set it before it injects the service
  // under test; a later change would not arrive.
  let isAndroid: boolean;

  beforeEach(() => {
    saved = undefined;
    isAndroid = false;
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        provideTestEnvironment(),
        {
          provide: P2ReqResControllerService,
          useValue: { downloadFromUrl, downloadFromUrlType1: downloadFromUrl },
        },
        { provide: YELTReqResControllerService, useValue: { downloadFromUrl } },
        { provide: FileDirService, useValue: { saveFile: (file: FileToSave) => (saved = file) } },
        { provide: NativeService, useFactory: () => ({ isAndroid }) },
      ],
    });
  });

  // The servers' name comes first, then the one asked for, then the time with an ending for the
  // content type. Folders and control characters are dropped. On Android this portal uses the time
  // alone, without an ending.
  it.each([
    ['attachment; filename="challan 7.pdf"', false, {}, /^challan 7\.pdf$/],
    ['attachment; filename=list.xls; size=7', false, {}, /^list\.xls$/],
    ['attachment; filename="../../x\u0007.pdf"', false, {}, /^x\.pdf$/],
    ['', false, {}, /^ZUKAVO_\d{13}\.pdf$/],
    ['', false, { fileName: '../licence.pdf' }, /^licence\.pdf$/],
    ['attachment; filename="challan.pdf"', true, {}, /^ZUKAVO_\d{13}$/],
  ])('that comes with "%s" (Android: %s) for %j is saved as %s', async (disposition, android, body, name) => {
    isAndroid = android;
    const headers = new Headers({
      'content-disposition': disposition,
      'content-type': 'application/pdf;charset=UTF-8',
    });
    downloadFromUrl.mockReturnValue(of({ status: 200, headers, bytes: new Uint8Array([7]) }));
    await TestBed.inject(P2FileUploadDownloadService).downloadFile(body, 'api/file');
    expect(saved!.name).toMatch(name);
    expect(saved).toMatchObject({ content: new Uint8Array([7]) });
  });

  it("keeps its name in the vendors' portal on Android, too", async () => {
    isAndroid = true;
    downloadFromUrl.mockReturnValue(of({ status: 200, headers: new Headers(), bytes: new Uint8Array([7]) }));
    await TestBed.inject(YELTFileUploadDownloadService).downloadFile({ fileName: 'licence.pdf' }, 'api/file');
    expect(saved!.name).toBe('licence.pdf');
  });

  // `downloadFileType1` does not ask for the platform and leaves `keepsName` at its default, true.
  it('keeps its name on Android where it comes from a whole address', async () => {
    isAndroid = true;
    const headers = new Headers({ 'content-disposition': 'attachment; filename="heads.xls"' });
    downloadFromUrl.mockReturnValue(of({ status: 200, headers, bytes: new Uint8Array([7]) }));
    await TestBed.inject(P2FileUploadDownloadService).downloadFileType1({}, 'https://reports.example/heads');
    expect(saved!.name).toBe('heads.xls');
  });

  // Looks like a good download, with status 200 and a file name, so just the content can give the
  // refusal away.
  const sent = (text: string) => {
    const headers = new Headers({ 'content-disposition': 'attachment; filename="challan.pdf"' });
    return of({ status: 200, headers, bytes: new TextEncoder().encode(text) });
  };

  // "E1:Not yours" loses its code. A refusal without a description, JSON that breaks off, "null"
  // and an empty reply end in the general text, and nothing is saved.
  it.each([
    ['Not Found', throwError(() => 'Not Found')],
    ['Not yours', sent('{"resp":{"status":"F","errDesc":"E1:Not yours"}}')],
    ['Something Went Wrong', sent('{"resp":{"status":"F","errDesc":null}}')],
    ['Something Went Wrong', sent('{"resp":{"sta')],
    ['Something Went Wrong', sent('null')],
    ['Something Went Wrong', sent('')],
  ])('that does not come is reported: %s', async (text, answer) => {
    const toast = vi.spyOn(TestBed.inject(P2DialogsService), 'showToast').mockReturnValue();
    downloadFromUrl.mockReturnValue(answer);
    await TestBed.inject(P2FileUploadDownloadService).downloadFile({}, 'api/file');
    expect(toast).toHaveBeenCalledWith(text);
    expect(saved).toBeUndefined();
  });
});
