/*
 * Sends requests through the real portalInterceptor to a testing backend and checks when
 * P2InterceptorService asks for a sign-out. `answered` plays one status back, `signOuts` collects
 * what the service emits, and the session values decide whether a user counts as signed in. The
 * last test turns to the loading cover, which must stay away while a payment is polled.
 */
import { HttpClient, HttpContext, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Observable } from 'rxjs';
import { provideTestEnvironment } from '../../../core/environment/testing/test-environment';
import { portalInterceptor } from '../../../core/request/portal-interceptor';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { p2Session } from '../state/storage-keys';
import { P2InterceptorService } from './p2-interceptor.service';
import { P2ReqResControllerService } from './p2-reqres.controller.service';

describe('what the portals do around their requests', () => {
  let server: HttpTestingController;
  let interceptor: P2InterceptorService;
  let dialogs: P2DialogsService;
  let signOuts: { toast: boolean }[];

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(withInterceptors([portalInterceptor])),
        provideHttpClientTesting(),
        provideTranslateService(),
        provideTestEnvironment(),
      ],
    });
    server = TestBed.inject(HttpTestingController);
    interceptor = TestBed.inject(P2InterceptorService);
    dialogs = TestBed.inject(P2DialogsService);
    // Stands for a user who chooses "Logout", so an offer made after a 403 leads to a sign-out.
    vi.spyOn(dialogs, 'infoConfirm').mockResolvedValue(true);
    signOuts = [];
    // Subscribed before the first request, as a Subject does not repeat what it emitted earlier.
    interceptor.signOutWanted.subscribe((wanted) => signOuts.push(wanted));
  });
  // Session values left behind would make the next test begin signed in.
  afterEach(() => sessionStorage.clear());

  async function answered(
    status: number,
    context: HttpContext | undefined = interceptor.mark,
    meanwhile?: () => void,
  ): Promise<void> {
    const request = TestBed.inject(HttpClient).post('/x', null, { context });
    const ended = new Promise<void>((resolve) => request.subscribe({ complete: resolve, error: () => resolve() }));
    // Runs once the request is on its way, when the interceptor has already noted whose session it
    // belongs to.
    meanwhile?.();
    server.expectOne('/x').flush({}, { status, statusText: 'answered' });
    await ended;
    // The sign-out after a 403 waits for the dialog's promise. A turn of the timer lets that
    // settle before the test looks.
    await new Promise((resolve) => setTimeout(resolve));
  }

  it('signs out when the session has ended, and offers it where a signed-in user is refused', async () => {
    await answered(203);
    expect(signOuts).toEqual([{ toast: false }]);
    await answered(403);
    // Without a session a 403 offers nothing.
    expect(dialogs.infoConfirm).not.toHaveBeenCalled();
    p2Session.set('o_data_6', 'client');
    p2Session.set('o_data_7', 'digest');
    await answered(403);
    expect(signOuts).toEqual([{ toast: false }, { toast: true }]);
  });

  it.each([203, 403])('keeps a session that began while an earlier one was answered %i', async (status) => {
    p2Session.set('o_data_6', 'earlier');
    p2Session.set('o_data_7', 'digest');
    // Sent as "earlier" and answered under "new": the two differ, so neither status may end the
    // new session.
    await answered(status, interceptor.mark, () => p2Session.set('o_data_6', 'new'));
    expect(signOuts).toEqual([]);
  });

  it('leaves the requests of others alone', async () => {
    await answered(203, new HttpContext());
    expect(signOuts).toEqual([]);
  });

  it('leaves the screen free while a payment is asked after', () => {
    const requests = TestBed.inject(P2ReqResControllerService);
    const isCovered = (request: Observable<unknown>) => {
      const waiting = request.subscribe();
      // Counted while the request is still open, since unsubscribing ends it.
      const count = dialogs.loadingCount();
      waiting.unsubscribe();
      return count > 0;
    };
    expect(isCovered(requests.fetchStates())).toBe(true);
    expect(isCovered(requests.mPavexPaymentResultPolling({}))).toBe(false);
  });
});
