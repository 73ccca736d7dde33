/*
 * Sets up linting for the TypeScript files and templates, and adds a rule of its own that keeps
 * imports between folders one way. The rule finds the floors of the importing and the imported
 * file in FLOORS and reports an import that reaches upwards, so moving a line in that list changes
 * which imports are allowed. The blocks at the end apply by file pattern and add up: a component
 * under src/app gets the general, the Angular and the floor rules, while specs and testing folders
 * are spared the last.
 */
import { dirname, join, relative } from 'node:path';
import eslint from '@eslint/js';
import angular from 'angular-eslint';
import { defineConfig, globalIgnores } from 'eslint/config';
import tseslint from 'typescript-eslint';

/** The floors of the app, lowest first. A folder imports from itself and from those above it in this list. */
const FLOORS = [
  'native',
  'core',
  'form-engine/form',
  'form-engine/rules',
  'form-engine/fields',
  'form-engine/results',
  'form-engine/data-table',
  'employee',
  'receipt/core/state',
  'receipt/core/pipes',
  'receipt/core/cryptography',
  'receipt/core/dialogs',
  'receipt/core/request',
  // Its text lies on the receipt portal's servers.
  'employee/information/policy',
  'receipt/core/vendor-servers',
  'receipt/core/portal-services.ts',
  'receipt/core/session',
  'receipt/core/navigation',
  'receipt/core/widgets',
  'receipt/shell',
  'receipt/forms',
  'receipt',
  'stamp-vendor',
];

const APP = join(import.meta.dirname, 'src/app');

/** A file's place in FLOORS, by the longest name that fits. What isn't listed stands on top and may import all. */
function floorOf(file) {
  // On Windows relative returns backslashes, but FLOORS is written with slashes.
  const path = relative(APP, file).replaceAll('\\', '/');
  // The added slash keeps a floor from claiming a neighbour that merely begins alike: core takes
  // core/a.ts but not core-x/a.ts. The exact match is for an entry that is itself a file.
  const names = FLOORS.filter((floor) => path === floor || path.startsWith(`${floor}/`));
  // receipt/core/state/a.ts fits both receipt and receipt/core/state. Without the sort by length
  // it could count as the higher floor and import too much.
  const name = names.sort((one, other) => other.length - one.length)[0];
  return { name: name ?? 'the root', at: name ? FLOORS.indexOf(name) : FLOORS.length };
}

/** Keeps the imports between folders running one way. */
const oneWay = {
  meta: { schema: false },
  create(context) {
    const own = floorOf(context.filename);
    const check = ({ source }) => {
      // An export without from has no source, and import() may hold an expression. Both are passed
      // over, as are packages, whose names don't begin with a dot.
      if (typeof source?.value !== 'string' || !source.value.startsWith('.')) return;
      const path = join(dirname(context.filename), source.value);
      if (relative(APP, path).startsWith('..')) return;
      // Imports leave out the extension; with it, ../core/portal-services can match the entry that
      // ends in .ts.
      const other = floorOf(`${path}.ts`);
      // By order alone the receipt and vendor portals could import from employee, which lies
      // lower. This bars it, employee/information/policy included.
      const isAside = /^(receipt|stamp-vendor)/.test(own.name) && other.name.startsWith('employee');
      if (other.at <= own.at && !isAside) return;
      context.report({ node: source, message: `${own.name} may not import from ${other.name}: see FLOORS.` });
    };
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
    };
  },
};

export default defineConfig(
  globalIgnores(['dist/', 'reports/', 'test-results/', '.angular/']),
  {
    files: ['**/*.ts'],
    extends: [eslint.configs.recommended, tseslint.configs.recommended, tseslint.configs.stylistic],
    rules: { '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }] },
  },
  {
    files: ['src/**/*.ts'],
    extends: [angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector: 'ImportSpecifier[imported.name=/^Mat(Input|FormField|Select)Module$/]',
          message: 'Fields get their look from FieldModule; a select adds MatSelect and MatOption.',
        },
        {
          selector: 'ImportDeclaration[source.value=/^@ngx-formly/]',
          message: 'It is here only to be measured beside the form engine.',
        },
      ],
      '@angular-eslint/prefer-on-push-component-change-detection': 'error',
      '@angular-eslint/component-selector': ['error', { type: 'element', prefix: [], style: 'kebab-case' }],
      '@angular-eslint/directive-selector': ['error', { type: 'attribute', prefix: [], style: 'camelCase' }],
    },
  },
  {
    files: ['src/app/**/*.ts'],
    ignores: ['**/*.spec.ts', '**/testing/**'],
    plugins: { floors: { rules: { 'one-way': oneWay } } },
    // Given the list, it looks at unchanged files again when that changes.
    rules: { 'floors/one-way': ['error', FLOORS] },
  },
  {
    files: ['src/**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
  },
);
