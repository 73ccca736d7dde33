import { record, textsOf } from '../../../core/request/answer';

export type P2LatestStats = Record<
  'totalPayments' | 'dailyPayments' | 'totalRegistrations' | 'dailyRegistrations' | 'totalAmtCollectedToday',
  string
>;

/** Early in the day some counts are still 0: then there is nothing to show yet. */
export function usableStats(answer: unknown): P2LatestStats | undefined {
  const stats = textsOf(
    record(answer),
    'totalPayments',
    'dailyPayments',
    'totalRegistrations',
    'dailyRegistrations',
    'totalAmtCollectedToday',
  );
  return Object.values(stats).every((count) => count && Number(count) !== 0) ? stats : undefined;
}
