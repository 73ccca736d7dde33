import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { MatIconButton } from '@angular/material/button';
import { RouterLink } from '@angular/router';
import { mdiChevronLeft, mdiHome, mdiMenu, mdiPower } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { P2NavService } from '../../core/navigation/p2-nav.service';
import { P2ConfigService } from '../../core/state/p2-config.service';
import { PortalBackKey } from '../back-key.service';
import { PortalShell } from '../portal-shell';

/** The bar at the top of both portals. Where the way back takes the menu's place, wide screens have room for both. */
@Component({
  selector: 'p2-toolbar',
  imports: [IconComponent, MatIconButton, RouterLink],
  templateUrl: './toolbar.component.html',
  styleUrl: './toolbar.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ToolbarComponent {
  private readonly state = inject(P2ConfigService);
  protected readonly nav = inject(P2NavService);
  protected readonly backKey = inject(PortalBackKey);
  protected readonly shell = inject(PortalShell);

  readonly isYelt = input.required<boolean>();

  protected readonly icons = { mdiChevronLeft, mdiHome, mdiMenu, mdiPower };

  private readonly url = this.nav.currentUrl;
  /** Where "Back" would lead out. */
  protected readonly isHome = computed(() => !this.isYelt() && ['/pavex', '/p2-dashboard'].includes(this.url()));
  protected readonly leavesPortal = computed(() => this.isYelt() && this.url() === '/yelt-login');
  /** Officers sign in to the receipt portal's screens in the vendor's frame, too. */
  protected readonly canSignOut = computed(
    () => this.state.isLoggedIn() || (this.isYelt() && this.url() === '/yelt-dashboard'),
  );
  protected readonly home = computed(() => (this.state.isLoggedIn() ? '/p2-dashboard' : '/pavex'));
  /** A payment's result must not wait in the history for the next person. */
  protected readonly takesItsPlace = computed(() => this.url().startsWith('/p2-paymentresult'));
}
