import { createReadStream, existsSync, globSync, readFileSync } from 'node:fs';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { basename, dirname, extname, join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { createSchema, createYoga } from 'graphql-yoga';
import { Answer, type Caller, type Domain, type Resolver, type RestRequest } from './domain.ts';
import { openCable } from './live/cable.ts';
import { Sessions } from './session/sessions.ts';
import { World } from './world.ts';

const root = join(import.meta.dirname, '..');
const fileTypes: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.woff2': 'font/woff2',
  '.json': 'application/json',
};

/** As the build names what a browser may keep. */
const isNamedByContent = /-[\w-]{8}\.(js|css)$/;

/** A folder is a domain when it holds a file of its own name. */
const domains: Domain[] = await Promise.all(
  globSync(join(root, 'sandbox/*/*.ts'))
    .filter(file => basename(file, '.ts') === basename(dirname(file)))
    .sort()
    .map(async file => ((await import(file)) as { domain: Domain }).domain),
);
const schema = createSchema<Caller>({
  typeDefs: globSync(join(root, 'sandbox/*/*.graphql')).map(file => readFileSync(file, 'utf8')),
  resolvers: domains.map(({ resolvers = {} }) => prepare(resolvers)),
});

export type Sandbox = Awaited<ReturnType<typeof startSandbox>>;

/** Starts a back end with a world of its own. Port 0 takes any free one. It also serves the built app, on the same origin. */
export async function startSandbox(port = 0) {
  const sandbox = { world: new World() };
  const reset = () => {
    sandbox.world = new World();
    hangUp();
  };
  const yoga = createYoga<Caller>({
    schema,
    graphqlEndpoint: '/app/graphql',
    maskedErrors: false,
    logging: false,
  });

  const server = createServer(async (request, response) => {
    const { world } = sandbox;
    const url = new URL(request.url!, 'http://localhost');
    const isBackEnd = /^\/(app|service|analytics|_sandbox)(\/|$)/.test(url.pathname);
    if (!isBackEnd) return sendFile(url.pathname, response);
    if (world.isDown && !url.pathname.startsWith('/_sandbox')) return send(response, new Answer(503, {}));
    const user = world.get(Sessions).userOf(request.headers.authorization);
    const caller = { world, user, headers: request.headers as Record<string, string | undefined> };
    if (url.pathname === '/app/graphql') return void yoga(request, response, caller);
    send(response, await answerRest(request, url, { ...caller, reset }).catch(toAnswer));
  });
  const hangUp = openCable(server, sandbox, Object.assign({}, ...domains.map(({ channels }) => channels)));
  await new Promise<void>(listening => server.listen(port, listening));

  return {
    get world() {
      return sandbox.world;
    },
    reset,
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    stop: () => {
      hangUp();
      server.closeAllConnections();
      server.close();
    },
  };
}

/** Lets a test fail or delay the next call of any root field, and keeps what came in. */
function prepare(resolvers: Record<string, Record<string, Resolver>>) {
  const wrap = (fields: Record<string, Resolver> = {}) =>
    Object.fromEntries(
      Object.entries(fields).map(([name, resolve]): [string, Resolver] => [
        name,
        async (parent, input, caller) => {
          note(caller, name, input);
          const fault = await meetFaults(caller.world, name);
          if (fault?.error) throw fault.error;
          return resolve(parent, input, caller);
        },
      ]),
    );
  return { ...resolvers, Query: wrap(resolvers['Query']), Mutation: wrap(resolvers['Mutation']) };
}

function note(caller: Caller, name: string, input: unknown): void {
  const { headers = {} } = caller as Caller & { headers?: Record<string, string | undefined> };
  caller.world.calls.push({ name, input, user: caller.user, headers });
}

async function meetFaults(world: World, name: string) {
  const [first, second] = world.takeFaults(name);
  if (first?.delayMs) await pause(first.delayMs);
  return first?.delayMs ? second : first;
}

async function answerRest(
  request: IncomingMessage,
  url: URL,
  caller: Pick<RestRequest, 'world' | 'user' | 'headers' | 'reset'>,
): Promise<Answer> {
  const path = url.pathname.replace(/^\/app(?=\/)/, '').replace(/\.json$/, '');
  for (const { routes = {} } of domains) {
    for (const [route, handle] of Object.entries(routes)) {
      const [method, pattern] = route.split(' ');
      const params = method === request.method ? match(pattern!, path) : undefined;
      if (!params) continue;
      const content = await readBody(request);
      if (!path.startsWith('/_sandbox')) note(caller, path, content.body ?? content.form);
      const fault = await meetFaults(caller.world, path);
      if (fault?.error) throw fault.error;
      if (fault?.status) return new Answer(fault.status, fault.body ?? {});
      const answer = await handle({ ...caller, params, query: url.searchParams, ...content });
      return answer instanceof Answer ? answer : new Answer(200, answer);
    }
  }
  return new Answer(404, { errors: [{ title: 'not found', detail: [`Nothing answers ${request.method} ${path}`] }] });
}

function match(pattern: string, path: string): Record<string, string> | undefined {
  const pieces = path.split('/');
  const wanted = pattern.split('/');
  if (pieces.length !== wanted.length) return undefined;
  const params: Record<string, string> = {};
  for (const [index, piece] of wanted.entries()) {
    if (piece.startsWith(':')) params[piece.slice(1)] = decodeURIComponent(pieces[index]!);
    else if (piece !== pieces[index]) return undefined;
  }
  return params;
}

async function readBody(request: IncomingMessage): Promise<Pick<RestRequest, 'body' | 'form'>> {
  const parts: Buffer[] = [];
  for await (const part of request) parts.push(part as Buffer);
  const content = Buffer.concat(parts);
  const type = request.headers['content-type'] ?? '';
  if (type.startsWith('multipart/form-data')) {
    return { body: undefined, form: await new Response(content, { headers: { 'content-type': type } }).formData() };
  }
  const text = content.toString();
  try {
    return { body: text ? JSON.parse(text) : undefined };
  } catch {
    return { body: Object.fromEntries(new URLSearchParams(text)) };
  }
}

function toAnswer(error: unknown): Answer {
  const { message, extensions } = error as { message: string; extensions?: { code?: string } };
  const status = extensions?.code === 'AUTHENTICATION_ERROR' ? 401 : extensions ? 422 : 500;
  if (!extensions) console.error(error);
  return new Answer(status, { error_code: extensions?.code, errors: [{ title: 'base', detail: [message] }] });
}

async function send(response: ServerResponse, { status, body }: Answer): Promise<void> {
  if (body instanceof Blob) {
    response.writeHead(status, { 'content-type': body.type });
    return void response.end(await body.bytes());
  }
  const isText = typeof body === 'string';
  response.writeHead(status, { 'content-type': isText ? 'text/html; charset=utf-8' : 'application/json' });
  response.end(isText ? body : JSON.stringify(body ?? null));
}

function sendFile(path: string, response: ServerResponse): void {
  const file = join(root, 'www', path);
  const found = extname(file) && existsSync(file) ? file : join(root, 'www/index.html');
  response.setHeader('content-type', fileTypes[extname(found)] ?? 'application/octet-stream');
  if (isNamedByContent.test(found)) response.setHeader('cache-control', 'public, max-age=31536000, immutable');
  createReadStream(found).pipe(response);
}

if (import.meta.main) await startSandbox(Number(process.env['SANDBOX_PORT']));
