export const UserType = { KAVO_USER: '10', PENSIONER: '20', GUEST: '30' } as const;
export type UserType = (typeof UserType)[keyof typeof UserType];
