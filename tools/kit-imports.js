import { readFileSync } from 'node:fs';

const kit = '@ionic/angular';
const paths = new Set(
  Object.keys(JSON.parse(readFileSync(`node_modules/${kit}/package.json`, 'utf8')).exports).map(path => path.slice(2)),
);
const exceptions = { provideIonicAngular: 'provide', IonRouterLinkWithHref: 'ion-router-link' };

function pathOf(name) {
  if (name === 'IonIcon') return '@shared/icons/icon.component';
  const path = exceptions[name] ?? name.replace(/(?<=.)[A-Z]/g, '-$&').toLowerCase();
  return paths.has(path) ? `${kit}/${path}` : '@ionic/core/components';
}

/**
 * The bundler puts everything that is imported from the kit's root, anywhere in the app, on the first screen. So each
 * control is imported from its own path; `eslint --fix .` rewrites the imports.
 */
export const kitImports = {
  meta: { type: 'problem', fixable: 'code', schema: [] },
  create: context => ({
    ImportDeclaration(node) {
      if (node.source.value !== kit || node.importKind === 'type') return;
      const types = node.specifiers.filter(({ importKind }) => importKind === 'type');
      const values = node.specifiers.filter(specifier => !types.includes(specifier));
      if (!values.length) return;
      context.report({
        node,
        message: "Import each control from its own path, or it lands on the first screen: 'eslint --fix .' does it.",
        fix: fixer => {
          const text = specifier => context.sourceCode.getText(specifier).replace(/^type /, '');
          const imports = values.map(value => `import { ${text(value)} } from '${pathOf(value.imported.name)}';`);
          if (types.length) imports.push(`import type { ${types.map(text).join(', ')} } from '${kit}';`);
          return fixer.replaceText(node, imports.sort().join('\n'));
        },
      });
    },
  }),
};
