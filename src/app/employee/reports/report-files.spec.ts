/*
 * Checks that a file already on the device is viewed with the right type. The request and report
 * services are empty objects, so falling through to a download would throw and fail the test.
 */
import { TestBed } from '@angular/core/testing';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { FileDirService } from '../../core/files/file-dir.service';
import { NativeService } from '../../native/native.service';
import { ReportFiles } from './report-files.service';
import { ReportService } from './report.service';

// An ending in capitals still counts, and a name without an ending falls back to PDF.
it.each([
  ['bill.pdf', 'application/pdf'],
  ['plan.PNG', 'image/png'],
  ['bill', 'application/pdf'],
])('%s, saved before, is opened as %s', async (name, type) => {
  const viewFile = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      ReportFiles,
      { provide: NativeService, useValue: { isDevice: true } },
      { provide: ReqResControllerService, useValue: {} },
      { provide: ReportService, useValue: {} },
      {
        provide: FileDirService,
        useValue: { find: (sought: string) => Promise.resolve(`/files/${sought}`), viewFile },
      },
    ],
  });
  // fileName stands second, so the lookup has to pass over another parameter.
  await TestBed.inject(ReportFiles).open(`https://reports.example/get?part=1&fileName=${name}`);
  expect(viewFile).toHaveBeenCalledWith(`/files/${name}`, type);
});
