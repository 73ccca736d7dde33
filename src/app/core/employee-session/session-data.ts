import { Raw, text } from '../request/answer';

/** What a sign-in says of the session; the token is already replaced by its digest. */
export class SessionData {
  constructor(private readonly raw: Raw) {}

  getAccessToken = () => text(this.raw['access_token']);
  getClientId = () => text(this.raw['client_id']);
}
