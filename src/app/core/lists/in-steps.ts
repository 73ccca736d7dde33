import { Observable, animationFrames, map, repeat, take } from 'rxjs';
import { spareMoment } from './spare-moment';

const STEP = 5;

/**
 * Slides from the rows shown to a window that has a new page at one end: a few rows in each frame, since a whole page
 * at once takes a slow phone longer than one.
 */
export function inSteps<Row>(before: readonly Row[], after: readonly Row[], step = STEP): Observable<readonly Row[]> {
  const inFront = before.length ? Math.max(0, after.indexOf(before[0]!)) : 0;
  const behind = inFront ? [] : after.slice(after.lastIndexOf(before.at(-1)!) + 1);
  const all = [...after.slice(0, inFront), ...before, ...behind];
  const first = [inFront, inFront ? 0 : all.length - after.length] as const;
  const end = [inFront + before.length, inFront ? after.length : all.length] as const;
  const farthest = Math.max(...[first, end].map(([from, to]) => Math.abs(to - from)));

  return spareMoment.pipe(
    repeat(Math.max(1, Math.ceil(farthest / step))),
    map((_, frame) => all.slice(towards(first, (frame + 1) * step), towards(end, (frame + 1) * step))),
  );
}

/** One page takes the place of another, likewise, but without waiting: whoever turns a page wants it now. */
export function inPlace<Row>(before: readonly Row[], after: readonly Row[]): Observable<readonly Row[]> {
  const steps = Math.max(1, Math.ceil(Math.max(before.length, after.length) / STEP));
  return animationFrames().pipe(
    take(steps),
    map((_, frame) => [...after.slice(0, (frame + 1) * STEP), ...before.slice((frame + 1) * STEP)]),
  );
}

function towards([from, to]: readonly [number, number], way: number): number {
  return from + Math.max(-way, Math.min(way, to - from));
}
