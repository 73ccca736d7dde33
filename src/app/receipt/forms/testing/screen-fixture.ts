/*
 * Sets up the router, the dialogs and fake servers, so that a test can open a screen by its
 * address and use it like a user. A test calls provideScreens first, puts its answers into the
 * servers it gets back, and then calls openScreen. Requests that reach HttpExchange end in
 * ScreenServers, which records them for later checks.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { RouteReuseStrategy, Router, Routes, provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Observable, of } from 'rxjs';
import { vi } from 'vitest';
import { ofPortal } from '../../../core/navigation/screen-address';
import { TEST_ORIGIN, provideTestEnvironment } from '../../../core/environment/testing/test-environment';
import { Exchange, HttpExchange } from '../../../core/request/exchange';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { PortalShell } from '../../shell/portal-shell';
import { ScreenReuse } from '../../../screen-reuse';

/**
 * Draws nothing: it only gives navigation away from the tested screen somewhere to end.
 */
@Component({ template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class ElsewhereComponent {}

/** Where sign-ins and rows lead. */
const ELSEWHERE: Routes = ofPortal(
  'receipt',
  ['p2-dashboard', 'p2-register'].map((path) => ({ path, component: ElsewhereComponent })),
);

/** Servers that answer a described screen by the end of a path, and keep what they were sent. */
export class ScreenServers {
  /** The data of a success, or the whole reply. */
  answers: Record<string, unknown> = {};
  readonly sent: { path: string; req: unknown }[] = [];

  sendForJson({ url, body }: Exchange): Observable<unknown> {
    // The last three segments are cut off, so api/json/a.save/x/y/z is answered under a.save.
    const path = url.replace(TEST_ORIGIN, '').split('/').slice(0, -3).join('/');
    const sent = body ? JSON.parse(String(body)) : {};
    // Tokens are asked for without an envelope.
    this.sent.push({ path, req: 'src' in sent ? sent.req : sent });
    // An id without an answer still gets a success, with undefined as its data.
    const answer = this.answers[path.split('/').at(-1)!];
    // An Observable is passed on as it is, which lets a test refuse, fail or delay.
    return answer instanceof Observable ? answer : of({ resp: { status: 'S', data: answer } });
  }

  sentTo(id: string): unknown[] {
    // Finds the id anywhere in the path, while answers need the exact last segment.
    return this.sent.filter(({ path }) => path.includes(id)).map(({ req }) => req);
  }
}

/** Sets the portals up around the given screens. Their users confirm all that they are asked. */
export function provideScreens(routes: Routes): ScreenServers {
  // Otherwise a test would start with what the one before it left in the session.
  sessionStorage.clear();
  const servers = new ScreenServers();
  TestBed.configureTestingModule({
    providers: [
      provideTestEnvironment(),
      provideTranslateService(),
      provideRouter([...routes, ...ELSEWHERE, { path: '**', component: ElsewhereComponent }]),
      { provide: RouteReuseStrategy, useExisting: ScreenReuse },
      { provide: HttpExchange, useValue: servers },
      { provide: PortalShell, useValue: { logout: async () => true } },
    ],
  });
  // The first inject fixes the test module, so providers cannot be added after this.
  const dialogs = TestBed.inject(P2DialogsService);
  vi.spyOn(dialogs, 'conFirmForm').mockResolvedValue(true);
  vi.spyOn(dialogs, 'infoalert').mockResolvedValue(true);
  return servers;
}

export async function openScreen(url: string, state: object = {}) {
  const harness = await RouterTestingHarness.create();
  const router = TestBed.inject(Router);
  // The state lands in the browser history, where the record screen looks for what it is to open.
  await router.navigateByUrl(url, { state });
  await harness.fixture.whenStable();
  const element = harness.fixture.nativeElement as HTMLElement;
  const press = async (label: string) => {
    // The whole trimmed text must match. If no button has it, the press throws.
    [...element.querySelectorAll('button')].find(({ textContent }) => textContent!.trim() === label)!.click();
    await harness.fixture.whenStable();
  };
  const type = async (name: string, value: string) => {
    const input = element.querySelector<HTMLInputElement>(`[name=${name}]`)!;
    input.value = value;
    // The value has to be set before, since listeners read it on input. The blur completes the
    // entry.
    for (const event of ['focus', 'input', 'blur']) input.dispatchEvent(new Event(event));
    await harness.fixture.whenStable();
  };
  /** The focus stays there, as after a tap on iOS. */
  const typeInto = async (name: string, value: string) => {
    const input = element.querySelector<HTMLInputElement>(`[name=${name}]`)!;
    input.focus();
    input.value = value;
    input.dispatchEvent(new Event('input'));
    await harness.fixture.whenStable();
  };
  return { element, press, type, typeInto, router, settled: () => harness.fixture.whenStable() };
}
