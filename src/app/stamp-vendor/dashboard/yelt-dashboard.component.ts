import { ChangeDetectionStrategy, Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { first } from 'rxjs';
import { AppExit } from '../../core/app-exit/app-exit.service';
import { text } from '../../core/request/answer';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { EntryOpener } from '../../receipt/core/navigation/entry-opener.service';
import { OutsideAddress } from '../../receipt/core/navigation/outside-address.service';
import { signedInUser } from '../../receipt/core/state/storage-keys';
import { ModuleTileComponent } from '../../receipt/core/widgets/module-tile/module-tile.component';
import { YeltConfigService } from '../../receipt/core/vendor-servers/yelt-config.service';
import { YELTReqResControllerService } from '../../receipt/core/vendor-servers/yelt-reqres.controller.service';
import { DEFAULT_MENU, YeltMenuItem, vendorMenuFrom } from './vendor-menu';

/** Where a signed-in vendor works from. */
@Component({
  selector: 'app-yelt-dashboard',
  imports: [ModuleTileComponent],
  template: `
    @for (item of yeltMenus(); track $index) {
      <p2-module-tile
        ownPicture="assets/p2-images/stamp.svg"
        [heading]="item.menuLabel"
        [description]="item.menuSubtitle"
        (pressed)="menuClicked(item)"
      />
    }
  `,
  styleUrl: '../../receipt/core/widgets/module-tile/tile-page.scss',
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class YeltDashboardComponent {
  private readonly state = inject(YeltConfigService);
  private readonly requests = inject(YELTReqResControllerService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly entries = inject(EntryOpener);
  private readonly outside = inject(OutsideAddress);
  private readonly appExit = inject(AppExit);
  private readonly destroyRef = inject(DestroyRef);

  /** Empty until the servers have answered, so that no tile changes under the finger. */
  protected readonly yeltMenus = signal<readonly YeltMenuItem[]>([]);

  constructor() {
    // Asked once: whoever ends the session later leads the vendor on.
    toObservable(this.state.isSessionChecked)
      .pipe(first(Boolean), takeUntilDestroyed())
      .subscribe(() => {
        if (this.state.isLoggedIn()) this.fetchYeltMenus();
        else this.appExit.restart();
      });
  }

  protected menuClicked(item: YeltMenuItem): void {
    if (!item.type || !item.redirectTo) {
      void this.dialogs.infoalert(
        'Error',
        'This service is unavailable at the moment.',
        'Please try again later or report to administrator if the problem persists.',
        'OK',
        { flag: false, locked: false },
      );
    } else if (item.type === 'link') {
      this.outside.open(item.redirectTo);
    } else if (item.type === 'route') {
      // The item keeps it: a second mark is filled at the next press.
      item.redirectTo = item.redirectTo.replace('$id$', () => encodeURIComponent(text(signedInUser()?.['id'])));
      this.entries.openEntry({ route: item.redirectTo });
    }
  }

  private fetchYeltMenus(): void {
    const { userId, intVendorId } = signedInUser() ?? {};
    this.requests
      .getYeltMenus({ mob: userId, intVendorId })
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: (data) => this.show(vendorMenuFrom(data)),
        error: (failure: string) => {
          this.dialogs.showToast(failure);
          this.show([]);
        },
      });
  }

  private show(menu: readonly YeltMenuItem[]): void {
    this.yeltMenus.set(menu.length ? menu : DEFAULT_MENU);
  }
}
