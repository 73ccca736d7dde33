import { submitForm } from './posted-form';

it('posts every field, whatever its name, and to the web only', () => {
  const sent: unknown[] = [];
  // Records at the moment of the call, since the form has left the page again when submitForm
  // returns.
  vi.spyOn(HTMLFormElement.prototype, 'submit').mockImplementation(function (this: HTMLFormElement) {
    sent.push([this.getAttribute('action'), this.isConnected, [...new FormData(this)]]);
  });
  // A field named "submit" hides the form's own method, and the keys "10" and "2" would swap
  // places if the fields passed through a plain object.
  const form = {
    action: 'https://bank.example/pay',
    method: 'POST',
    fields: [
      ['submit', '1'],
      ['10', 'b'],
      ['2', 'a'],
    ],
  } as const;

  expect(submitForm(form)).toBe(true);
  expect(sent).toEqual([['https://bank.example/pay', true, form.fields]]);
  expect(document.forms).toHaveLength(0);
  for (const action of ['javascript:alert(1)', '//bank.example', ''])
    expect(submitForm({ ...form, action })).toBe(false);
  expect(sent).toHaveLength(1);
});
