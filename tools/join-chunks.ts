import { existsSync, globSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { rolldown } from 'rolldown';

/** What belongs together, by where it begins. The first one that needs a thing brings it, and the next ones find it there. */
const parts = {
  /** Everybody needs it once the first screen stands, also who hasn't signed in. */
  beside: ['src/app/core/start/beside.ts', 'src/app/core/overlays/overlay-controllers.ts'],
  home: ['src/app/pages/tabs/tabs.module.ts'],
};

interface BuildRecord {
  outputs: Record<string, { entryPoint?: string }>;
}

/**
 * The builder makes a file of its own for whatever the same screens share: Home alone came in some seventy, many of a few
 * lines. In two pieces it costs the processor a fifth less.
 */
export async function joinChunks(folder: string, record: BuildRecord): Promise<void> {
  const fileOf = (start: string) => {
    const file = Object.keys(record.outputs).find(name => record.outputs[name]!.entryPoint === start);
    if (!file) throw new Error(`${start} is not loaded on its own any more`);
    return file;
  };
  const groups = Object.entries(parts).map(([name, starts]) => {
    const files = starts.map(fileOf);
    return { name, test: (id: string) => files.includes(basename(id)) };
  });
  const [main] = globSync('main-*.js', { cwd: folder });
  if (!main) throw new Error(`${folder} holds no app`);

  const bundle = await rolldown({ input: join(folder, main), preserveEntrySignatures: 'allow-extension' });
  const { output } = await bundle.generate({
    entryFileNames: 'main-[hash].js',
    chunkFileNames: 'chunk-[hash].js',
    minify: { compress: false, mangle: false },
    codeSplitting: { groups: [{ name: 'main', tags: ['$initial'] }, ...groups] },
  });
  await bundle.close();

  const chunks = output.filter(file => file.type === 'chunk');
  for (const file of chunks.flatMap(chunk => chunk.moduleIds)) if (existsSync(file)) rmSync(file);
  for (const { fileName, code } of chunks) writeFileSync(join(folder, fileName), code);
  const page = join(folder, 'index.html');
  const start = chunks.find(chunk => chunk.isEntry)!.fileName;
  writeFileSync(page, readFileSync(page, 'utf8').replaceAll(main, start));
}
