import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { MatTooltip } from '@angular/material/tooltip';
import { RouterLink } from '@angular/router';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { P2ConfigService } from '../../core/state/p2-config.service';

/** Seconds that the line needs to cross the bar, and for each of its characters. */
const CROSSING_TIME = 10;
const TIME_PER_CHARACTER = 0.15;

/** The announcements, running through the bar at the top of the home page. */
@Component({
  selector: 'pavex-notifications',
  imports: [MatTooltip, RouterLink],
  templateUrl: './p2-notifications.component.html',
  styleUrl: './p2-notifications.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2NotificationsComponent {
  private readonly dialogs = inject(P2DialogsService);
  protected readonly state = inject(P2ConfigService);

  readonly isMobile = input.required<boolean>();

  protected readonly duration = computed(
    () => `${CROSSING_TIME + TIME_PER_CHARACTER * this.state.notificationsString().length}s`,
  );

  protected openNotificationsModal(): void {
    void this.dialogs.alertList('Notifications', this.state.notificationsDisplayedInModal(), 'OK');
  }
}
