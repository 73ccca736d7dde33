/*
 * Adds a button with three dots that opens a menu with a single entry, for deactivating the
 * profile. The tap goes straight to ProfileDeletion, which asks for confirmation, shows the loader
 * and reports the result, so nothing of that is handled here.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MatIconButton } from '@angular/material/button';
import { MatMenuModule } from '@angular/material/menu';
import { TranslatePipe } from '@ngx-translate/core';
import { mdiDotsVertical } from '@mdi/js';
import { IconComponent } from '../../../../core/icon/icon.component';
import { ProfileDeletion } from './profile-deletion.service';

@Component({
  selector: 'app-more-menu',
  imports: [IconComponent, MatIconButton, MatMenuModule, TranslatePipe],
  template: `
    <button matIconButton [attr.aria-label]="'MENU_TITLE' | translate" [matMenuTriggerFor]="menu">
      <app-icon [path]="icon" />
    </button>
    <mat-menu #menu>
      <button mat-menu-item (click)="deletion.deleteProfile()">{{ 'DEACTIVATE_PROFILE' | translate }}</button>
    </mat-menu>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MoreMenuComponent {
  /**
   * Protected rather than private, because the template calls it.
   */
  protected readonly deletion = inject(ProfileDeletion);
  protected readonly icon = mdiDotsVertical;
}
