/*
 * Checks how texts from servers become dates and times and how dates are written back, then the
 * counting of days. Dates are read with the day first, and what can't be read as a time gives
 * null.
 */
import { UtilityService } from './utility.service';

describe('the servers’ dates', () => {
  const dates = new UtilityService();

  it.each([
    ['5/9/2022', '05/09/2022'],
    ['29/02/2024', '29/02/2024'],
    ['', ''],
    [null, ''],
  ])('%j is read and written as "%s"', (text, written) => {
    // There and back again: '5/9/2022' becomes 5 September and returns with zeros added, while
    // null and '' both end as ''.
    expect(dates.parseDate(dates.parseStringToDate(text))).toBe(written);
  });

  it('takes texts for written and dates for read already', () => {
    const date = new Date();
    expect([dates.parseDate('5/9/2022'), dates.parseStringToDate(date)]).toEqual(['5/9/2022', date]);
  });

  it.each([
    ['12:15 AM', 0, 15],
    ['12:15 PM', 12, 15],
    ['3:05 PM', 15, 5],
    ['15:30', 15, 30],
    ['15:30:00', 15, 30],
    ['9 AM', 9, 0],
    ['6:30 pm', 18, 30],
    [' 12.05 a.m. ', 0, 5],
    ['৬:৩০ PM', 18, 30],
  ])('reads the time %s', (time, hours, minutes) => {
    // Months count from 0, so 8 is September. 12 AM is hour 0 and 12 PM is hour 12.
    expect(dates.parseStringToDateTime('05/09/2022', time)).toEqual(new Date(2022, 8, 5, hours, minutes));
  });

  // A lone '9' could be morning or evening, unlike '9 AM', and words after a time spoil it.
  it.each(['', '9', 'noon', '25:00', '9:75', '9:05 AM or later'])('finds no time in "%s"', (text) => {
    expect(dates.parseStringToDateTime('05/09/2022', text)).toBeNull();
  });

  it('counts whole days and ignores the time of day', () => {
    const january = new Date(2022, 0, 31);
    expect(dates.getFutureDate(january, 1)).toEqual(new Date(2022, 1, 1));
    expect(dates.getPastDate(january, 31)).toEqual(new Date(2021, 11, 31));
    // The later date comes first for a positive count: 10 - 1 = 9.
    expect(dates.getDateDiff(new Date(2022, 0, 10), new Date(2022, 0, 1))).toBe(9);
    expect(dates.isDatesNotEqual(new Date(2022, 8, 5, 9), new Date(2022, 8, 5, 18))).toBe(false);
    expect(dates.isDatesNotEqual(january, null)).toBe(true);
  });
});
