/** What a sign-in says of the session; the token is already replaced by its digest. */
export interface SessionRecord {
  access_token?: string;
  client_id?: string;
}

export class SessionData {
  constructor(private readonly record: SessionRecord) {}

  getAccessToken = () => this.record.access_token ?? '';
  getClientId = () => this.record.client_id ?? '';
}
