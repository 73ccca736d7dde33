import { signal } from '@angular/core';
import { Raw, rows, text } from '../request/answer';
import { Role } from './role';

export const NO_NAME = 'No Name';

/** One user ID linked to the employee's mobile number. */
export class UserId {
  private readonly tag = signal(NO_NAME);
  private readonly isLocked = signal('');
  private readonly roles: readonly Role[];

  constructor(private readonly raw: Raw) {
    this.setTag(text(raw['tag']));
    this.isLocked.set(text(raw['isLocked']));
    this.roles = rows(raw['roles'], 'roleId').map((role) => new Role(role));
  }

  getUId = () => text(this.raw['uId']);
  /** "100" for an employee's self-service ID, "110" for an office ID. */
  getType = () => text(this.raw['type']);
  getStatus = () => text(this.raw['status']);
  getRoles = () => this.roles;
  /** The name that the employee gave the ID's office. */
  getTag = () => this.tag();
  getIsLocked = () => this.isLocked();

  setTag(tag: string): void {
    this.tag.set(tag || NO_NAME);
  }

  setIsLocked(isLocked: 'Y' | 'N'): void {
    this.isLocked.set(isLocked);
  }
}
