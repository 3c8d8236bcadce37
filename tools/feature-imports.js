import { dirname, relative, resolve } from 'node:path';

const pages = resolve('src/app/pages');
const featureOf = path => {
  const [feature] = relative(pages, path).split(/[\\/]/);
  return feature === '..' ? undefined : feature;
};

/**
 * A feature that imports another one brings all of it along to whoever opens either. What two features need lives in
 * `domains/` or `components/`; a screen of another feature comes with `import()`.
 */
export const featureImports = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const own = featureOf(context.filename);
    const check = ({ source }) => {
      if (!own || !source) return;
      const path = source.value;
      const target = path.startsWith('@pages/')
        ? resolve(pages, path.slice(7))
        : resolve(dirname(context.filename), path);
      const other = /^(@pages\/|\.)/.test(path) && featureOf(target);
      if (other && other !== own)
        context.report({
          node: source,
          message: `"${own}" reaches "${other}" by import() only; what both need lives in domains/ or components/.`,
        });
    };
    return { ImportDeclaration: check, ExportNamedDeclaration: check, ExportAllDeclaration: check };
  },
};
