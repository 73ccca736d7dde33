import { Raw, rows, text } from '../request/answer';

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

/** Each entry under this name is a module of its own. */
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

/** The server's tree: module names with their entries. */
export function parseModules(tree: Raw): Module[] {
  const groups = Object.keys(tree)
    .filter((name) => name !== ZERO_LEVEL)
    .map((name) => {
      const entries = readEntries(tree[name]);
      return new Module(name, formsFirst(entries), entries[0]?.icon === 'N', false, name);
    });
  const single = readEntries(tree[ZERO_LEVEL]).map((entry) => {
    const common = entry.icon === 'N';
    return new Module(entry.text, [entry], common, true, common ? entry.id : entry.text);
  });
  return [...groups, ...single].filter((module) => module.moduleName !== ZERO_LEVEL);
}

function readEntries(list: unknown): ModuleMenuEntry[] {
  return rows(list, 'id', 'text').map(({ id, text: caption, type, icon }) => ({
    id: text(id),
    text: text(caption),
    type: text(type),
    icon: text(icon),
  }));
}

function formsFirst(entries: readonly ModuleMenuEntry[]): ModuleMenuEntry[] {
  const isForm = ({ type }: ModuleMenuEntry) => type?.toLowerCase() === 'extform';
  return [...entries.filter(isForm), ...entries.filter((entry) => !isForm(entry))];
}
