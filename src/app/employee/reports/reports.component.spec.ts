/*
 * Renders the report screen into the document with a stubbed request service and a fake clock. The
 * open helper serves the form's definition at once but keeps the list of offices back in a
 * Subject, which a test answers or leaves silent. It hands out helpers that type, press the button
 * and let time pass. The tests about the list then check two outcomes: where the focus is, and
 * what postReport was given.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject, of } from 'rxjs';
import { provideTestDialogs } from '../../core/dialogs/testing/test-dialogs';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { provideTestEnvironment } from '../../core/environment/testing/test-environment';
import { SharedDataService } from '../../core/navigation/shared-data.service';
import { ReportsComponent } from './reports.component';

/** The offices are asked for as soon as the form opens. One of them wants a reason. */
const FIELDS = [
  { id: 'district', type: 'text', defaults: { value: '7' }, dependOn: 'office' },
  {
    id: 'office',
    type: 'select',
    options: { lov: { id: 'offices', req: {} } },
    validations: '{"show-hide":[{"field_id":"reason","condition":"=","value":"2"}]}',
  },
  { id: 'bill', type: 'text', mandatory: 'Y' },
  { id: 'reason', type: 'text', mandatory: 'Y' },
  { id: 'all', type: 'toggle', defaults: { value: 'Y' } },
  { id: 'kinds', type: 'multi_select', options: [{ key: '2', val: 'Two' }], defaults: { value: '2`3' } },
  { id: 'run', type: 'button', label: 'Run' },
];

describe('a report whose list is still on its way', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  // Whatever is in texts is spread over the definition after type and fields, so a test can add to
  // it, as one does with desc.
  async function open(texts = {}) {
    // A Subject keeps nothing for late subscribers, so an answer counts only if it is sent after
    // the form has asked.
    const offices = new Subject<object[]>();
    const postReport = vi.fn((_body: object) => of({ output: [] }));
    const requests = {
      getReportFields: () => of({ resp: { data: { type: 'search', fields: FIELDS, ...texts } } }),
      getLov: () => offices,
      postReport,
      _demoReqCall: new Subject(),
    };
    TestBed.configureTestingModule({
      providers: [
        provideTestEnvironment(),
        provideTranslateService(),
        provideTestDialogs(),
        { provide: ReqResControllerService, useValue: requests },
      ],
    });
    TestBed.inject(SharedDataService).update({ data: { report_id: 'bills' } });
    const element = TestBed.createComponent(ReportsComponent).nativeElement as HTMLElement;
    // Only an element that is in the document can take the focus, which the tests read from
    // document.activeElement.
    document.body.append(element);
    // Goes 100 ms beyond the time asked for, so that what follows a timer is done too: pass(9_000)
    // moves the clock by 9,100 ms.
    const pass = (time = 0) => vi.advanceTimersByTimeAsync(time + 100);
    await pass();
    const field = (id: string) => element.querySelector<HTMLInputElement>(`[name=${id}]`)!;
    const press = () => (element.querySelector<HTMLElement>('[type=submit]')!.click(), pass());
    const type = (id: string, value: string) => {
      field(id).value = value;
      // Setting value from a script fires no event, so the form would not hear of it.
      field(id).dispatchEvent(new Event('input'));
      return pass();
    };
    return { element, offices, postReport, pass, field, press, type };
  }

  it('shows at the press what is missing, and waits once nothing is', async () => {
    const { offices, postReport, field, press, type, pass } = await open();
    // The empty bill stops this press at once, without a wait for the offices.
    await press();
    expect(document.activeElement).toBe(field('bill'));
    await type('bill', '4711');
    await press();
    expect(postReport).not.toHaveBeenCalled();
    offices.next([{ key: '1', val: 'Howrah' }]);
    offices.complete();
    await pass();
    // Nobody chose an office: the 1 comes from the list's only option.
    expect(postReport.mock.lastCall![0]).toMatchObject({ bill: '4711', office: '1', all: 'Y', kinds: '2`3' });
  });

  it('says what it is about when it is asked, with a title or without', async () => {
    const { element, pass } = await open({ desc: 'Counting takes a while.' });
    expect(element.textContent).not.toContain('Counting');
    element.querySelector<HTMLElement>('.head button')!.click();
    await pass();
    expect(element.textContent).toContain('Counting takes a while.');
  });

  // Counted from the first press, the second comes at 9.2 seconds and doesn't start the wait anew,
  // so the report has gone by 10.4 seconds. The third press must not send it again.
  it('is run without it after ten seconds, once however often the button is pressed', async () => {
    const { postReport, press, type, pass } = await open();
    await type('bill', '4711');
    await press();
    await pass(9_000);
    await press();
    expect(postReport).not.toHaveBeenCalled();
    await pass(1_000);
    await press();
    await pass(20_000);
    // The office is empty because its list never came.
    expect(postReport.mock.calls).toEqual([[expect.objectContaining({ bill: '4711', office: '' }), 'bills', 'search']]);
  });

  // The only option that comes is 2, which makes the mandatory reason appear, still empty. In the
  // first case no field has the focus, so it moves to reason; in the second it is in district and
  // stays there.
  it.each([
    ['is led to it', '', 'reason'],
    ['stays at the field that he is in', 'district', 'district'],
  ])('is not run without what the list then asks for: the user %s', async (_, entered, focused) => {
    const { offices, postReport, field, press, type, pass } = await open();
    await type('bill', '4711');
    await press();
    if (entered) field(entered).focus();
    offices.next([{ key: '2', val: 'Siliguri' }]);
    offices.complete();
    await pass();
    expect(postReport).not.toHaveBeenCalled();
    expect(document.activeElement).toBe(field(focused));
  });
});
