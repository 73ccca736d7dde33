/*
 * Drives ReportRuns against a fake server and a fake clock. Each test opens the report 'salary',
 * starts a run without awaiting it and then advances the time, because a run ends only after a
 * delay for drawing. ReportService is the real one over fake dialogs, so loader calls, toasts and
 * the error signal can be observed.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Observable, Subject, of } from 'rxjs';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { FileDirService } from '../../core/files/file-dir.service';
import { CSecurityService } from '../../core/security/csecurity.service';
import { REPORT } from '../../form-engine/form/form-profile';
import { FormScope } from '../../form-engine/form/form-scope';
import { readForm } from '../../form-engine/form/read-form';
import { ReportRuns } from './report-runs.service';
import { ReportService } from './report.service';

const block = (name: string) => ({ disp: 'TABLE', results: [{ val: [name] }] });
const answer = (name: string, next: unknown[] = []) => ({ output: [block(name)], next });
/**
 * The entry's json is a string of its own: showDetails parses it, then posts req as the body under
 * the id "parts".
 */
const nested = { disp: 'next', json: '{"req":{"month":"5"},"id":"parts"}' };
const bytes = (content: string) => ({ bytes: new TextEncoder().encode(content) });

function runsOf(type: string, postReport: (body: object, id: string) => Observable<unknown>) {
  const [dialogs, files] = [
    { showLoader: vi.fn(), hideLoader: vi.fn(), showToast: vi.fn(), clearToast: vi.fn() },
    { announceDownload: vi.fn(), saveFile: vi.fn() },
  ];
  const asked = vi.fn(postReport);
  TestBed.configureTestingModule({
    providers: [
      ReportRuns,
      ReportService,
      provideTranslateService(),
      { provide: CSecurityService, useValue: {} },
      { provide: DialogsService, useValue: dialogs },
      { provide: FileDirService, useValue: files },
      { provide: ReqResControllerService, useValue: { postReport: asked } },
    ],
  });
  const runs = TestBed.inject(ReportRuns);
  const scope = new FormScope(readForm({ type, fields: [{ id: 'year', type: 'text' }] }), REPORT);
  // Must come before any run, as it sets the id, the form and whether replies are treated as
  // documents.
  runs.open('salary', scope);
  return { runs, scope, asked, dialogs, files, error: TestBed.inject(ReportService).error };
}

describe('runs of a report', () => {
  beforeEach(() => {
    localStorage.clear();
    vi.useFakeTimers();
  });
  afterEach(() => vi.useRealTimers());

  it('send the same request once, and let the latest one win', async () => {
    const answers = [new Subject(), new Subject()];
    // The mock has already recorded the current call when this runs, so the first request gets
    // answers[0] and the second answers[1].
    const { runs, scope, asked, dialogs } = runsOf('search', () => answers[asked.mock.calls.length - 1]!);
    scope.record.set('year', '2025');
    void runs.run();
    void runs.run();
    // Advancing by nothing still lets pending promises settle; send awaits the request body before
    // it posts.
    await vi.advanceTimersByTimeAsync(0);
    expect(asked).toHaveBeenCalledTimes(1);

    scope.record.set('year', '2026');
    void runs.run();
    await vi.advanceTimersByTimeAsync(0);
    answers[1]!.next(answer('2026'));
    answers[1]!.complete();
    // The older answer arrives last, but its stream was given up when the second request was sent,
    // so it must not replace 2026.
    answers[0]!.next(answer('2025'));
    await vi.advanceTimersByTimeAsync(1000);
    expect(runs.answer()?.blocks).toEqual([block('2026')]);
    // The superseded run has to release its loader as well, or the loader would stay up.
    expect(dialogs.hideLoader).toHaveBeenCalledTimes(dialogs.showLoader.mock.calls.length);
  });

  // Each case gives the entry for row 0, the second report's reply, and what then stands in
  // details. An empty nested reply clears details without an error; a null entry is no record, so
  // nothing is asked.
  it.each([
    ['a block', block('Parts'), undefined, block('Parts')],
    ['another report', nested, answer('Parts'), block('Parts')],
    ['a report that yields nothing', nested, {}, undefined],
    ['nothing', null, undefined, undefined],
  ])('show %s below a row', async (_, next, second, shown) => {
    const { runs, asked } = runsOf('search', (_body, id) => of(id === 'parts' ? second : answer('Months', [next])));
    void runs.run();
    await vi.advanceTimersByTimeAsync(1000);
    void runs.showDetails(0);
    // Covers both waits: 1000 ms for a block that came with the answer, 500 ms for another report.
    await vi.advanceTimersByTimeAsync(1000);
    expect(runs.details()).toEqual(shown);
    // Details never take the place of the main answer.
    expect(runs.answer()?.blocks).toEqual([block('Months')]);
    if (next === nested) expect(asked).toHaveBeenLastCalledWith({ month: '5' }, 'parts', 'search');
  });

  it('ask for a code whatever they yield', async () => {
    // The bytes hold JSON where a PDF could be. Since the body asks for a code, the whole resp is
    // passed on with highPassFlag set, not just its data.
    const { runs, scope, dialogs } = runsOf('report', () => of(bytes('{"resp":{"status":"S","msg":"Sent"}}')));
    scope.apply([
      { id: 'highSecurityMob', value: '9000000001' },
      { id: 'highSecurityPass', value: '' },
    ]);
    void runs.run();
    await vi.advanceTimersByTimeAsync(1000);
    expect(dialogs.showToast).toHaveBeenCalledWith('Sent');
    expect(scope.asksHighSecurity()).toBe(true);
  });

  it('keep the ticket of another report below a row for that one', async () => {
    const job = { jobId: 8, msg: 'Later' };
    const { runs, scope } = runsOf('search', (_, id) => of(id === 'parts' ? job : answer('Months', [nested])));
    void runs.run();
    await vi.advanceTimersByTimeAsync(1000);
    void runs.showDetails(0);
    await vi.advanceTimersByTimeAsync(1000);
    // The ticket is kept under 'parts', which is not the open report, so it shows only once
    // 'parts' itself is opened.
    expect(runs.ticket()).toBeUndefined();
    runs.open('parts', scope);
    expect(runs.ticket()?.jobId).toBe(8);
  });

  // The cases list the reply's content, the number of saves, the ticket's job and the error. A
  // reply starting with %PDF is saved; otherwise resp.data is read, which gives job 7 in the
  // second case and nothing usable in the third, hence the general message.
  it.each([
    ['is saved', '%PDF-1.4', 1, undefined, ''],
    ['is queued', '{"resp":{"status":"S","data":{"jobId":7,"msg":"Later"}}}', 0, 7, ''],
    ['is no document', '<html>', 0, undefined, 'Something Went Wrong'],
  ])('yield a document that %s', async (_, content, saved, jobId, failure) => {
    const { runs, files, error } = runsOf('report', () => of(bytes(content)));
    void runs.run();
    await vi.advanceTimersByTimeAsync(1000);
    expect(files.saveFile).toHaveBeenCalledTimes(saved);
    expect(runs.ticket()?.jobId).toBe(jobId);
    expect(error()).toBe(failure);
  });
});
