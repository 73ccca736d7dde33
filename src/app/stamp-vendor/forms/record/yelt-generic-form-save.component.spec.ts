/*
 * Saves one record on the vendor screen, once stored and once new, to show when a mandatory file
 * holds the save back.
 */
import { openScreen, provideScreens } from '../../../receipt/forms/testing/screen-fixture';
import { YeltGenericFormSaveComponent } from './yelt-generic-form-save.component';

const FORM = {
  type: 'upsert',
  fields: [
    { id: 'name', type: 'text', label: 'Name' },
    { id: 'deed', type: 'file', label: 'Deed', mandatory: 'Y', action: 'upload@x/deed', defaults: {} },
    { id: 'btnSave', type: 'button', label: 'Save', action: 'a.save' },
  ],
};

// The stored record brings DOC1 for its deed, so the save goes out with the new name. The new one
// has no deed, and nothing is sent.
it.each([
  ['stored', { data: 'a.form#a.record#{"id":7}' }, [{ name: 'Rama', deed: 'DOC1', btnSave: '' }]],
  ['new', {}, []],
])('a %s record has its files, or wants them', async (_, state, sent) => {
  const servers = provideScreens([{ path: 'yelt/ui/upsert', component: YeltGenericFormSaveComponent }]);
  Object.assign(servers.answers, { 'a.form': FORM, 'a.record': [{ name: 'Anil', deed: 'DOC1' }] });
  const { element, press, type, settled } = await openScreen('/yelt/ui/upsert?id=a.form', state);
  // Pressed only if the screen shows the toggle; the optional call lets both rows share these
  // steps.
  element.querySelector<HTMLElement>('mat-slide-toggle button')?.click();
  await settled();
  await type('name', 'Rama');
  await press('SAVE');
  expect(servers.sentTo('a.save')).toEqual(sent);
  expect(servers.sent.filter(({ path }) => !path.startsWith('/yelt-gws/'))).toEqual([]);
});
