/*
 * Shows the menu modules as tiles and keeps them in step with the address and with the public menu
 * rows. The constructor decides the course once: back to the sign-in page, a fixed menu, or a menu
 * that follows the address. A press on a parent tile stores the module in the session and
 * navigates with its name as a query parameter; show() then finds it again by that name and puts
 * its children on display. Other tiles are handed to the entry opener. The displayed list lives in
 * the shared config service, so whatever sets it there changes the tiles.
 */
import { ChangeDetectionStrategy, Component, effect, inject, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, ParamMap, Router } from '@angular/router';
import { EntryOpener } from '../core/navigation/entry-opener.service';
import { P2Module } from '../core/state/menu-tree';
import { P2AuthService } from '../core/session/p2-auth.service';
import { P2BreadcrumbService } from '../core/state/p2-breadcrumb.service';
import { P2ConfigService } from '../core/state/p2-config.service';
import { p2Session } from '../core/state/storage-keys';
import { ModuleTileComponent } from '../core/widgets/module-tile/module-tile.component';
import { DashboardMenu } from './dashboard-menu.service';
import { GrievanceSignOn } from './grievance-sign-on.service';

const SERVICE_SEARCH = 'Know your Service / Head of Account';

/** Where a signed-in user works from: the modules of the role as tiles, some with more below them. */
@Component({
  selector: 'login-dashboard',
  imports: [ModuleTileComponent],
  template: `
    @for (module of state.currentModuleDisplayed(); track $index) {
      <p2-module-tile
        [picture]="module.s_menu_icon"
        [heading]="module.s_menu_text"
        [description]="module.s_desc ?? ''"
        (pressed)="menuItemClicked(module)"
      />
    }
    @if (menu.isComplete() && grievances.isOffered()) {
      <p2-module-tile
        picture="pavex.ic.role.avtar"
        heading="Log Incident"
        description="Log a service ticket with QUIBON"
        [disabled]="grievances.isBusy()"
        (pressed)="grievances.initiateQuibonSso()"
      />
    }
  `,
  styleUrl: '../core/widgets/module-tile/tile-page.scss',
  providers: [DashboardMenu, GrievanceSignOn],
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2LoginDashboardComponent {
  protected readonly state = inject(P2ConfigService);
  protected readonly grievances = inject(GrievanceSignOn);
  protected readonly menu = inject(DashboardMenu);
  private readonly trail = inject(P2BreadcrumbService);
  private readonly entries = inject(EntryOpener);
  private readonly router = inject(Router);

  constructor() {
    // Leaving here means that no effect is registered and no menu is built while the navigation
    // runs.
    if (p2Session.has('signInPending')) {
      void this.router.navigateByUrl('/p2-login', { replaceUrl: true });
      return;
    }
    // With the flag at 'true', the effect in leaveWithoutSession() stays idle, since it acts on
    // 'false' alone.
    if (p2Session.has('u_data')) {
      this.state.isLoggedIn.set(true);
      p2Session.set('loginInFlag', 'true');
    }
    // A search opened from here begins anew.
    p2Session.remove('prevUrl', 'searchCriObject', 'searchResObj');

    // For this value the menu is built once and the address is ignored, so moduleName has no
    // effect on the tiles.
    if (p2Session.get('o_data_8') === 'MIS') this.menu.constructMenus();
    else this.followAddressAndMenu();
    this.leaveWithoutSession();
  }

  protected menuItemClicked(module: P2Module): void {
    // A module with empty s_data yields {}, so it falls through to openEntry() with only its
    // label.
    const [entry = {}] = module.s_data;
    const label = module.s_menu_text;
    if (entry.type === 'parent') this.openNested(module);
    else if (entry.type === 'downloadServiceCall') this.entries.openEntry({ ...entry, route: '' }, label);
    else if (label.trim() === SERVICE_SEARCH && !p2Session.has('loginInFlag')) {
      this.entries.openServiceSearch(false, label);
    } else this.entries.openEntry(entry, label);
  }

  private openNested(module: P2Module): void {
    const moduleName = module.s_menu_text;
    if (!module.children.length) return;
    // Names serve as keys: a module opened twice is stored once, and the copy stored first is
    // kept.
    if (!this.openedModules().some((opened) => opened.s_menu_text === moduleName)) {
      p2Session.set('nestedModuleData', [...this.openedModules(), module]);
    }
    void this.router.navigate(['/p2-dashboard'], { queryParams: { moduleName } });
  }

  private followAddressAndMenu(): void {
    // Both inject() and toSignal() need the injection context, so this must be called from the
    // constructor.
    const query = toSignal(inject(ActivatedRoute).queryParamMap, { requireSync: true });
    let rows: unknown;
    effect(() => {
      // Reading both signals here makes either of them rerun the effect; rows are compared by
      // identity, not by content.
      const [address, isNew] = [query(), this.menu.publicRows() !== rows];
      rows = this.menu.publicRows();
      // show() reads and sets currentModuleDisplayed; if that read were tracked, the effect would
      // answer to its own writes.
      untracked(() => this.show(address, isNew));
    });
  }

  /** The servers may have ended it before the page was loaded anew, and may tell later. */
  private leaveWithoutSession(): void {
    const auth = inject(P2AuthService);
    effect(() => {
      // A missing flag is not enough: it must be the text 'false', after the session check has
      // finished.
      if (!this.state.isSessionChecked() || this.state.isLoggedIn() || p2Session.get('loginInFlag') !== 'false') return;
      auth.clearSessionData();
      void auth.conditionalRedirect();
    });
  }

  /** The tiles of the role, or those below the module that the address names. */
  private show(query: ParamMap, isMenuNew: boolean): void {
    // An address may name a module that this session has never opened.
    if (isMenuNew || !query.keys.length || !this.state.currentModuleDisplayed().length) this.menu.constructMenus();
    const label = query.get('moduleName');
    if (!label || !p2Session.has('nestedModuleData')) return;
    // With ?moduleName=A and a stored A that has three children, those three become the tiles. If
    // A isn't stored, the tiles stay, yet the trail still gets its entry.
    const opened = this.openedModules().find((module) => module.s_menu_text === label);
    if (opened) this.state.currentModuleDisplayed.set(opened.children);
    this.trail.markCurrent(label);
    this.trail.pushBreadcrumbEntry({ url: this.router.url, label, isActive: true });
  }

  private openedModules(): P2Module[] {
    const stored = p2Session.get('nestedModuleData');
    return Array.isArray(stored) ? stored : [];
  }
}
