/*
 * Draws one menu entry and decides by its trimmed name, its children and its type what a click
 * does. The click enters through choose, which passes the entry to onItemSelected and then treats
 * the old portal separately. Inside the app EntryOpener does the opening, outside addresses go to
 * OutsideAddress, and the shell closes the menu after something has opened in the app.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { MatListModule } from '@angular/material/list';
import { mdiChevronDown } from '@mdi/js';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { IconComponent } from '../../../core/icon/icon.component';
import { EntryOpener } from '../../core/navigation/entry-opener.service';
import { OutsideAddress } from '../../core/navigation/outside-address.service';
import { P2NavService } from '../../core/navigation/p2-nav.service';
import { P2MenuItem } from '../../core/state/menu-tree';
import { P2ConfigService } from '../../core/state/p2-config.service';
import { ServerIconComponent } from '../../core/widgets/server-icon/server-icon.component';
import { PortalShell } from '../portal-shell';

/** Entries that the servers still send for an older portal. */
const HIDDEN = ['My Transaction', 'Search & Download Challan'];
/**
 * Compared with the trimmed name, letter by letter, so a change of case or wording on the server
 * turns these into ordinary entries.
 */
const SERVICE_SEARCHES = ['Know your Service / Head of Account', 'Search HoA by Service/Sub-Service'];
const GUIDELINES = 'User Guidelines';
const OLD_PORTAL = 'Go to PAVEX 1.0';

/** An entry of the side menu, and those below it once it is expanded. */
@Component({
  selector: 'app-p2-menu-list-item',
  imports: [IconComponent, MatListModule, ServerIconComponent],
  templateUrl: './p2-menu-list-item.component.html',
  styleUrl: './p2-menu-list-item.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2MenuListItemComponent {
  private readonly nav = inject(P2NavService);
  private readonly entries = inject(EntryOpener);
  private readonly outside = inject(OutsideAddress);
  private readonly state = inject(P2ConfigService);
  private readonly shell = inject(PortalShell);
  private readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;

  readonly item = input.required<P2MenuItem>();
  readonly depth = input(0);

  protected readonly arrow = mdiChevronDown;
  protected readonly expanded = signal(false);
  /** What decides about the entry. */
  private readonly name = computed(() => this.item().displayName.trim());
  /**
   * The old portal's entry is left out in the phone app and drawn in a browser.
   */
  protected readonly isDrawn = computed(
    () => !HIDDEN.includes(this.name()) && !(this.name() === OLD_PORTAL && this.isMobileApp),
  );
  protected readonly hasChildren = computed(() => Boolean(this.item().children?.length));
  /**
   * An empty route has to be excluded first, or it would become "/" and mark the entry on the root
   * address.
   */
  protected readonly isActive = computed(() => {
    const { route } = this.item();
    // Servers write routes with a slash in front and without.
    return route !== '' && this.nav.currentUrl() === (route.startsWith('/') ? route : `/${route}`);
  });

  protected choose(): void {
    this.onItemSelected(this.item());
    // The address of this entry is in link, whereas the guidelines carry theirs in route.
    if (this.name() === OLD_PORTAL) this.outside.open(this.item().link);
  }

  private onItemSelected(item: P2MenuItem): void {
    // Children come before every other rule, so a parent that also has a route just expands and
    // collapses.
    if (this.hasChildren()) {
      this.expanded.update((expanded) => !expanded);
    } else if (SERVICE_SEARCHES.includes(this.name())) {
      // The signed-in state is read at the click, and a fixed title replaces the server's name for
      // the entry.
      this.entries.openServiceSearch(this.state.isLoggedIn(), 'Know Your Service/HoA');
      this.shell.closeSideNav();
    } else if (this.name() === GUIDELINES) {
      this.outside.open(item.route);
    } else if (this.entries.openEntry(item, item.displayName)) {
      // Reached when openEntry reports that it opened something; otherwise the menu stays as it
      // is.
      this.shell.closeSideNav();
    }
  }
}
