import { LinkGroup } from '../block';

/**
 * The group with the link that is sought. The last one whose text fits is meant: when that is a group's own, or nothing
 * fits, all stay.
 */
export function foundGroups(groups: readonly LinkGroup[], sought: string): readonly LinkGroup[] {
  const fits = ({ label }: { label: string }) => label.toLowerCase().includes(sought.toLowerCase());
  const last = sought ? groups.filter((group) => fits(group) || group.links.some(fits)).at(-1) : undefined;
  return last?.links.some(fits) ? [last] : groups;
}
