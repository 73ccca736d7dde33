/*
 * Tests how a sign-in waits for the check of a mobile number, with fake timers and server answers
 * released by hand. pressed() starts mayGoOn() and gives back a probe for its result so far, while
 * reply() answers for one number. Dialogs are a mock that counts the notices shown.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { provideTestEnvironment } from '../../core/environment/testing/test-environment';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { NumberCheck } from './number-check.service';

const UNKNOWN = { status: 'S', isReg: 'N' };

let asked: Record<string, Subject<object>>;
let check: NumberCheck;
/**
 * Never settles, so heed() stops at its question and no navigation follows.
 */
const ask = vi.fn(() => new Promise(() => undefined));

/** What a press of the button has come to so far. */
async function pressed(): Promise<() => Promise<boolean | undefined>> {
  let answer: boolean | undefined;
  void check.mayGoOn().then((mayGoOn) => (answer = mayGoOn));
  // Hands out a function, not the pending promise: awaiting pressed() would otherwise wait for the
  // sign-in itself. Undefined from the probe means that it still waits.
  return async () => {
    await vi.advanceTimersByTimeAsync(0);
    return answer;
  };
}

function reply(mob: string, answer: object): void {
  // The value comes before the completion, as the service needs it: the notice is noted first, and
  // then the waiting sign-in is let go and finds it.
  asked[mob]!.next(answer);
  asked[mob]!.complete();
}

beforeEach(() => {
  vi.useFakeTimers();
  ask.mockClear();
  asked = {};
  // Keeps one Subject for each number, so a test can leave the first unanswered and reply to the
  // second.
  const verifyMobileNoForLogin = ({ mob }: { mob: string }) => (asked[mob] = new Subject());
  TestBed.configureTestingModule({
    providers: [
      NumberCheck,
      provideTestEnvironment(),
      { provide: P2ReqResControllerService, useValue: { verifyMobileNoForLogin } },
      { provide: P2DialogsService, useValue: { confirm: ask, infoConfirm: ask } },
    ],
  });
  check = TestBed.inject(NumberCheck);
});
afterEach(() => vi.useRealTimers());

it('a sign-in that waits for a number waits for the one that takes its place', async () => {
  check.check('9000000011');
  const outcome = await pressed();
  check.check('9000000099');
  expect(await outcome()).toBeUndefined();
  reply('9000000099', UNKNOWN);
  // The number is unknown to the servers, so a notice is due and the sign-in may not go on.
  expect(await outcome()).toBe(false);
  expect(ask).toHaveBeenCalledOnce();
});

it('a sign-in goes on without an answer that takes too long, which is heeded once the sign-in is refused', async () => {
  check.check('9000000011');
  const outcome = await pressed();
  await vi.advanceTimersByTimeAsync(7900);
  expect(await outcome()).toBeUndefined();
  // 7900 + 100 reaches the 8000 ms of patience exactly.
  await vi.advanceTimersByTimeAsync(100);
  expect(await outcome()).toBe(true);
  // A second press does not wait another 8 seconds, as the check is already overdue.
  const again = await pressed();
  expect(await again()).toBe(true);
  // The late answer fills the account, but its notice is held back while the sign-in is under way.
  reply('9000000011', { ...UNKNOWN, pavexUserId: '7' });
  expect(check.account['pavexUserId']).toBe('7');
  expect(ask).not.toHaveBeenCalled();
  check.refused();
  // The first refusal brings up the notice and ends the signing in, so the second has nothing left
  // to show.
  check.refused();
  expect(ask).toHaveBeenCalledOnce();
});
