import { vendorMenuFrom } from './vendor-menu';

it.each([
  ['ui?id=a', '/yelt/ui?id=a'],
  ['ui/login?data=a:b', '/yelt/ui/login?data=a:b'],
  ['set-vendor-pw?mob=$id$&mode=RESET', 'set-vendor-pw?mob=$id$&mode=RESET'],
  ['ui?id=set-vendor-pw', '/yelt/ui?id=set-vendor-pw'],
  ['https://guides.example/a.pdf', 'https://guides.example/a.pdf'],
  ['/PAVEX/guides.pdf', '/PAVEX/guides.pdf'],
  ['', ''],
])('the target "%s" becomes "%s"', (redirectTo, expected) => {
  expect(vendorMenuFrom([{ menuLabel: 'A', redirectTo }])[0].redirectTo).toBe(expected);
});

it('leaves out the profile, and only what is called exactly so', () => {
  const labels = ['Profile Management', 'Profile management'].map((menuLabel) => ({ menuLabel }));
  expect(vendorMenuFrom([null, ...labels]).map(({ menuLabel }) => menuLabel)).toEqual(['Profile management']);
});
