import { existsSync, globSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { rolldown } from 'rolldown';

/** What everybody loads who signs in: the tabs with Home, and what starts once they stand. */
const home = [
  'src/app/pages/tabs/tabs.module.ts',
  'src/app/core/start/beside.ts',
  'src/app/core/overlays/overlay-controllers.ts',
  'src/app/shared/icons/register-icons.ts',
];

interface BuildRecord {
  outputs: Record<string, { entryPoint?: string }>;
}

/**
 * The builder makes a file of its own for whatever the same screens share, so that Home came in some seventy files, many of
 * them of a few lines. It comes in one now: on an old phone that is a sixth of the way from a start to Home.
 */
export async function joinChunks(folder: string, record: BuildRecord): Promise<void> {
  const starts = Object.keys(record.outputs).filter(name => home.includes(record.outputs[name]!.entryPoint ?? ''));
  if (starts.length !== home.length) throw new Error(`Home begins with ${home.join(', ')}, and not all were built`);
  const [main] = globSync('main-*.js', { cwd: folder });
  if (!main) throw new Error(`${folder} holds no app`);

  const bundle = await rolldown({ input: join(folder, main), preserveEntrySignatures: 'allow-extension' });
  const { output } = await bundle.generate({
    entryFileNames: 'main-[hash].js',
    chunkFileNames: 'chunk-[hash].js',
    minify: { compress: false, mangle: false },
    codeSplitting: {
      groups: [
        { name: 'main', tags: ['$initial'], priority: 2 },
        { name: 'home', test: id => starts.includes(basename(id)), priority: 1 }, // with all that these need
      ],
    },
  });
  await bundle.close();

  const chunks = output.filter(file => file.type === 'chunk');
  for (const file of chunks.flatMap(chunk => chunk.moduleIds)) if (existsSync(file)) rmSync(file);
  for (const { fileName, code } of chunks) writeFileSync(join(folder, fileName), code);
  const page = join(folder, 'index.html');
  const start = chunks.find(chunk => chunk.isEntry)!.fileName;
  writeFileSync(page, readFileSync(page, 'utf8').replaceAll(main, start));
}
