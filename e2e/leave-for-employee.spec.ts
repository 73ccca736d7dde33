/*
 * An authority fills in leave on behalf of an employee, whom it names by number. The test tries an
 * unknown number, then a first employee, then changes to a second one halfway, and checks which
 * answers survive the change. The saved draft must belong to the second employee, while the
 * authority who typed it holds it.
 */
import { act, button, confirmResult, next, openPanel, pickDay, select } from './applications';
import { tapTwice, textsOf } from './employee';
import { expect, test } from './sandbox';
import { signInAt } from './signed-in';

const text = textsOf('eng');

test('an authority files leave for the employee whose number it types', async ({ page, sandbox }) => {
  test.slow();
  await signInAt(page, sandbox, 'HO100', 'HHOA');
  await button(page, 'HARNEL').click();
  await button(page, 'Leave for an Employee').click();
  const panel = openPanel(page);
  const number = page.getByRole('textbox', { name: text('EMPLOYEE_NUMBER') });

  await number.fill('9999');
  await next(page);
  await expect(page.getByRole('dialog')).toContainText('Fetching employee details failed!');
  await page.getByRole('dialog').getByRole('button').click();
  // An unknown number leaves the authority on the form, free to type another.
  await expect(page).toHaveURL('/leave');

  await number.fill('2001');
  await tapTwice(panel.getByRole('button', { name: text('NEXT_BTN') }));
  await expect(panel).toContainText('Anita Ghosh');
  // One request for 9999 and one for 2001: the double tap must not add a third.
  expect(sandbox.requests('/mobile/app/ws/gateway/r/p/lvEmpDtls')).toHaveLength(2);
  await next(page);
  await select(page, 'LEAVE_DEPT', 'Judicial');
  await select(page, 'LEAVE_TYPE', 'Half Pay Leave');
  await select(page, 'LEAVE_PURPOSE', 'Private affairs');

  // Another number is another employee: the types are asked for again, the department stays.
  await page.getByRole('button', { name: text('EMPLOYEE_DETAILS') }).click();
  await number.fill('2002');
  // The name must go as soon as the number changes, so that nobody continues with the wrong
  // employee.
  await expect(panel).not.toContainText('Anita Ghosh');
  // The first step fetches the employee and shows the name in the same panel; only the second goes
  // on to the leave itself.
  await next(page);
  await expect(panel).toContainText('Bimal Sen');
  await next(page);
  await expect(page.getByRole('combobox', { name: text('LEAVE_DEPT') })).toContainText('Judicial');
  await select(page, 'LEAVE_TYPE', 'Half Pay Leave');
  await select(page, 'LEAVE_PURPOSE', 'Private affairs');
  await next(page);
  await pickDay(page, text('LEAVE_FROM_DATE_FORMAT'), 10);
  await pickDay(page, text('LEAVE_TO_DATE_FORMAT'), 11);
  await next(page);
  await page.getByRole('textbox', { name: text('REASON_TITLE') }).fill('Illness');
  await next(page);
  // This type has no rules, and so needs none.
  await page.getByRole('checkbox', { name: 'I will resume duty' }).check();
  // This remark comes back below as the note stored with the draft.
  await page.getByRole('textbox', { name: text('ORDER_NAME') }).fill('Recommended');
  await next(page);
  await act(page, 'Save Draft');
  await confirmResult(page, 'DRAFT SAVED');
  // The applicant is 2002, not the signed-in HO100 and not 2001, whose details were fetched first.
  expect(sandbox.state.applications[0]).toMatchObject({
    applicant: { employeeNo: '2002' },
    holder: 'HO100/HHOA',
    record: { noteList: [{ notes: 'Recommended' }] },
  });
});
