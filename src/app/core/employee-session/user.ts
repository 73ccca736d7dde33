import { Injectable, inject, signal } from '@angular/core';
import { PersistentService, RememberedEmployee } from '../database/persistent.service';
import { Raw, isRecord, rows } from '../request/answer';
import { UserType } from './user-type';
import { Module, parseModules } from './module';
import { Profile } from './profile';
import { Role } from './role';
import { SessionData } from './session-data';
import { UserId } from './user-id';

const APPLICANT_ROLE = 'ULVO';

/** The signed-in party. Lives in memory only; what outlives a run is the last employee's name and number. */
@Injectable({ providedIn: 'root' })
export class User {
  private readonly database = inject(PersistentService);

  private readonly userIds = signal<readonly UserId[]>([]);
  private readonly currentUserID = signal('');
  private readonly currentRoleId = signal('');
  private readonly currentUserType = signal('');
  private readonly profile = signal<Profile | undefined>(undefined);
  private readonly sessionData = signal<SessionData | undefined>(undefined);
  private readonly guestModules = signal<readonly Module[]>([]);
  private readonly loggedData = signal<RememberedEmployee | undefined>(undefined);

  /** Settles when the remembered employee has been read for the first time. */
  readonly remembered = this.readLoginDetails();

  getUserIds = () => this.userIds();
  getCurrentUserId = () => this.currentUserID();
  getCurrentRoleId = () => this.currentRoleId();
  getCurrentRoleAbbr = () => this.getCurrentRole()?.getRoleAbbr() ?? '';
  /** Works on their own applications, not on those of others. */
  isApplicant = () => this.getCurrentRoleAbbr() === APPLICANT_ROLE;
  /** Empty while nobody is signed in. */
  getUserType = () => this.currentUserType();
  getProfile = () => this.profile();
  getSessionData = () => this.sessionData();
  getLoginDetails = () => this.loggedData();

  getCurrentUser(): UserId | undefined {
    return this.userIds().find((id) => id.getUId() === this.currentUserID());
  }

  getCurrentRole(): Role | undefined {
    return this.findRole(this.currentUserID(), this.currentRoleId());
  }

  setCurrentUserId(id: string): void {
    this.currentUserID.set(id);
  }

  setCurrentRoleId(id: string): void {
    this.currentRoleId.set(id);
  }

  getModules(): readonly Module[] {
    if (this.getUserType() !== UserType.KAVO_USER) return this.guestModules();
    return this.getCurrentRole()?.getModules() ?? [];
  }

  getRoleModules = () => this.getModules().filter((module) => !module.isCommonModule);
  getCommonModules = () => this.getModules().filter((module) => module.isCommonModule);

  /** Each office name once, as it was first met; case and surrounding blanks don't make a new one. */
  getOfficeNames(): string[] {
    const names = new Map<string, string>();
    for (const tag of this.userIds().map((id) => id.getTag())) {
      const key = tag.trim().toLowerCase();
      if (key && !names.has(key)) names.set(key, tag);
    }
    return [...names.values()];
  }

  isUserExists(uId: string): boolean {
    return this.userIds().some((id) => id.getUId().toLowerCase() === uId.toLowerCase());
  }

  /** Takes a sign-in. Nothing of an earlier party may stay: the next request's headers would carry it. */
  parseJSONObject(data: Raw, userType: string): void {
    this.clearInstance();
    this.currentUserType.set(userType);
    if (isRecord(data['extras'])) this.parseUserProfile(data['extras']);
    this.sessionData.set(new SessionData(data));
  }

  /** An answer without a list of IDs says nothing of them: what is known stays. */
  parseUserProfile({ users, profile }: Raw): void {
    const isListed = Array.isArray(users);
    if (isListed) this.userIds.set(rows(users, 'uId').map((id) => new UserId(id)));
    if (isRecord(profile)) this.setProfile(profile);
    else if (isListed) this.profile.set(undefined);
  }

  setProfile(record: Raw): void {
    const profile = new Profile(record);
    this.profile.set(profile);
    if (this.getUserType() === UserType.KAVO_USER) {
      this.setLoginDetails({ user_name: profile.getName(), mobile_no: profile.getMobileNo() });
    }
  }

  /** Stores what a module request answered, under the party that asked for it. */
  takeModules(type: string, asked: { userId?: string; roleId?: string }, tree: Raw, extras: unknown): void {
    if (type !== UserType.KAVO_USER) {
      this.setGuestModules(tree);
      return;
    }
    const role = this.findRole(asked.userId ?? '', asked.roleId ?? '');
    role?.setModules(tree);
    role?.setExtras(extras);
  }

  setGuestModules(tree: Raw): void {
    this.guestModules.set(parseModules(tree));
  }

  setLoginDetails(details: { user_name: string; mobile_no: string }): void {
    void this.database.setLogin(details).then(() => this.readLoginDetails());
  }

  /** Signs the party out on this device. The remembered employee stays. */
  clearInstance(): void {
    this.userIds.set([]);
    this.guestModules.set([]);
    this.currentUserID.set('');
    this.currentRoleId.set('');
    this.currentUserType.set('');
    this.profile.set(undefined);
    this.sessionData.set(undefined);
  }

  private findRole(userId: string, roleId: string): Role | undefined {
    return this.userIds()
      .find((id) => id.getUId() === userId)
      ?.getRoles()
      .find((role) => role.getRoleId() === roleId);
  }

  private async readLoginDetails(): Promise<void> {
    this.loggedData.set(await this.database.getLogin());
  }
}
