export interface Account {
  kind: string;
  mobileNo: string;
  mpin: string;
}

/** Everything that the servers remember. Areas add their own part here and its start value to `seed`. */
export interface SandboxState {
  accounts: Account[];
}

export function seed(): SandboxState {
  return {
    accounts: [
      { kind: 'applicant', mobileNo: '9000000001', mpin: '1111' },
      { kind: 'authority', mobileNo: '9000000002', mpin: '2222' },
    ],
  };
}
