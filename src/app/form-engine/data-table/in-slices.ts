/** Milliseconds. Leaves a slow phone time to draw a frame. */
const SLICE = 5;

/** Does long work in slices between which the browser can draw. Nothing once it isn't wanted any more. */
export async function inSlices<Result>(
  work: Generator<void, Result>,
  isWanted: () => boolean,
): Promise<Result | undefined> {
  while (isWanted()) {
    const end = performance.now() + SLICE;
    while (performance.now() < end) {
      const step = work.next();
      if (step.done) return step.value;
    }
    await new Promise((resume) => setTimeout(resume));
  }
  return undefined;
}
