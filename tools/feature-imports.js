import { dirname, relative, resolve } from 'node:path';

const app = resolve('src/app');
const pages = resolve(app, 'pages');
const featureOf = path => {
  const [feature] = relative(pages, path).split(/[\\/]/);
  return feature === '..' ? undefined : feature;
};
const isShownByMany = path => relative(app, path).startsWith('components');

/**
 * A feature that imports another one brings all of it along to whoever opens either. What two features need lives in
 * `domains/` or `components/`; a dialog of another feature opens through its subject's door in `domains/`, which loads it.
 */
export const featureImports = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const own = featureOf(context.filename) ?? (isShownByMany(context.filename) ? 'components' : undefined);
    const otherIn = path => {
      const target = path.startsWith('@pages/')
        ? resolve(pages, path.slice(7))
        : resolve(dirname(context.filename), path);
      const feature = /^(@pages\/|\.)/.test(path) && featureOf(target);
      return own && feature && feature !== own ? feature : undefined;
    };
    const check = ({ source }) => {
      const other = source && otherIn(source.value);
      // The arrows between the rooms hold for `components/`, except in tests.
      if (other && own !== 'components')
        context.report({
          node: source,
          message: `"${own}" doesn't import "${other}"; what both need lives in domains/ or components/.`,
        });
    };
    const checkLoaded = ({ source }) => {
      const path = source.value;
      // Modules are screens, which routes load.
      const other = typeof path === 'string' && !path.endsWith('.module') && otherIn(path);
      if (other)
        context.report({
          node: source,
          message: `What "${other}" shows opens through its subject's door, domains/<subject>/<subject>-dialogs.service.ts.`,
        });
    };
    return {
      ImportDeclaration: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
      ImportExpression: checkLoaded,
    };
  },
};
