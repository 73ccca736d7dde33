import { Raw, text } from '../request/answer';

export class Profile {
  /** Under the server's names. */
  constructor(readonly record: Raw) {}

  getName = () => text(this.record['name']);
  getMobileNo = () => text(this.record['mobileNo']);
  getEmail = () => text(this.record['email']);
  getDesig = () => text(this.record['desig']);
  getSecurityQ = () => text(this.record['securityQ']);
  getIsActive = () => text(this.record['isActive']);
  getUserId = () => text(this.record['userId']);
}
