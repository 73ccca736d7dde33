import { ChangeDetectionStrategy, Component, effect, inject, linkedSignal, untracked } from '@angular/core';
import { Router } from '@angular/router';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2ConfigService } from '../core/state/p2-config.service';
import { p2Session } from '../core/state/storage-keys';
import { ProfileFormComponent } from './profile-form.component';

/** Where members of the public look at their profile. All others have theirs in the employee portal. */
@Component({
  selector: 'app-profile-management',
  imports: [ProfileFormComponent],
  template: `
    @if (isPublic()) {
      <app-profile-form />
    }
  `,
  styles: ':host { max-width: 1040px; }',
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2ProfileManagementComponent {
  private readonly dialogs = inject(P2DialogsService);
  private readonly router = inject(Router);
  /** Where the page was loaded anew, the servers may say only later that the session is over. */
  protected readonly isPublic = linkedSignal({
    source: inject(P2ConfigService).isSessionChecked,
    computation: () => p2Session.get('o_data_8') === 'PUBL',
  });

  constructor() {
    effect(() => {
      if (!this.isPublic()) untracked(() => void this.turnAway());
    });
  }

  private async turnAway(): Promise<void> {
    const isRead = await this.dialogs.infoalert(
      'Error',
      'You do not have access to this page.',
      'Visit KAVO portal to update your profile.',
      'CLOSE',
      { flag: false },
    );
    if (isRead) await this.router.navigateByUrl('/p2-dashboard');
  }
}
