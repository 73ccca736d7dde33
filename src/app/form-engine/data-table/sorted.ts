/** So many rows are sorted at once. */
const RUN = 200;

/** Sorts a long list, with many a pause: each `yield` is one. Equals keep their order. */
export function* sorted<Item>(items: readonly Item[], compare: (a: Item, b: Item) => number): Generator<void, Item[]> {
  let runs: Item[][] = [];
  for (let start = 0; start < items.length; start += RUN) {
    runs.push(items.slice(start, start + RUN).sort(compare));
    yield;
  }
  while (runs.length > 1) {
    const longer: Item[][] = [];
    for (let index = 0; index < runs.length; index += 2) {
      longer.push(yield* merged(runs[index]!, runs[index + 1] ?? [], compare));
    }
    runs = longer;
  }
  return runs[0] ?? [];
}

function* merged<Item>(
  first: readonly Item[],
  second: readonly Item[],
  compare: (a: Item, b: Item) => number,
): Generator<void, Item[]> {
  const all: Item[] = [];
  let [from, to] = [0, 0];
  while (from < first.length && to < second.length) {
    all.push(compare(second[to]!, first[from]!) < 0 ? second[to++]! : first[from++]!);
    if (all.length % RUN === 0) yield;
  }
  return all.concat(first.slice(from), second.slice(to));
}
