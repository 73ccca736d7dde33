import { Injectable, Type, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { DialogOpener } from '../../../core/dialogs/dialog-opener.service';
import { UserId } from '../../../core/employee-session/user-id';
import { AddLocationComponent } from './add-location.component';
import { AddUserComponent, AddUserData } from './add-user.component';
import { DeleteUserComponent } from './delete-user.component';
import { IdKind } from './id-kind';

/** The ways to change the linked user IDs. Each answers whether the change was made; `User` holds it by then. */
@Injectable({ providedIn: 'root' })
export class LinkDialogs {
  private readonly opener = inject(DialogOpener);

  link = () => this.open(AddUserComponent, { mode: 'ADD' } satisfies AddUserData);
  linkUlvo = () => this.open(AddUserComponent, { mode: 'ADD', isULVO: true } satisfies AddUserData);
  renameOffice = (user: UserId) => this.open(AddLocationComponent, user);
  unlink = (user: UserId) => this.open(DeleteUserComponent, user);

  async unlock(user: UserId): Promise<boolean> {
    const isULVO = user.getType() === IdKind.ULVO;
    const isUnlocked = await this.open(AddUserComponent, { mode: 'AUTH', isULVO, user } satisfies AddUserData);
    // The server's answer brings no new list.
    if (isUnlocked) user.setIsLocked('N');
    return isUnlocked;
  }

  private async open(dialog: Type<unknown>, data: unknown): Promise<boolean> {
    const opened = this.opener.open<unknown, true>(dialog, data, { locked: true }, { width: '400px' });
    return (await firstValueFrom(opened.afterClosed())) === true;
  }
}
