import { FormScope } from '../form/form-scope';

/** The fields that follow the given ones, at whatever remove. In a circle those are among them. */
export function dependentsOf(scope: FormScope, ids: readonly string[]): ReadonlySet<string> {
  const next = (id: string) => scope.state(id)?.field.dependents ?? [];
  const all = new Set(ids.flatMap(next));
  // This comes to those that are added, too.
  for (const id of all) for (const dependent of next(id)) all.add(dependent);
  return all;
}
