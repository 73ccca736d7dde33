/*
 * Checks how the pager's window slides, fails and starts over, against a fake controller that
 * serves slices of a numbered list. As each item is its own position, the ends of the window show
 * directly which pages are held. Tests steer the fake through `length` and `answer`, and read from
 * `asked` which positions were requested.
 */
import { TestBed } from '@angular/core/testing';
import { Observable, Subject, lastValueFrom, of, throwError } from 'rxjs';
import { InboxItem } from '../../core/employee-requests/inbox-item';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { InboxRequest, NotificationService } from './notification.service';

const request: InboxRequest = { inboxType: 'ALL', roleId: '21', userId: '7', empId: '', searchBy: '' };

describe('NotificationService', () => {
  let pager: NotificationService;
  let asked: string[];
  /** How many items the server holds; each is just its position. */
  let length: number;
  let answer: (page: InboxItem[]) => Observable<InboxItem[]>;

  beforeEach(() => {
    asked = [];
    length = 1000;
    answer = of;
    // Reads `length` and `answer` at each call, so a test can change them midway. A slice past the
    // end is short or empty: from 1000 it has 5 items when length is 1005, none when it is 1000.
    const getNotification = ({ startIndex, maxLimit }: Record<string, string>) => {
      asked.push(startIndex!);
      const positions = Array.from({ length }, (_, position) => position as unknown as InboxItem);
      return answer(positions.slice(Number(startIndex), Number(startIndex) + Number(maxLimit)));
    };
    TestBed.configureTestingModule({
      providers: [{ provide: ReqResControllerService, useValue: { getNotification } }],
    });
    pager = TestBed.inject(NotificationService);
  });

  // lastValueFrom subscribes, which is what starts the deferred fetch, and rejects with the
  // pager's error.
  const down = (reset = false) => lastValueFrom(pager.loadWhenScrollingDown(request, reset));
  const up = () => lastValueFrom(pager.loadWhenScrollingUp(request, false));
  const held = () => {
    const items = pager.getNotifications();
    return {
      first: items[0],
      last: items.at(-1),
      count: items.length,
      top: pager.canLoadAtTop(),
      more: pager.canLoadMore(),
    };
  };

  // Columns: name, server size, pages down, pages up, expected window. After 10 pages the window
  // spans 200, so the eleventh drops 0 to 19 and leaves 20 to 219. After 51 pages of 1000 items
  // the last is empty, yet 20 were dropped: 820 to 999, 180 in all.
  it.each([
    ['a short first page', 7, 1, 0, { first: 0, last: 6, count: 7, top: false, more: false }],
    ['a full window', 1000, 10, 0, { first: 0, last: 199, count: 200, top: false, more: true }],
    ['eleven pages', 1000, 11, 0, { first: 20, last: 219, count: 200, top: true, more: true }],
    ['eleven pages and one back', 1000, 11, 1, { first: 0, last: 199, count: 200, top: false, more: true }],
    [
      'the empty page after the last full one',
      1000,
      51,
      0,
      { first: 820, last: 999, count: 180, top: true, more: false },
    ],
    ['the way back from there', 1000, 51, 1, { first: 800, last: 999, count: 200, top: true, more: true }],
    ['a short last page and one back', 1005, 51, 1, { first: 800, last: 999, count: 200, top: true, more: true }],
  ])('holds the right items after %s', async (_, size, pagesDown, pagesUp, window) => {
    length = size;
    for (let page = 0; page < pagesDown; page++) await down();
    for (let page = 0; page < pagesUp; page++) await up();
    expect(held()).toEqual(window);
  });

  it('keeps its window and place when a page fails, and tells why', async () => {
    for (let page = 0; page < 11; page++) await down();
    const before = held();
    answer = () => throwError(() => 'Server is busy');
    await expect(down()).rejects.toBe('Server is busy');
    await expect(up()).rejects.toBe('Server is busy');
    expect(held()).toEqual(before);
    answer = of;
    await down();
    // Eleven pages leave the window at 20 to 220. The failed calls asked for 220 and 0, and the
    // repeated one asks for 220 again, so no failure moved an index.
    expect(asked.slice(-3)).toEqual(['220', '0', '220']);
  });

  it('asks for nothing above the first item', async () => {
    await expect(up()).rejects.toBe("Can't load data with index less than 0");
    expect(asked).toEqual([]);
  });

  it('lets a fresh start win over the answer to an earlier question', async () => {
    const late = new Subject<InboxItem[]>();
    answer = () => late;
    let answers = 0;
    // Subscribed directly, as lastValueFrom would reject when the fresh start completes this load
    // without a value.
    pager.loadWhenScrollingDown(request, false).subscribe(() => answers++);
    answer = of;
    await down(true);
    late.next([-1 as unknown as InboxItem]);
    expect(answers).toBe(0);
    expect(held()).toMatchObject({ first: 0, count: 20 });
  });
});
