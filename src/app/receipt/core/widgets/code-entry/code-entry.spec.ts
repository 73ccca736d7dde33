/*
 * Tests how codes are sent through `P2OtpService` and entered in the components built on
 * `CodeEntry`. Service, components and session are real, while requests and dialogs are mocks. The
 * first group checks what the service stores and emits on success, refusal and loss. The second
 * runs on fake timers and drives entries through their page: typing, waits, resends and resets.
 * Some tests ask for a code before an entry exists and others after, because the service has to
 * bring the two together either way.
 */
import { Type } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { Observable, Subject, of, throwError } from 'rxjs';
import { provideTestEnvironment } from '../../../../core/environment/testing/test-environment';
import { sha512Hex } from '../../../../core/security/csecurity.service';
import { P2DialogsService } from '../../dialogs/p2-dialogs.service';
import { P2TemporaryPasswordComponent } from './p2-temporary-password.component';
import { P2ReqResControllerService } from '../../request/p2-reqres.controller.service';
import { p2Session } from '../../state/storage-keys';
import { CodeEntry } from './code-entry';
import { P2OtpComponent } from './p2-otp.component';
import { P2OtpService } from './p2-otp.service';

const dialogs = { infoalert: vi.fn(), showToast: vi.fn(), alert: vi.fn() };
const requests = { generateOTP: vi.fn<() => Observable<unknown>>(), resendOTP: vi.fn<() => Observable<unknown>>() };
/**
 * A successful reply. The service keeps its `clientId` as 'o_data_1' and its message as
 * 'o_data_2'.
 */
const sent = (msg: string) => of({ status: 'S', msg, data: { clientId: 'c-1' } });

beforeEach(() => {
  sessionStorage.clear();
  // The mocks above live as long as the file, so replies and recorded calls have to go before the
  // next test.
  vi.resetAllMocks();
  TestBed.configureTestingModule({
    providers: [
      provideTestEnvironment(),
      { provide: P2DialogsService, useValue: dialogs },
      { provide: P2ReqResControllerService, useValue: requests },
    ],
  });
});

describe('having a code sent', () => {
  it('keeps what the next request and a resend need', () => {
    requests.generateOTP.mockReturnValue(sent('Sent to 98xx'));
    requests.resendOTP.mockReturnValue(sent('Sent again'));
    const codes = TestBed.inject(P2OtpService);
    const statuses: unknown[] = [];

    codes.generateOTP('9876543210', '260').subscribe((status) => statuses.push(status));
    codes.resendOTP('9876543210', '260').subscribe((status) => statuses.push(status));

    expect(statuses).toEqual(['S', 'S']);
    // The caller passed no client id: the service took it from what the first reply had left.
    expect(requests.resendOTP).toHaveBeenCalledWith({ mob: '9876543210', typeId: '260', clientId: 'c-1' });
    const keys = ['o_data_1', 'o_data_2', 'o_data_3', 'o_data_4'] as const;
    // The resend has replaced the message, while number and type are still those of the first
    // request.
    expect(keys.map((key) => p2Session.get(key))).toEqual(['c-1', 'Sent again', '9876543210', '260']);
  });

  it('tells of a refusal and of a loss', () => {
    const codes = TestBed.inject(P2OtpService);
    const heard: unknown[] = [];
    const listener = { next: (status: unknown) => heard.push(status), complete: () => heard.push('end') };

    requests.generateOTP.mockReturnValue(of({ status: 'F', errDesc: 'Unknown number' }));
    codes.generateOTP('1', '260').subscribe(listener);
    expect(dialogs.infoalert).toHaveBeenCalledWith('FAILURE', '', 'Unknown number', 'OK', { flag: false });

    requests.generateOTP.mockReturnValue(throwError(() => 'Request timed out.'));
    codes.generateOTP('1', '260').subscribe(listener);
    expect(dialogs.showToast).toHaveBeenCalledWith('Request timed out.');

    // The refusal gives its status and then completes. The loss completes without a status, and no
    // error reaches the listener.
    expect(heard).toEqual(['F', 'end', 'end']);
    // A resend reads the number from this key, so a failed request must not leave one.
    expect(p2Session.has('o_data_3')).toBe(false);
  });
});

describe('entering a code', () => {
  let fixture: ComponentFixture<CodeEntry>;

  // Has to come before an entry is created, so that its countdown runs on the fake clock.
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  function render(kind: Type<CodeEntry> = P2OtpComponent): CodeEntry {
    // `page` and `resend` look at this fixture, so with several entries they mean the one rendered
    // last.
    fixture = TestBed.createComponent(kind);
    fixture.detectChanges();
    return fixture.componentInstance;
  }

  function type(text: string): string | null {
    const field = page().querySelector('input')!;
    field.value = text;
    field.dispatchEvent(new Event('input', { bubbles: true }));
    // Read past `p2Session`: a stored null comes back as the text 'null', whereas a key that was
    // never written gives null itself.
    return sessionStorage.getItem('o_data_5');
  }

  const page = () => fixture.nativeElement as HTMLElement;
  const resend = () => page().querySelector<HTMLButtonElement>('button[title]')!;

  /** Lets so many seconds go by, then tells what is shown and whether a resend is possible. */
  function after(seconds: number): [hints: string, canResend: boolean] {
    // With 0 seconds this merely redraws the page.
    vi.advanceTimersByTime(seconds * 1000);
    fixture.detectChanges();
    const hints = [...page().querySelectorAll('.hints > div')].map(({ textContent }) => textContent!.trim());
    return [hints.join(' '), !resend().disabled];
  }

  it('leaves the digest of a complete code only', () => {
    const entry = render();
    const emitted: string[] = [];
    entry.otpButtonEvent.subscribe((text) => emitted.push(text));

    // Five digits are too few. In the second text the field drops all but the digits, which leaves
    // six. Going back to five must withdraw the digest again.
    const digests = ['12345', 'OTP: 123-456', '12345'].map(type);

    expect(digests).toEqual(['null', sha512Hex('123456'), 'null']);
    expect(emitted).toEqual(['12345', '123456', '12345']);
  });

  it('takes any characters for a temporary password', () => {
    render(P2TemporaryPasswordComponent);
    // The space counts: the first text has six characters, the second seven. A text that is too
    // long gives no digest, rather than that of its first six characters.
    expect(['aB#4 6', 'aB#4 67'].map(type)).toEqual([sha512Hex('aB#4 6'), 'null']);
  });

  it.each<[string, (entry: CodeEntry) => void]>([
    ['replaced', () => TestBed.inject(P2OtpService).generateOTP('9876543210', '260').subscribe()],
    ['no longer wanted', (entry) => entry.resetOTP()],
  ])('forgets a code that is %s, and says so', (_, end) => {
    requests.generateOTP.mockReturnValue(sent('New'));
    const entry = render();
    type('123456');
    // Subscribed after the typing, so the one call expected below comes from the code's end.
    const told = vi.fn();
    entry.otpButtonEvent.subscribe(told);
    end(entry);
    expect(sessionStorage.getItem('o_data_5')).toBe('null');
    expect(told.mock.calls).toEqual([['']]);
    expect(entry.complete()).toBe(false);
  });

  it('starts with the code that was asked for, and no other entry does', () => {
    const codes = TestBed.inject(P2OtpService);
    const ask = (msg: string, ...name: ['temp_pswd'?]) => {
      requests.generateOTP.mockReturnValue(sent(msg));
      codes.generateOTP('9876543210', '260', ...name).subscribe();
    };
    // No entry exists yet, so the service has to keep the code until `below` is created. `above`
    // comes later and finds nothing left to take.
    ask('For the next');
    const below = render();
    const above = render();
    const password = render(P2TemporaryPasswordComponent);
    const messages = () => [below, above, password].map((entry) => entry.otpMsg());
    expect(messages()).toEqual(['For the next', '', '']);
    // Two entries now wait for this kind of code, and the later one gets it. The password entry is
    // newer still, but goes by another name.
    ask('For the one on top');
    expect(messages()).toEqual(['For the next', 'For the one on top', '']);
    ask('A password', 'temp_pswd');
    expect(messages()).toEqual(['For the next', 'For the one on top', 'A password']);
  });

  it('offers two resends, each after its wait', () => {
    requests.generateOTP.mockReturnValue(sent('Sent'));
    TestBed.inject(P2OtpService).generateOTP('9876543210', '260').subscribe();
    const entry = render();
    expect(after(0)).toEqual(['Sent. Resend will be activated after 30s', false]);
    // 30 - 21 leaves 9 seconds, drawn with two digits.
    expect(after(21)).toEqual(['Sent. Resend will be activated after 09s', false]);
    expect(after(9)).toEqual(['Sent.', true]);

    // A refused resend uses up none of the two and starts no wait, so the button works again at
    // once.
    requests.resendOTP.mockReturnValue(of({ status: 'F' }));
    resend().click();
    expect(after(0)).toEqual(['Sent.', true]);

    requests.resendOTP.mockReturnValue(sent('Again'));
    resend().click();
    // The first successful resend is followed by the second wait, 90 seconds instead of 30.
    expect(after(0)).toEqual(['Again. Resend will be activated after 90s', false]);
    expect(after(90)).toEqual(['Again.', true]);

    // This uses up the second resend. The link to the help takes the place of a countdown, and
    // waiting longer does not bring the button back.
    resend().click();
    const help = 'Again. If you are still unable to receive OTP, click here';
    expect(after(0)).toEqual([help, false]);
    expect(after(100)).toEqual([help, false]);
    page().querySelector<HTMLElement>('.link')!.click();
    // A dialog that holds the entry must stay.
    expect(dialogs.alert.mock.lastCall).toContainEqual({ alone: false });

    // Another code begins anew, with no resends counted and the first wait.
    entry.setOtpMsg('New');
    expect(after(0)).toEqual(['New. Resend will be activated after 30s', false]);
    expect(after(30)).toEqual(['New.', true]);
  });

  it('asks for one resend at a time, and forgets the code before', () => {
    const entry = render();
    entry.setOtpMsg('Sent');
    after(30);
    type('123456');
    // Stays open, so the second press falls into the time before the answer.
    const answer = new Subject();
    requests.resendOTP.mockReturnValue(answer);
    resend().click();
    // The test does not redraw between the presses, so the check in `resendOtp` itself has to stop
    // this one.
    resend().click();
    expect(requests.resendOTP).toHaveBeenCalledOnce();
    // The digest is gone as soon as the resend is asked for, before any answer.
    expect([sessionStorage.getItem('o_data_5'), entry.complete()]).toEqual(['null', false]);
    answer.next({ status: 'F' });
    answer.complete();
    expect(after(0)).toEqual(['Sent.', true]);
  });

  it('forgets a code that no longer applies, its wait included', () => {
    const entry = render();
    entry.setOtpMsg('Sent');
    after(5);
    entry.resetOTP();
    expect(after(0)).toEqual(['', false]);
    // The 60 seconds reach well past the 30 of the first wait. Even then no resend is offered, as
    // there is no sent code that it could repeat.
    expect(after(60)).toEqual(['', false]);
  });
});
