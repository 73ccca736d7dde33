/** The kinds of user IDs, as the servers name them. */
export const IdKind = {
  /** The employee's own, for self-service. */
  ULVO: '100',
  OFFICE: '110',
} as const;
