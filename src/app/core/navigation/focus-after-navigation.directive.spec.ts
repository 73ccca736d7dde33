import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { FocusAfterNavigationDirective } from './focus-after-navigation.directive';

@Component({
  imports: [FocusAfterNavigationDirective],
  template: '<h1 focusAfterNavigation>Inbox</h1>',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class HeaderComponent {}

it('takes the focus with each screen but the first', async () => {
  TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', children: [] }])] });
  const fixture = TestBed.createComponent(HeaderComponent);
  const header = fixture.nativeElement as HTMLElement;
  document.body.append(header);
  const router = TestBed.inject(Router);

  await router.navigateByUrl('/first');
  await fixture.whenStable();
  expect(document.activeElement).toBe(document.body);
  await router.navigateByUrl('/second');
  await fixture.whenStable();
  expect(document.activeElement).toBe(header.querySelector('h1'));

  // Who has opened the menu meanwhile stays in it.
  const menu = document.createElement('button');
  menu.className = 'mat-drawer-opened';
  document.body.append(menu);
  menu.focus();
  await router.navigateByUrl('/third');
  await fixture.whenStable();
  expect(document.activeElement).toBe(menu);
});
