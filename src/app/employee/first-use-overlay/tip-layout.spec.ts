import { TipBox, layOutTips } from './tip-layout';

const screen = { width: 360, height: 740 };
const tip = (more: Partial<TipBox> = {}): TipBox => ({ width: 200, height: 40, place: 'column', ...more });
const button = (left: number, top: number) => ({ left, top, width: 50, height: 50 });

it('keeps texts at their buttons, on the screen and off each other', () => {
  expect(
    layOutTips(
      [
        tip({ target: button(0, 0) }),
        tip(),
        tip({ target: button(310, 0) }),
        tip({ target: button(310, 600) }),
        tip({ target: button(0, 690) }),
      ],
      screen,
    ),
  ).toEqual([
    { left: 16, top: 62 },
    { left: 80, top: 114 },
    { left: 144, top: 166 },
    { left: 144, top: 548 },
    { left: 16, top: 638 },
  ]);
});

it('puts texts beside small things and over large ones', () => {
  expect(
    layOutTips(
      [
        tip({ place: 'beside', target: button(300, 200) }),
        tip({ place: 'beside', target: button(10, 200) }),
        tip({ place: 'over', target: { left: 0, top: 100, width: 360, height: 140 } }),
      ],
      screen,
    ),
  ).toEqual([
    { left: 88, top: 205 },
    { left: 72, top: 205 },
    { left: 80, top: 150 },
  ]);
});
