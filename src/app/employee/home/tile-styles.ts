/** The style of a module's tile, by its class. Each style has a picture of its name in assets/images/modules. */
const TILE_STYLES: Readonly<Record<string, string>> = {
  Quessel: 'quessel',
  RILMO: 'rilmo',
  Morvat: 'morvat',
  'PAVEX Payment Information': 'pavex',
  HARNEL: 'harnel',
  Dravik: 'dravik',
  PUBLIC: 'GI',
  ULVO: 'ulvo',
  'F.2.14': 'kyps',
  'F.2.22': 'view_sal',
  'F.2.9': 'stamp_bal',
  'F.2.16': 'pavex',
  Pensioner: 'pensioner',
  'MIS & DASHBOARD': 'mis_report',
  'Online PL/LF/PF/PD': 'dravik',
  pavexMakePayment: 'view_sal',
  's.ma.037': 'locate_pao',
  's.ma.038': 'locate_offices',
  'S.2.2': 'kyps',
  's.ma.041': 'GI',
};

export function tileStyle(moduleClass: string): string {
  return Object.hasOwn(TILE_STYLES, moduleClass) ? TILE_STYLES[moduleClass]! : 'default';
}
