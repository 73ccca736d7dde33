import { Observable, animationFrames, map, takeWhile } from 'rxjs';

const STEP = 5;

/**
 * Leads from the rows shown to the new ones, which have a page more at one end: a few rows in each frame, since a whole
 * page at once takes a slow phone longer than one.
 */
export function inSteps<Row>(before: readonly Row[], after: readonly Row[]): Observable<readonly Row[]> {
  const inFront = before.length ? Math.max(0, after.indexOf(before[0]!)) : 0;
  const behind = inFront ? 0 : after.length - 1 - after.lastIndexOf(before.at(-1)!);
  return animationFrames().pipe(
    map((_, frame) => {
      const missing = (rows: number) => Math.max(0, rows - (frame + 1) * STEP);
      return after.slice(missing(inFront), after.length - missing(behind));
    }),
    takeWhile((rows) => rows.length < after.length, true),
  );
}
