import { Raw, rows, textsOf } from '../../../core/request/answer';

/** What a menu entry does. */
export interface P2MenuEntry {
  icon?: string;
  route?: string;
  type?: string;
  service?: string;
  payLoad?: unknown;
}

/** A menu row as the server sends it: the entries are JSON with backquotes for double quotes. */
export interface P2ModuleRow {
  s_menu_text: string;
  /** `s_menu_text` of the row above, or the name of a root such as "Dashboard" or "0". */
  s_menu_parent: string;
  s_menu_icon?: string;
  /** What the entry is for. */
  s_desc?: string;
  s_data: string | P2MenuEntry[];
}

export interface P2Module extends P2ModuleRow {
  /** Only the first is used. */
  s_data: P2MenuEntry[];
  children: P2Module[];
}

export interface P2MenuItem {
  displayName: string;
  iconName: string;
  route: string;
  type?: string;
  service?: string;
  payLoad?: unknown;
  /** An outside address. Only entries of the toolbar have one. */
  link?: string;
  children: P2MenuItem[];
}

/** The rows of a server's menu; none when it sent no list. One that can't be read is left out. */
export function moduleRowsFrom(data: unknown): P2ModuleRow[] | undefined {
  if (!Array.isArray(data)) return undefined;
  return rows(data)
    .map((raw) => ({
      ...raw,
      ...textsOf(raw, 's_menu_text', 's_menu_parent', 's_menu_icon', 's_desc'),
      s_data: typeof raw['s_data'] === 'string' ? raw['s_data'] : entriesFrom(raw['s_data']),
    }))
    .filter(({ s_menu_text }) => s_menu_text);
}

/** The rows with their entries read. A row whose entries can't be read is left out: one must not cost the whole menu. */
export function readModules(rows: readonly P2ModuleRow[]): P2Module[] {
  return rows.flatMap((row) => {
    const entries = typeof row.s_data === 'string' ? readEntries(row.s_data) : row.s_data;
    return entries[0] ? [{ ...row, s_data: entries, children: [] }] : [];
  });
}

/** An item that the servers send ready for the side menu. */
export function menuItemFrom(raw: Raw): P2MenuItem {
  return {
    ...textsOf(raw, 'displayName', 'iconName', 'route', 'link', 'type', 'service'),
    payLoad: raw['payLoad'],
    children: rows(raw['children']).map(menuItemFrom),
  };
}

/** The modules of a parent, each with the modules one level below it. */
export function modulesUnder(parent: string, modules: readonly P2Module[]): P2Module[] {
  const childrenOf = (name: string) => modules.filter(({ s_menu_parent }) => s_menu_parent === name);
  return childrenOf(parent).map((module) => ({ ...module, children: childrenOf(module.s_menu_text) }));
}

export function menuItemOf(module: P2Module): P2MenuItem {
  const { type, service, payLoad } = module.s_data[0] ?? {};
  const acts = !module.children.length && type && service && payLoad;
  return {
    ...plainItem(module),
    ...(acts ? { type, service, payLoad } : {}),
    children: module.children.map(plainItem),
  };
}

function plainItem({ s_menu_text, s_data: [entry] }: P2Module): P2MenuItem {
  return { displayName: s_menu_text, iconName: entry?.icon ?? '', route: entry?.route ?? '', children: [] };
}

function readEntries(json: string): P2MenuEntry[] {
  const quoted = json.replaceAll('`', '"');
  // Some rows were quoted twice on their way into the server's table.
  return entriesFrom(parsed(quoted) ?? parsed(quoted.replaceAll('""', '"')));
}

function parsed(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return undefined;
  }
}

function entriesFrom(list: unknown): P2MenuEntry[] {
  return rows(list).map((raw) => ({
    ...raw,
    ...textsOf(raw, 'icon', 'route', 'type', 'service'),
  }));
}
