/*
 * Computes positions from sizes and boxes alone, without touching the page. Tips are placed in
 * their order, either centred on their target or at the nearest free candidate, and each place
 * found blocks the later ones. A single tip without a place makes the whole result undefined.
 */
import { TipPlace } from './overlay-tip.component';

export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

export interface TipBox extends Size {
  place: TipPlace;
  target?: Box;
}

type Size = Pick<Box, 'width' | 'height'>;
type Position = Pick<Box, 'left' | 'top'>;

const GAP = 12;
const EDGE = 16;

/**
 * Where each tip goes: as near to what it speaks of as there is room, off everything that is marked and off each other.
 * The button that closes the layer comes last, as near to the lower edge. Nothing, where the screen is too small for that.
 */
export function layOutTips(tips: readonly TipBox[], close: Size, screen: Size): Position[] | undefined {
  // Blocked from the start, so that an early tip doesn't cover the mark of a later one. Targets of
  // "over" tips stay free, as their text lies on them.
  const taken = tips.flatMap(({ target, place }) => (target && place === 'near' ? [target] : []));
  const lowerEdge = { left: 0, top: screen.height, width: screen.width, height: 0 };
  const closing: TipBox = { ...close, place: 'near', target: lowerEdge };
  const places: Position[] = [];
  // A tip without a target is drawn towards the top edge of the screen.
  for (const { place, target = { ...lowerEdge, top: 0 }, ...size } of [...tips, closing]) {
    const at = place === 'over' ? centred(size, target) : nearest(size, target, taken, screen);
    if (!at) return undefined;
    places.push(at);
    taken.push({ width: size.width, height: size.height, ...at });
  }
  return places;
}

function centred({ width, height }: Size, target: Box): Position {
  return { left: target.left + (target.width - width) / 2, top: target.top + (target.height - height) / 2 };
}

function nearest({ width, height }: Size, target: Box, taken: readonly Box[], screen: Size): Position | undefined {
  const middle = centred({ width, height }, target);
  const furthest = screen.width - EDGE - width;
  // Centred but kept inside the edges, then left, then right of the target. For a tip 200 wide and
  // a button 50 wide at 0, the centre of -75 becomes 16, -212 drops out and 62 stays.
  const lefts = [
    Math.max(EDGE, Math.min(middle.left, furthest)),
    target.left - GAP - width,
    target.left + target.width + GAP,
  ].filter((left) => left >= EDGE && left <= furthest);
  const tops = [
    middle.top,
    ...[target, ...taken].flatMap((box) => [box.top + box.height + GAP, box.top - GAP - height]),
  ].filter((top) => top >= GAP && top + height + GAP <= screen.height);

  // Sorting is stable: at equal distance the centred column wins over the sides.
  const [best] = lefts
    .flatMap((left) => tops.map((top) => ({ left, top, width, height })))
    .filter((box) => !taken.some((other) => distance(box, other) < GAP / 2))
    .sort((a, b) => distance(a, target) - distance(b, target));
  return best && { left: best.left, top: best.top };
}

function distance(a: Box, b: Box): number {
  // Negative where the boxes overlap on this axis, which counts as 0; boxes that overlap on both
  // axes are at distance 0.
  const across = Math.max(a.left - b.left - b.width, b.left - a.left - a.width, 0);
  const down = Math.max(a.top - b.top - b.height, b.top - a.top - a.height, 0);
  return Math.hypot(across, down);
}
