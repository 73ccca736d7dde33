/*
 * Lists the portals as cards, each pairing its texts and lock colour with the action that opens
 * it. Three cards push a route of this app through CustomRouteService, the other two hand over to
 * PortalEntry. The list is fixed and the same for everybody, so a further portal needs only a
 * further entry here.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { mdiChevronRight } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '../../core/icon/icon.component';
import { CustomRouteService } from '../../core/navigation/custom-route.service';
import { URLMapping } from '../../core/navigation/url-mapping';
import { PortalEntry } from '../../core/portals/portal-entry.service';
import { KavoSwiperComponent } from './kavo-swiper/kavo-swiper.component';

interface PortalCard {
  /** Title and subtitle are keys; a text that is none shows as it stands, in every language. */
  title: string;
  subtitle: string;
  lock: 'green' | 'blue' | 'yellow';
  /**
   * Runs when the card is chosen, not when the list is built, so creating the page leads nowhere
   * by itself.
   */
  open: () => void;
}

/** Where everybody chooses their portal. */
@Component({
  selector: 'app-landing',
  imports: [IconComponent, KavoSwiperComponent, TranslatePipe],
  templateUrl: './landing.component.html',
  styleUrl: './landing.component.scss',
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LandingComponent {
  private readonly routes = inject(CustomRouteService);
  private readonly portals = inject(PortalEntry);

  protected readonly chevron = mdiChevronRight;
  protected readonly cards: readonly PortalCard[] = [
    {
      title: 'LOGIN_KAVO_BTN',
      subtitle: 'SUBTITLE_KAVO_BTN',
      lock: 'green',
      // An arrow function keeps this bound to the component when the card's open is called on its
      // own.
      open: () => this.routes.push(URLMapping.LOGIN),
    },
    {
      title: 'LOGIN_AS_PAVEX_2_BTN',
      subtitle: 'SUBTITLE_PAVEX_2_BTN',
      lock: 'blue',
      open: () => this.portals.openReceiptPortal(),
    },
    {
      title: 'Log in to Stamp Management',
      subtitle: 'Telvar (Telvar)',
      lock: 'green',
      // This card's title and subtitle are plain texts among keys.
      open: () => this.portals.openVendorPortal(),
    },
    {
      title: 'LOGIN_AS_PENSIONER_BTN',
      subtitle: 'SUBTITLE_PENSIONER_BTN',
      lock: 'yellow',
      open: () => this.routes.push(URLMapping.PENSIONER),
    },
    {
      title: 'LOGIN_AS_PUBLIC_BTN',
      subtitle: 'SUBTITLE_PUBLIC_BTN',
      lock: 'blue',
      open: () => this.routes.push(URLMapping.GUEST),
    },
  ];
}
