/** One entry of the server's menus. */
export interface ModuleMenuEntry {
  /** A report id, or the id of an application form. */
  id: string;
  text: string;
  /** "extform", "report" or "search"; the server may send others. */
  type?: string;
  /** "N" marks an entry of a common module. */
  icon?: string;
}

/** Module names with their entries; each entry under the name "0" is a module of its own. */
export type ModuleTree = Record<string, ModuleMenuEntry[]>;

const ZERO_LEVEL = '0';

/** One tile or drawer entry. */
export class Module {
  constructor(
    readonly moduleName: string,
    readonly menus: readonly ModuleMenuEntry[],
    readonly isCommonModule: boolean,
    /** Opens its only entry directly. */
    readonly isZeroLvl: boolean,
    /** Picks the tile's picture. */
    readonly moduleClass: string,
  ) {}
}

export function parseModules(tree: ModuleTree): Module[] {
  const groups = Object.entries(tree)
    .filter(([name]) => name !== ZERO_LEVEL)
    .map(([name, entries]) => new Module(name, formsFirst(entries), entries[0]?.icon === 'N', false, name));
  const single = (tree[ZERO_LEVEL] ?? []).map((entry) => {
    const common = entry.icon === 'N';
    return new Module(entry.text, [entry], common, true, common ? entry.id : entry.text);
  });
  return [...groups, ...single].filter((module) => module.moduleName !== ZERO_LEVEL);
}

function formsFirst(entries: readonly ModuleMenuEntry[]): ModuleMenuEntry[] {
  const isForm = ({ type }: ModuleMenuEntry) => type?.toLowerCase() === 'extform';
  return [...entries.filter(isForm), ...entries.filter((entry) => !isForm(entry))];
}
