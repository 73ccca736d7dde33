/*
 * Feeds the picture component canned answers and checks what it draws for each kind of asset and
 * what the user is told. Requests and dialogs are replaced by stubs whose answers arrive
 * synchronously, so a single round of change detection is enough.
 */
import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { P2DialogsService } from '../../dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../../request/p2-reqres.controller.service';
import { P2ImgComponent } from './p2-img.component';

describe('a picture that the servers keep', () => {
  const asset = (a_type: string, a_content: string) => of({ data: [{ a_type, a_content }] });

  it.each([
    ['a picture', asset('avtar', 'data:image/png;base64,AA=='), 'img[src^="data:image/png"]', []],
    ['an icon', asset('icon', 'payment'), '.icon svg', []],
    ['nothing for other assets', asset('JSON', 'W10='), ':scope:not(:has(*))', []],
    ['a placeholder while it is empty', asset('avtar', ''), '.waiting', []],
    [
      'a placeholder when it can not be had',
      throwError(() => 'Request timed out.'),
      '.waiting',
      ['Request timed out.'],
    ],
  ])('shows %s', (_, answer, expected, toasts) => {
    const showToast = vi.fn();
    TestBed.configureTestingModule({
      providers: [
        { provide: P2ReqResControllerService, useValue: { loadAsset: () => answer } },
        { provide: P2DialogsService, useValue: { showToast } },
      ],
    });
    const fixture = TestBed.createComponent(P2ImgComponent);
    // Set before the first change detection, so the component has its id from the start.
    fixture.componentRef.setInput('assetId', 'pvx.menu.picture');
    fixture.detectChanges();
    const host = fixture.nativeElement as HTMLElement;
    // `querySelector` finds descendants only. The case without content describes the host itself,
    // which just `matches` can test.
    expect(host.matches(expected) || host.querySelector(expected)).toBeTruthy();
    // `flat` lists the arguments of all calls, so the failure must be told once, with its own
    // message.
    expect(showToast.mock.calls.flat()).toEqual(toasts);
  });
});
