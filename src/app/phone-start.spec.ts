/*
 * Tests greetPhone against a FakeBridge in place of a phone. Each test starts it through start,
 * then acts as the phone or the user would, with tap events on the window or clicks on links. What
 * the app did is read from the calls that the bridge noted and from the toast mock.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { DialogsService } from './core/dialogs/dialogs.service';
import { FakeAnswers, FakeBridge } from './native/testing/fake-bridge';
import { greetPhone } from './phone-start';

const showToast = vi.fn();

function start(answers: FakeAnswers = {}): FakeBridge {
  // Any platform but "browser" would do here: with that one greetPhone returns before it does
  // anything.
  const phone = new FakeBridge('iOS', answers);
  TestBed.configureTestingModule({
    providers: [phone.provider, provideTranslateService(), { provide: DialogsService, useValue: { showToast } }],
  });
  // greetPhone calls inject and takeUntilDestroyed, which both need an injection context.
  TestBed.runInInjectionContext(greetPhone);
  return phone;
}

it('opens the file of a tapped notification from the start on, under no old spinner', async () => {
  const phone = start();
  // No waiting is needed, as tell reaches the bridge synchronously.
  expect(phone.calls).toEqual([['Spinner.hide'], ['App.listen']]);
  const tap = (data?: object) => window.dispatchEvent(new CustomEvent('notificationTap', { detail: { data } }));
  // This tap has no data and the next no type, so both are dropped; otherwise the list below would
  // hold more than one entry.
  tap();
  tap({ filePath: 'file:///data/a.apk' });
  tap({ filePath: 'file:///data/a.pdf', type: 'application/pdf' });
  const opened = ['file:///data/a.pdf', 'application/pdf'];
  // The file service is imported on the first useful tap, so the call comes later.
  await vi.waitFor(() => expect(phone.argumentsOf('Files.open')).toEqual([opened]));
});

it('hands links that lead out to the phone, and tells what it refuses', async () => {
  const phone = start({
    'Browser.open': (address) => {
      // FakeBridge turns the throw into a call of error, which rejects the promise of
      // NativeService.call.
      if (address.startsWith('tel:')) throw 'No phone';
    },
  });
  const links = [
    ['https://elsewhere.test/a', ''],
    ['/paper.pdf', '_blank'],
    ['/landing', ''],
    ['tel:100', ''],
  ];
  for (const [href, target] of links) {
    const link = Object.assign(document.createElement('a'), { href, target });
    document.body.append(link);
    // jsdom follows no links, and says so.
    if (href !== '/landing') link.click();
  }
  const wanted = ['https://elsewhere.test/a', `${location.origin}/paper.pdf`, 'tel:100'];
  expect(phone.argumentsOf('Browser.open').map(([address]) => address)).toEqual(wanted);
  await vi.waitFor(() => expect(showToast).toHaveBeenCalledOnce());
});
