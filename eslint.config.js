import js from '@eslint/js';
import angular from 'angular-eslint';
import ts from 'typescript-eslint';
import { featureImports } from './tools/feature-imports.js';

/** Arrows point one way: pages to components to domains to shared to core, and the last two know no subject. */
const layers = (files, forbidden) => ({
  files: [`src/app/${files}/**/*.ts`],
  // A test may play the whole way, from the platform to a subject.
  ignores: ['**/*.spec.ts'],
  rules: {
    '@typescript-eslint/no-restricted-imports': [
      'error',
      {
        patterns: [
          {
            regex: `^(@(${forbidden.join('|')})/|(\\.\\./)+(${forbidden.join('|')})/)`,
            allowTypeImports: false,
            message:
              'Pages know components, then come domains, shared and core; what lies further out comes with import().',
          },
        ],
      },
    ],
  },
});

/** What may be imported in one place only. */
const reserved = {
  'src/app/core/dates/*.ts': { regex: '^luxon$', message: 'Take it from @core/dates, which fixes the locale.' },
  'src/app/core/live/*.ts': {
    regex: '/action-cable\\.service$',
    message: 'inject(LiveChannels).messages(...) gives a channel as a stream.',
  },
  'src/app/core/overlays/*.ts': {
    regex: '^@ionic/angular(/|$)',
    importNamePattern: '^(ActionSheet|Alert|Loading|Modal|Popover|Toast)Controller$',
    message: 'OverlaysService opens them, one after the other.',
  },
  'src/app/pages/developer-handbook/**/*.ts': {
    regex: 'shared\\.module$',
    message: 'Import what the screen shows, each from its own path: the module brings the whole kit along.',
  },
};

/** A notification's own `showAlert` takes nothing. */
const oneDoorForAlerts = {
  selector:
    'CallExpression[callee.property.name=/^(show(Error|Ok|Confirm|BasicConfirm)?Alert|confirmAlert)$/][arguments.length>0]',
  message:
    'overlays.alert shows them all: notice() and question() from core/overlays/plain-alerts hold the usual words.',
};

const secondIcon = {
  regex: '^@ionic/angular(/|$)',
  importNamePattern: '^IonIcon$',
  message: 'Take it from @shared/icons/icon.component: the kit has two kinds, and its fields bring that one.',
};

/** All in one rule: where two blocks set the same rule for a file, only the later one holds. */
const restrictedImports = (files, patterns) => ({
  files: [files],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        paths: [
          {
            name: '@angular/common',
            importNames: ['CommonModule', 'CurrencyPipe', 'DatePipe', 'DecimalPipe', 'PercentPipe', 'TitleCasePipe'],
            message: 'See @core/dates, shared/money and shared/words.',
          },
        ],
        patterns: [...patterns, secondIcon],
      },
    ],
  },
});

export default ts.config(
  {
    ignores: [
      'android',
      'ios',
      'www',
      '.angular',
      'node_modules',
      'test-results',
      'playwright-report',
      '**/*.generated.ts',
    ],
  },
  js.configs.recommended,
  ...ts.configs.recommended,
  {
    rules: {
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', ignoreRestSiblings: true }],
      '@typescript-eslint/no-empty-function': 'off',
      'no-undef': 'off',
      'no-restricted-properties': [
        'error',
        { object: 'URL', property: 'parse', message: 'Many phones in use lack it: take parseUrl from core/util.' },
      ],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [...angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    plugins: { app: { rules: { 'feature-imports': featureImports } } },
    rules: {
      'app/feature-imports': 'error',
      '@angular-eslint/component-class-suffix': 'off',
      '@angular-eslint/component-selector': 'off',
      '@angular-eslint/directive-selector': 'off',
      '@angular-eslint/no-output-native': 'off',
      '@angular-eslint/no-output-on-prefix': 'off',
      '@angular-eslint/no-input-rename': 'off',
      '@angular-eslint/no-output-rename': 'off',
    },
  },
  {
    files: ['src/**/*.html'],
    extends: [...angular.configs.templateRecommended, ...angular.configs.templateAccessibility],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector: 'Element[name=/^ion-(checkbox|radio)$/]:not(:has(> TextAttribute[name=/^(alignment|mode)$/]))',
          message: 'A mark stands on the first line of its label: alignment="start".',
        },
      ],
    },
  },
  restrictedImports('src/**/*.ts', Object.values(reserved)),
  ...Object.entries(reserved).map(([home, own]) =>
    restrictedImports(
      home,
      Object.values(reserved).filter(other => other !== own),
    ),
  ),
  // Their constructors take a screen's name, nothing to inject.
  {
    files: ['src/app/core/overlays/base-page.ts', 'src/app/pages/register/**/*.page.ts'],
    rules: { '@angular-eslint/prefer-inject': 'off' },
  },
  {
    files: ['src/app/{core,shared}/**/*.ts'],
    ignores: ['src/app/core/overlays/**'],
    rules: { 'no-restricted-syntax': ['error', oneDoorForAlerts] },
  },
  {
    files: ['src/app/{components,domains,flex,pages}/**/*.ts'],
    rules: {
      'no-restricted-syntax': [
        'error',
        oneDoorForAlerts,
        {
          selector:
            'CallExpression[callee.object.name=console] > Identifier.arguments[name=/^(error|failure|reason)$/]',
          message: 'The log leaves the phone: describeFailure(failure) keeps tokens and personal answers out of it.',
        },
        {
          selector:
            'CallExpression[callee.object.property.name=overlays][callee.property.name=closeModal][arguments.length<2]',
          message: 'It closes whatever lies on top: a modal closes itself with injectCloseOwnModal().',
        },
      ],
    },
  },
  // The catalogue shows the other doors, too.
  { files: ['src/app/pages/developer-handbook/*.ts'], rules: { 'no-restricted-syntax': 'off' } },
  layers('core', ['shared', 'domains', 'components', 'pages', 'flex']),
  layers('shared', ['domains', 'components', 'pages', 'flex']),
  layers('domains', ['components', 'pages', 'flex']),
  layers('components', ['pages', 'flex']),
);
