/*
 * Checks when a heading takes the focus after a navigation, with a real router, menu, dialog and
 * sheet. The cases share a start that draws the header and makes the first navigation, then move
 * on by path and compare the document's active element.
 */
import { ChangeDetectionStrategy, Component, WritableSignal, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { DialogOpener } from '../dialogs/dialog-opener.service';
import { OpenLayers } from '../dialogs/open-layers.service';
import { SheetOpener } from '../dialogs/sheet-opener.service';
import { SideDrawerComponent } from '../side-drawer/side-drawer.component';
import { FocusAfterNavigationDirective } from './focus-after-navigation.directive';

@Component({
  imports: [FocusAfterNavigationDirective, SideDrawerComponent],
  template: `
    <h1 focusAfterNavigation>Inbox</h1>
    <app-side-drawer [(opened)]="isMenuOpen"><button>Settings</button></app-side-drawer>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class HeaderComponent {
  readonly isMenuOpen = signal(false);
}

@Component({ template: '<button>OK</button>', changeDetection: ChangeDetectionStrategy.OnPush })
class QuestionComponent {}

describe('the heading', () => {
  async function start() {
    // Takes every path without a component, so that navigations end while the header stays.
    TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', children: [] }])] });
    const fixture = TestBed.createComponent(HeaderComponent);
    const header = fixture.nativeElement as HTMLElement;
    // Only an element within the document can take the focus.
    document.body.append(header);
    const go = async (path: string) => {
      await TestBed.inject(Router).navigateByUrl(path);
      await fixture.whenStable();
    };
    // Has no navigation before it, so the directive passes it over and the focus stays on the
    // body.
    await go('/first');
    return { go, menu: fixture.componentInstance.isMenuOpen, heading: header.querySelector('h1') };
  }

  it('takes the focus with each screen but the first', async () => {
    const { go, heading } = await start();
    expect(document.activeElement).toBe(document.body);
    await go('/second');
    expect(document.activeElement).toBe(heading);
  });

  it.each<[string, (menu: WritableSignal<boolean>) => void]>([
    ['menu', (menu) => menu.set(true)],
    ['dialog', () => TestBed.inject(DialogOpener).open(QuestionComponent, undefined)],
    ['sheet', () => TestBed.inject(SheetOpener).open(QuestionComponent)],
  ])('leaves it in an open %s, and takes it from one that closes', async (_, open) => {
    const { go, menu, heading } = await start();
    open(menu);
    // The layers take the focus some time after they are opened. Going on at once would find it
    // still on the body.
    await expect.poll(() => document.activeElement).not.toBe(document.body);
    // Kept to show that the focus doesn't move at all, not merely that the heading hasn't got it.
    const { activeElement } = document;
    await go('/second');
    expect(document.activeElement).toBe(activeElement);

    const layers = TestBed.inject(OpenLayers);
    // All three are told to close, whichever of them the case has opened.
    menu.set(false);
    layers.closeDialogs();
    layers.sheet?.dismiss();
    await go('/third');
    expect(document.activeElement).toBe(heading);
  });
});
