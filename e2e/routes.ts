import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import ts from 'typescript';

interface Route {
  path: string;
  redirectTo?: unknown;
  children?: Route[];
  loadChildren?: () => Promise<{ routes: Route[] }>;
}

/** Stands for all that a list of routes mentions beside its addresses. */
const anything: unknown = new Proxy(() => anything, {
  get: (_, name) => (name === 'then' || typeof name === 'symbol' ? undefined : anything),
});

const frameworks: Record<string, object> = {
  '@angular/core': {
    NgModule:
      ({ imports }: { imports: Route[][] }) =>
      (module: object) =>
        Object.assign(module, { routes: imports.flat() }),
  },
  '@angular/router': { RouterModule: { forChild: (routes: Route[]) => routes } },
};

const files = new Map<string, Record<string, unknown>>();

/** Runs a file that lists routes, without the app around it. */
function run(file: string): Record<string, unknown> {
  const known = files.get(file);
  if (known) return known;
  const { outputText } = ts.transpileModule(readFileSync(`${file}.ts`, 'utf8'), {
    compilerOptions: { module: ts.ModuleKind.CommonJS, target: ts.ScriptTarget.ES2022, experimentalDecorators: true },
  });
  const exports = {};
  files.set(file, exports);
  const load = (name: string) => {
    if (!name.endsWith('.module')) return frameworks[name] ?? anything;
    return run(name.startsWith('.') ? join(file, '..', name) : name.replace('@', 'src/app/'));
  };
  new Function('require', 'exports', outputText)(load, exports);
  return exports;
}

/** Where two folders hold the same pages, their screens have two addresses each. */
async function addressesIn(routes: Route[], folder = '', found = new Map<Route, string[]>()) {
  for (const route of routes) {
    const address = route.path ? `${folder}/${route.path}` : folder;
    const inner = route.children ?? (await route.loadChildren?.())?.routes;
    if (inner) await addressesIn(inner, address, found);
    else if (!route.redirectTo && route.path !== '**') found.set(route, [...(found.get(route) ?? []), address]);
  }
  return found;
}

/** The addresses of every screen that the app knows, such as "/agreement/view/:id". */
export async function knownAddresses(): Promise<string[][]> {
  const { createRoutes } = run('src/app/core/routes/app.routes') as {
    createRoutes: (...parts: (() => Promise<unknown>)[]) => Route[];
  };
  const first = ['pages/login/login', 'flex/flex'].map(
    file => async () => Object.values(run(`src/app/${file}.module`))[0] as { routes: Route[] },
  );
  return [...(await addressesIn(createRoutes(...first))).values()];
}
