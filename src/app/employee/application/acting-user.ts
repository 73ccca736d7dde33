import { User } from '../../core/employee-session/user';

/** Who acts on an application, as its servers are told. */
export interface SelfServiceUser {
  userId: string;
  roleId: string;
  roleAbbr: string;
  userRole: { roleAbbr: string };
}

/** The body of every application request: a record and those fields of the acting user that its family sends. */
export interface SelfServiceRequest<Data = unknown> {
  req: { data: Data; user: Partial<SelfServiceUser> };
}

/** Applicants act under one common identity; the server knows them by their session. */
const APPLICANT: SelfServiceUser = { userId: '0', roleId: '0', roleAbbr: 'ESS', userRole: { roleAbbr: 'ESS' } };

export function actingUser(user: User): SelfServiceUser {
  if (user.isApplicant()) return APPLICANT;
  const roleAbbr = user.getCurrentRoleAbbr();
  const userId = user.getCurrentRole()?.getExtras()?.getUserId() ?? '';
  return { userId, roleId: user.getCurrentRoleId(), roleAbbr, userRole: { roleAbbr } };
}
