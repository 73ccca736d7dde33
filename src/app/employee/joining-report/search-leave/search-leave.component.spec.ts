import { ComponentFixture, TestBed } from '@angular/core/testing';
import { MAT_DIALOG_DATA, MatDialogRef } from '@angular/material/dialog';
import { provideTranslateService } from '@ngx-translate/core';
import { ApplicationMessages } from '../../application/application-messages.service';
import { JoinableLeave } from '../../leave/records/joining-report';
import { newReport } from '../joining-report-form';
import { SearchLeaveComponent } from './search-leave.component';

const leave = (requestId: string, from: number, resume: number) =>
  ({
    requestId,
    leaveFrom: `${from}/01/2025`,
    leaveTo: `${resume - 1}/01/2025`,
    resumeDate: `${resume}/01/2025`,
    checked: false,
  }) as JoinableLeave;

/** A, B and C follow on one another; D is another name for the days of B; E stands alone. */
const LEAVES = [leave('A', 1, 6), leave('B', 6, 10), leave('C', 10, 12), leave('D', 6, 10), leave('E', 20, 22)];
const EMPLOYEE = { empNo: '2001', empId: '52001', empFullName: '', postName: '', department: '' };

describe('the leaves of a joining report', () => {
  let fixture: ComponentFixture<SearchLeaveComponent>;
  const close = vi.fn();
  const showResponseAlert = vi.fn();
  const boxes = () => [...(fixture.nativeElement as HTMLElement).querySelectorAll('input')];

  async function tick(leaves: string, alreadyChosen = '') {
    vi.clearAllMocks();
    const data = LEAVES.map((one) => ({ ...one, checked: alreadyChosen.includes(one.requestId) }));
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: MAT_DIALOG_DATA, useValue: data },
        { provide: MatDialogRef, useValue: { close } },
        { provide: ApplicationMessages, useValue: { showResponseAlert } },
      ],
    });
    fixture = TestBed.createComponent(SearchLeaveComponent);
    await fixture.whenStable();
    for (const requestId of leaves) {
      boxes()[LEAVES.findIndex((one) => one.requestId === requestId)]!.click();
      await fixture.whenStable();
    }
  }

  it.each<[what: string, ticked: string, kept: string, warnings: number, before?: string]>([
    ['one after the other', 'AB', 'AB', 0],
    ['an earlier one second', 'BA', 'B', 1],
    ['one with a gap', 'AE', 'A', 1],
    ['after the last that is still ticked', 'ABCBD', 'AC', 1],
    ['going on from an earlier choice', 'C', 'ABC', 0, 'AB'],
    ['none any more', 'AA', '', 0],
  ])('%s: ticking %s leaves %s', async (_, ticked, kept, warnings, before) => {
    await tick(ticked, before);
    const checked = LEAVES.filter((_, index) => boxes()[index]!.checked).map(({ requestId }) => requestId);
    expect(checked.join('')).toBe(kept);
    expect(showResponseAlert).toHaveBeenCalledTimes(warnings);
    const add = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')].at(-1)!;
    expect(add.disabled).toBe(kept === '');
  });

  it('make a report from the first to the last', async () => {
    await tick('ABCAA');
    const add = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')].at(-1)!;
    add.click();
    const [leaves] = close.mock.calls[0] as [JoinableLeave[]];
    const chosen = leaves.filter(({ checked }) => checked);
    expect(chosen.map(({ requestId }) => requestId).join('')).toBe('BC');
    expect(newReport(EMPLOYEE, chosen)).toMatchObject({
      fromDate: '6/01/2025',
      toDate: '11/01/2025',
      dateOfJoining: '12/01/2025',
    });
  });
});
