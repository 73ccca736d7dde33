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

/** The rows with their entries read. A row whose entries can't be read is left out: one must not cost the whole menu. */
export function readModules(rows: readonly P2ModuleRow[]): P2Module[] {
  return rows.flatMap((row) => {
    const entries = typeof row.s_data === 'string' ? readEntries(row.s_data) : row.s_data;
    return Array.isArray(entries) && entries[0] ? [{ ...row, s_data: entries, children: [] }] : [];
  });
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

function readEntries(text: string): P2MenuEntry[] | undefined {
  const quoted = text.replaceAll('`', '"');
  // Some rows were quoted twice on their way into the server's table.
  return parsed(quoted) ?? parsed(quoted.replaceAll('""', '"'));
}

function parsed(text: string): P2MenuEntry[] | undefined {
  try {
    return JSON.parse(text) as P2MenuEntry[];
  } catch {
    return undefined;
  }
}
