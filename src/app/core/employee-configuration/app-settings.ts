/*
 * Remembers which first-use overlays were dismissed, in a signal for the running app and in local
 * storage for later starts.
 */
import { Injectable, signal } from '@angular/core';

/** The first-use overlays, each with the local-storage key that remembers its dismissal. */
export const FIRST_USE_OVERLAYS = {
  dashboard: {
    '10': 'KavoDashboardToolTipIsDismissed',
    '20': 'pensionerDashboardToolTipIsDismissed',
    '30': 'guestDashboardToolTipIsDismissed',
  },
  inbox: {
    '10': 'KavoNotificationToolTipIsDismissed',
    '20': 'pensionerNotificationToolTipIsDismissed',
    '30': 'guestNotificationToolTipIsDismissed',
  },
  userList: 'userListToolTipIsDismissed',
} as const;

@Injectable({ providedIn: 'root' })
export class AppSettings {
  private readonly dismissed = signal<ReadonlySet<string>>(new Set());

  /**
   * The signal is read first, so views that ask are updated on a dismissal; local storage alone
   * would notify nobody.
   */
  isDismissed(key: string): boolean {
    return this.dismissed().has(key) || localStorage.getItem(key) === 'true';
  }

  /**
   * A new set is needed, as a signal ignores the same object.
   */
  dismiss(key: string): void {
    this.dismissed.update((keys) => new Set(keys).add(key));
    localStorage.setItem(key, 'true');
  }
}
