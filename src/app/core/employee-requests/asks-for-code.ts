/** A high-security report is sent twice: without its code, to have it sent, and then with it. */
export function asksForCode(body: object): boolean {
  const { highSecurityMob, highSecurityPass } = body as Record<string, unknown>;
  return highSecurityMob !== undefined && !highSecurityPass;
}
