/**
 * Wraps a profile record so that readers get an empty text for a null or missing field; the mobile
 * number and security question also become texts when they arrive as numbers.
 */
export interface ProfileRecord {
  name?: string;
  mobileNo?: string;
  email?: string;
  desig?: string;
  securityQ?: string;
  isActive?: string;
  userId?: string;
}

export class Profile {
  constructor(readonly record: Readonly<ProfileRecord>) {}

  getName = () => this.record.name ?? '';
  getMobileNo = () => String(this.record.mobileNo ?? '');
  getEmail = () => this.record.email ?? '';
  getDesig = () => this.record.desig ?? '';
  getSecurityQ = () => String(this.record.securityQ ?? '');
  getIsActive = () => this.record.isActive ?? '';
  getUserId = () => this.record.userId ?? '';
}
