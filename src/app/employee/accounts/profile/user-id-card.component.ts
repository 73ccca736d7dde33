import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { MatIconButton } from '@angular/material/button';
import { MatListModule } from '@angular/material/list';
import { mdiChevronRight, mdiDeleteOutline, mdiLockOutline, mdiMinus, mdiPencilOutline, mdiPlus } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '../../../core/icon/icon.component';
import { UserId } from '../../../core/employee-session/user-id';
import { IdKind } from '../link-dialogs/id-kind';

const ULVO_ROLE = 'ULVO';

/** A linked user ID with its office and roles. While it is locked, it can only be unlocked or unlinked. */
@Component({
  selector: 'app-user-id-card',
  imports: [IconComponent, MatIconButton, MatListModule, TranslatePipe],
  templateUrl: './user-id-card.component.html',
  styleUrl: './user-id-card.component.scss',
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UserIdCardComponent {
  readonly id = input.required<UserId>();
  readonly expanded = input.required<boolean>();
  /** What a locked ID can't be used for is shown all the same. */
  readonly uncovered = input(false);

  readonly toggled = output();
  readonly roleChosen = output<string>();
  readonly renamed = output();
  readonly unlocked = output();
  readonly unlinked = output();

  protected readonly isCovered = computed(() => this.id().getIsLocked() === 'Y' && !this.uncovered());
  protected readonly kind = computed(() => {
    const [role] = this.id().getRoles();
    const isUlvo = role ? role.getRoleId() === ULVO_ROLE : this.id().getType() === IdKind.ULVO;
    return isUlvo ? 'ULVO_RADIO' : 'NON_ULVO_RADIO';
  });

  protected readonly icons = {
    mdiChevronRight,
    mdiDeleteOutline,
    mdiLockOutline,
    mdiMinus,
    mdiPencilOutline,
    mdiPlus,
  };
}
