import eslint from '@eslint/js';
import angular from 'angular-eslint';
import { defineConfig, globalIgnores } from 'eslint/config';
import tseslint from 'typescript-eslint';

/** The floors of the app, lowest first. A folder imports from its own floor and from those below. */
const FLOORS = [
  ['native'],
  ['core'],
  ['form-engine/form', 'form-engine/rules', 'form-engine/fields'],
  ['employee', 'receipt', 'vendor', 'form-engine'],
];

const floorRules = FLOORS.slice(0, -1).map((folders, at) => {
  const above = FLOORS.slice(at + 1)
    .flat()
    .filter((folder) => !folders.some((own) => own.startsWith(`${folder}/`)));
  return {
    files: folders.map((folder) => `src/app/${folder}/**/*.ts`),
    rules: {
      'no-restricted-imports': [
        'error',
        { patterns: [{ regex: `^(\\.\\./)+(${above.join('|')})/`, message: 'That folder stands above this one.' }] },
      ],
    },
  };
});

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
  ...floorRules,
  {
    files: ['src/**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
  },
);
