import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { MatDialog } from '@angular/material/dialog';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject, of, throwError } from 'rxjs';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { AccountAction, AccountActions, FailureNotice } from './account-actions.service';

@Component({ template: '', providers: [AccountActions], changeDetection: ChangeDetectionStrategy.OnPush })
class ScreenComponent {
  readonly actions = inject(AccountActions);
}

describe('the actions of an account screen', () => {
  const dialogs = { showLoader: vi.fn(), clearToast: vi.fn(), hideLoader: vi.fn(), showToast: vi.fn() };
  let screen: ComponentFixture<ScreenComponent>;
  let actions: AccountActions;

  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [provideTranslateService(), { provide: DialogsService, useValue: dialogs }],
    });
    screen = TestBed.createComponent(ScreenComponent);
    actions = screen.componentInstance.actions;
  });

  it('run one at a time, and the next may start from the end of the last', () => {
    const reply = new Subject<string>();
    const send = vi.fn(() => reply);
    const next = vi.fn(() => of('second'));
    const action: AccountAction<string> = { send, done: () => actions.run({ send: next, done: vi.fn() }) };

    actions.run(action);
    actions.run(action);
    expect(send).toHaveBeenCalledOnce();
    expect(actions.busy()).toBe(true);

    reply.next('first');
    reply.complete();
    expect(next).toHaveBeenCalledOnce();
    expect(actions.busy()).toBe(false);
  });

  it('end with their screen: the loader goes, and nothing follows', () => {
    const reply = new Subject<string>();
    const done = vi.fn();
    actions.run({ send: () => reply, done });

    screen.destroy();
    reply.next('late');

    expect(reply.observed).toBe(false);
    expect(dialogs.hideLoader).toHaveBeenCalledOnce();
    expect(done).not.toHaveBeenCalled();
  });

  it('start no more once their dialog is closing', () => {
    const dialog = TestBed.inject(MatDialog).open(ScreenComponent);
    const send = vi.fn(() => of('linked'));
    const action: AccountAction<string> = { send, done: () => dialog.close() };

    dialog.componentInstance.actions.run(action);
    dialog.componentInstance.actions.run(action);

    expect(send).toHaveBeenCalledOnce();
  });

  it('send nothing unless every digest is there', () => {
    const send = vi.fn();
    const digests = [of('digest'), throwError(() => 'no digest')];
    actions.run({ digests, send, done: vi.fn(), failure: 'toast and banner', digestFailure: 'banner' });

    expect(send).not.toHaveBeenCalled();
    expect(actions.error()).toBe('no digest');
    expect(dialogs.showToast).not.toHaveBeenCalled();
    expect(actions.busy()).toBe(false);
  });

  it.each<[FailureNotice | undefined, banner: string]>([
    [undefined, ''],
    ['toast and banner', 'Refused'],
  ])('tell of a refusal by %s', (failure, banner) => {
    actions.run({ digests: [of('digest')], send: () => throwError(() => 'Refused'), done: vi.fn(), failure });

    expect(dialogs.showToast).toHaveBeenCalledExactlyOnceWith('Refused');
    expect(actions.error()).toBe(banner);
  });
});
