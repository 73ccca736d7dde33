/** The servers' configuration; tests change its values. */
export interface EmployeeConfigurationState {
  /**
   * All values are text, numbers included, and whoever uses one converts it: sendCode turns the
   * mpinLength "4" into a code of four digits.
   */
  values: Record<string, string>;
  securityQuestions: { q_id: string; q_desc: string }[];
  /**
   * The text is optional, and the third seeded announcement has none.
   */
  announcements: { gen: string; seq: string; title: string; text?: string }[];
  notices: { noticeId: string; noticeTitle: string; noticeDesc: string }[];
}

/**
 * The sentence is exactly 108 characters long, so slice(0, 107) drops just the full stop and
 * slice(0, 108) keeps it whole. A shorter sentence would make the two announcements alike.
 */
const FIRST_TEXT =
  'Pension papers of officers who retire in March must reach the pension branch before the end of this January.';

/**
 * Builds new objects on each call, so what a test changes in one configuration doesn't show up in
 * the next.
 */
export function seedConfiguration(): EmployeeConfigurationState {
  return {
    values: {
      otpTimeout: '120',
      mpinLength: '4',
      penOtpReqFlag: 'Y',
      guestOtpReqFlag: 'Y',
      role4Inbox: 'ULVO,HHOA,HAAA,HDAA',
      inboxActionLeaveType: 'casual,earned,commuted,half pay',
      inboxActionType: 'LEAVEAPP,STATIONLEAVE,LEAVEJOINING,LOANFEST,LOANPFAP,TOURAPPLI,TRANSAPPLI,LTCAPPLI,NOROUTE',
      SQENC: 'N',
      lovInitLength: '20',
      requestTimeout: '60',
    },
    securityQuestions: [
      { q_id: '1', q_desc: 'What is your favourite colour' },
      { q_id: '2', q_desc: 'What was the name of your first school' },
      { q_id: '3', q_desc: 'In which town were you born' },
    ],
    announcements: [
      // Just what a slide shows whole, and one character more.
      { gen: '1', seq: '1', title: 'Pension papers', text: FIRST_TEXT.slice(0, 107) },
      { gen: '1', seq: '2', title: 'ছুটির আবেদন', text: FIRST_TEXT.slice(0, 108) },
      { gen: '1', seq: '3', title: 'Office closed on Monday' },
    ],
    notices: [
      {
        noticeId: 'n1',
        noticeTitle: 'Payments at night',
        noticeDesc: 'Banks confirm payments made after 23:00 in the morning.',
      },
      { noticeId: 'n2', noticeTitle: 'New heads of account', noticeDesc: 'The list of heads of account was renewed.' },
    ],
  };
}
