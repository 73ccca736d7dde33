/*
 * Checks where tips and the closing button land on a small screen, and that a layout without room
 * gives nothing. The expected numbers follow from the gap of 12 and the edge of 16 in the layout
 * code.
 */
import { TipBox, layOutTips } from './tip-layout';

const screen = { width: 360, height: 664 };
const tip = (more: Partial<TipBox> = {}): TipBox => ({ width: 200, height: 40, place: 'near', ...more });
const button = (left: number, top: number) => ({ left, top, width: 50, height: 50 });

const close = { width: 160, height: 40 };

it.each<[string, TipBox[], number[][]]>([
  ['below a button at the top, as near as the edge lets it', [tip({ target: button(0, 0) })], [[16, 62]]],
  ['above one at the bottom', [tip({ target: button(310, 610) })], [[144, 558]]],
  ['on something large', [tip({ place: 'over', target: { left: 0, top: 100, width: 360, height: 140 } })], [[80, 150]]],
  [
    'never on what another one marks, nor on another',
    [tip({ target: button(0, 0) }), tip({ target: button(0, 0) }), tip({ target: button(150, 62) })],
    [
      [16, 124],
      [16, 176],
      [75, 228],
    ],
  ],
])('puts a tip %s', (_, tips, places) => {
  // The last place is the closing button's, which has its own test below.
  expect(layOutTips(tips, close, screen)?.slice(0, -1)).toEqual(places.map(([left, top]) => ({ left, top })));
});

it('lets the closing button make room for what is marked at the lower edge', () => {
  const closeAt = (...tips: TipBox[]) => layOutTips(tips, close, screen)?.at(-1);

  expect(closeAt(tip({ target: button(0, 0) }))).toEqual({ left: 100, top: 612 });
  // The tip takes 548, above its mark at 600, and the button goes above the tip: 548 - 12 - 40 =
  // 496.
  expect(closeAt(tip({ target: { left: 80, top: 600, width: 270, height: 50 } }))).toEqual({ left: 100, top: 496 });
});

it('gives up where the tips find no room', () => {
  // The height would fit only at top 12, and no candidate lies there: below the button, the tip
  // would start at 62.
  expect(layOutTips([tip({ height: 640, target: button(0, 0) })], close, screen)).toBeUndefined();
});
