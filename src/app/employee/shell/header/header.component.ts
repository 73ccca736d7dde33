/*
 * Draws the bar above the screen and keeps no state of its own. What it shows comes from
 * HeaderSettings, which the shell feeds on each route activation and on shared-data records. The
 * drawer state, the back key's rules and the inbox count are shared services too, so the bar and
 * the other parts of the shell act on the same values.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '../../../core/icon/icon.component';
import { CustomRouterDirective } from '../../../core/navigation/custom-router-link.directive';
import { FocusAfterNavigationDirective } from '../../../core/navigation/focus-after-navigation.directive';
import { URLMapping } from '../../../core/navigation/url-mapping';
import { BackKey } from '../back-key.service';
import { Drawer } from '../drawer/drawer.service';
import { InboxCount } from '../inbox-count.service';
import { HEADER_ICONS } from './header-icons';
import { HeaderSettings } from './header-settings.service';
import { MoreMenuComponent } from './more-menu/more-menu.component';

@Component({
  selector: 'app-header',
  imports: [CustomRouterDirective, FocusAfterNavigationDirective, IconComponent, MoreMenuComponent, TranslatePipe],
  templateUrl: './header.component.html',
  styleUrl: './header.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HeaderComponent {
  protected readonly backKey = inject(BackKey);
  protected readonly drawer = inject(Drawer);
  protected readonly inboxCount = inject(InboxCount).label;
  /**
   * A read-only signal: changes have to go through takeRoute or adjust in HeaderSettings.
   */
  protected readonly shown = inject(HeaderSettings).shown;

  protected readonly paths = URLMapping;
  protected readonly icons = HEADER_ICONS;
}
