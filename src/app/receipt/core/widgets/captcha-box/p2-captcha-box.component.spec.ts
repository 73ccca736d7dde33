/*
 * Runs the captcha box against a mocked request service and mocked toasts, but with the real
 * session storage, and checks that picture, answer and session stay in step. `render` creates the
 * box, which asks for its first picture at once, so a test has to prepare the reply beforehand.
 * Replies that overtake each other, composed input and failures have tests of their own.
 */
import { TestBed } from '@angular/core/testing';
import { Observable, Subject, of, throwError } from 'rxjs';
import { provideTestEnvironment } from '../../../../core/environment/testing/test-environment';
import { sha512Hex } from '../../../../core/security/csecurity.service';
import { P2DialogsService } from '../../dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../../request/p2-reqres.controller.service';
import { p2Session } from '../../state/storage-keys';
import { P2CaptchaBoxComponent } from './p2-captcha-box.component';

describe('captcha box', () => {
  const generateCaptcha = vi.fn<() => Observable<unknown>>();
  const showToast = vi.fn();
  // The content is made from the id, so the image source tells which reply is shown.
  const picture = (id: string) => ({ status: 'S', data: { captcha: `${id}==`, id, expires_in: 300 } });

  beforeEach(() => {
    sessionStorage.clear();
    // The mocks are shared by the tests; a reply left over from one would answer the next.
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideTestEnvironment(),
        { provide: P2DialogsService, useValue: { showToast } },
        { provide: P2ReqResControllerService, useValue: { generateCaptcha } },
      ],
    });
  });

  function render() {
    const fixture = TestBed.createComponent(P2CaptchaBoxComponent);
    const box = fixture.componentInstance;
    const events: string[] = [];
    // Both outputs write to one list, which shows their order. They are subscribed before the
    // first change detection, because that runs `ngOnInit` and with it the first refresh.
    box.captchaButtonEvent.subscribe((text) => events.push(`answer ${text}`));
    box.captchaRefreshEvent.subscribe((text) => events.push(`refresh ${text}`));
    fixture.detectChanges();
    const page = fixture.nativeElement as HTMLElement;
    const source = () => {
      fixture.detectChanges();
      return page.querySelector('img')?.getAttribute('src');
    };
    return { box, events, source, field: page.querySelector('input')! };
  }

  it('leaves the answer for the next request, until another picture comes', () => {
    generateCaptcha.mockReturnValue(of(picture('a')));
    const { box, events, source, field } = render();
    expect(source()).toBe('data:image/jpeg;base64,a==');

    field.value = 'k7mx4p';
    field.dispatchEvent(new Event('input'));
    // Read straight from the browser's storage, to check the key names and that the number 300
    // lies there as text.
    expect(['c_data_1', 'c_data_2', 'c_data_3'].map((key) => sessionStorage.getItem(key))).toEqual([
      'a',
      '300',
      sha512Hex('k7mx4p'),
    ]);

    generateCaptcha.mockReturnValue(of(picture('b')));
    box.loadNewCaptcha();
    expect([p2Session.get('c_data_1'), p2Session.has('c_data_3'), field.value]).toEqual(['b', false, '']);
    // Emptying the field for the new picture is told as a refresh, not as another answer.
    expect(events).toEqual(['refresh ', 'answer k7mx4p', 'refresh ']);
  });

  it('hears an answer that a keyboard has composed', () => {
    generateCaptcha.mockReturnValue(of(picture('a')));
    const { events, field } = render();
    // Outside Android, Angular holds back input events during a composition and updates the
    // control at its end. An answer taken from the control at the 'input' event would be out of
    // date.
    field.dispatchEvent(new Event('compositionstart'));
    field.value = 'k7mx4p';
    for (const event of ['input', 'compositionend']) field.dispatchEvent(new Event(event));
    expect([events.at(-1), p2Session.get('c_data_3')]).toEqual(['answer k7mx4p', sha512Hex('k7mx4p')]);
  });

  it('shows the picture that was asked for last', () => {
    const slow = new Subject();
    generateCaptcha.mockReturnValueOnce(slow).mockReturnValueOnce(of(picture('b')));
    const { box, source } = render();
    box.loadNewCaptcha();
    // The first reply comes after the second and must change neither the picture nor the id.
    slow.next(picture('a'));
    expect([source(), p2Session.get('c_data_1')]).toEqual(['data:image/jpeg;base64,b==', 'b']);
  });

  it.each([
    [throwError(() => 'Request timed out.'), 'Request timed out.'],
    [of({ status: 'F', errDesc: 'Too many requests' }), 'Too many requests'],
  ])('says why there is no picture', (reply, text) => {
    generateCaptcha.mockReturnValue(reply);
    expect(render().source()).toBeUndefined();
    expect(showToast).toHaveBeenCalledWith(text);
  });
});
