import { parseModules } from './module';

it('makes modules of a menu tree', () => {
  const entry = (id: string, type: string, icon = '') => ({ id, text: `Text ${id}`, type, icon });
  const [report, form] = [entry('C', 'report'), entry('D', 'EXTFORM')];
  const [common, own] = [entry('A', 'report', 'N'), entry('B', 'extform')];

  const modules = parseModules({
    '0': [common, own],
    Leave: [report, form],
    Help: [entry('H', 'search', 'N')],
    Empty: [],
  });

  const rows = modules.map((module) => [
    module.moduleName,
    module.menus.map(({ id }) => id).join(),
    module.isCommonModule,
    module.isZeroLvl,
    module.moduleClass,
  ]);
  expect(rows).toEqual([
    ['Leave', 'D,C', false, false, 'Leave'],
    ['Help', 'H', true, false, 'Help'],
    ['Empty', '', false, false, 'Empty'],
    ['Text A', 'A', true, true, 'A'],
    ['Text B', 'B', false, true, 'Text B'],
  ]);
});
