import { signal } from '@angular/core';
import { Role, RoleRecord } from './role';

export interface UserIdRecord {
  uId: string;
  type?: string;
  tag?: string;
  status?: string;
  isULVO?: unknown;
  isLocked?: string;
  roles?: RoleRecord[] | null;
}

export const NO_NAME = 'No Name';

/** One user ID linked to the employee's mobile number. */
export class UserId {
  private readonly tag = signal(NO_NAME);
  private readonly isLocked = signal('');
  private readonly roles: readonly Role[];

  constructor(private readonly record: UserIdRecord) {
    this.setTag(record.tag);
    this.isLocked.set(record.isLocked ?? '');
    this.roles = (record.roles ?? []).map((role) => new Role(role));
  }

  getUId = () => String(this.record.uId);
  /** "100" for an employee's self-service ID, "110" for an office ID. */
  getType = () => this.record.type ?? '';
  getStatus = () => this.record.status ?? '';
  getRoles = () => this.roles;
  /** The name that the employee gave the ID's office. */
  getTag = () => this.tag();
  getIsLocked = () => this.isLocked();

  setTag(tag: string | undefined): void {
    this.tag.set(tag || NO_NAME);
  }

  setIsLocked(isLocked: 'Y' | 'N'): void {
    this.isLocked.set(isLocked);
  }
}
