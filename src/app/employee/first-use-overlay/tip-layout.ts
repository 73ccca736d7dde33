import { TipPlace } from './overlay-tip.component';

export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

export interface TipBox {
  width: number;
  height: number;
  place: TipPlace;
  target?: Box;
}

const GAP = 12;
const EDGE = 16;

/**
 * Where each tip goes. Texts of buttons in the upper half stand below them, those of the lower half above them, in
 * their order and never on each other.
 */
export function layOutTips(tips: readonly TipBox[], screen: { width: number; height: number }) {
  const isLow = ({ target }: TipBox) => !!target && target.top + target.height / 2 > screen.height / 2;
  const tops = tips.map(({ target, height }) => (target ? target.top + (target.height - height) / 2 : 0));
  const column = tips.map((tip, index) => ({ ...tip, index })).filter(({ place }) => place === 'column');

  let free = 0;
  for (const { index, target, height } of column.filter((tip) => !isLow(tip))) {
    tops[index] = Math.max(free, target ? target.top + target.height : 0) + GAP;
    free = tops[index] + height;
  }
  free = screen.height;
  for (const { index, target, height } of column.filter(isLow).reverse()) {
    tops[index] = Math.min(free, target!.top) - GAP - height;
    free = tops[index];
  }
  return tips.map((tip, index) => ({ left: leftOf(tip, screen.width), top: tops[index]! }));
}

function leftOf({ target, width, place }: TipBox, screenWidth: number): number {
  const middle = target ? target.left + target.width / 2 : screenWidth / 2;
  const beside = middle > screenWidth / 2 ? (target?.left ?? 0) - GAP - width : middle + (target?.width ?? 0) / 2 + GAP;
  const left = place === 'beside' ? beside : middle - width / 2;
  return Math.max(EDGE, Math.min(left, screenWidth - EDGE - width));
}
