import { Injectable, inject, signal } from '@angular/core';
import { Config } from '../../../core/employee-configuration/config';
import { SharedDataWrapper } from '../../../core/navigation/shared-data.service';
import { URLMapping } from '../../../core/navigation/url-mapping';
import { RouteHeaderData } from '../../../core/navigation/route-header-data';
import { UserType } from '../../../core/employee-session/user-type';
import { User } from '../../../core/employee-session/user';

export interface ShownHeader extends RouteHeaderData {
  /** A sign-out button in place of the back arrow. */
  logout?: boolean;
}

/** The route's header settings, adjusted to who is signed in and where they come from. */
@Injectable({ providedIn: 'root' })
export class HeaderSettings {
  private readonly config = inject(Config);
  private readonly user = inject(User);

  private readonly settings = signal<ShownHeader>({ title: '', header: false });
  readonly shown = this.settings.asReadonly();

  /** Each navigation starts from the route's own values again. */
  takeRoute(data: Partial<RouteHeaderData>): void {
    const isSignedIn = this.user.getUserType() !== '';
    this.settings.set({
      title: '',
      header: false,
      ...data,
      // The drawer leads nowhere without a session: whoever opened the page by its address needs the way back.
      menu: data.menu && isSignedIn,
      arrow_back: data.arrow_back || (data.menu && !isSignedIn),
    });
  }

  adjust({ currentRouteUrl, previousRouteUrl, pageTitle }: SharedDataWrapper): void {
    this.settings.update((settings) => ({
      ...settings,
      // Once filled, it stays until the next navigation.
      title: settings.title || pageTitle || '',
      logout: currentRouteUrl === URLMapping.PROFILE && previousRouteUrl === URLMapping.LANDING,
      bell: currentRouteUrl === URLMapping.DASHBOARD ? this.hasInbox() : settings.bell,
    }));
  }

  private hasInbox(): boolean {
    return this.user.getUserType() === UserType.KAVO_USER && this.config.isRole4Inbox(this.user.getCurrentRoleAbbr());
  }
}
