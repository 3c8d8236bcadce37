import { readFileSync } from 'node:fs';

const root = '@ionic/angular';
const paths = Object.keys(JSON.parse(readFileSync(`node_modules/${root}/package.json`, 'utf8')).exports);
const toName = path => path.replace(/(?:^\.\/|-)(\w)/g, (_, letter) => letter.toUpperCase());
const controls = paths.filter(path => path.startsWith('./ion-')).map(path => [toName(path), root + path.slice(1)]);
const shared = ['Config', 'DomController', 'IonicRouteStrategy', 'NavController', 'NavParams', 'Platform'];
const places = new Map([...controls, ...shared.map(name => [name, `${root}/common`])]);

/**
 * One name taken from the root of the control kit brings every control that any page uses into the first download.
 * `eslint --fix src` gives each its own path.
 */
export const kitImports = {
  meta: {
    type: 'problem',
    fixable: 'code',
    schema: [],
    messages: { root: `Import from the control's own path, not from the kit's root: "eslint --fix src" does it.` },
  },
  create: context => ({
    ImportDeclaration(node) {
      const names = node.specifiers.filter(({ importKind }) => importKind !== 'type');
      if (node.source.value !== root || node.importKind === 'type' || !names.length) return;
      const fix = fixer => {
        const lines = new Map();
        for (const specifier of node.specifiers) {
          const isType = specifier.importKind === 'type';
          const place = isType ? root : places.get(specifier.imported.name);
          if (!place) return null;
          const text = context.sourceCode.getText(specifier).replace(/^type /, '');
          lines.set(place, [...(lines.get(place) ?? []), text]);
        }
        const write = ([place, texts]) =>
          `import ${place === root ? 'type ' : ''}{ ${texts.join(', ')} } from '${place}';`;
        return fixer.replaceText(node, [...lines].map(write).join('\n'));
      };
      context.report({ node, messageId: 'root', fix });
    },
  }),
};
