import { registerPlugin } from '@capacitor/core';

interface FilesystemPlugin {
  writeFile(file: { path: string; data: string; directory: 'CACHE'; encoding: 'utf8' }): Promise<{ uri: string }>;
}
interface SharePlugin {
  share(options: { files: string[] }): Promise<unknown>;
}

// Only the native halves: the packages would bring along what a browser does, which nobody asks of them here.
const Filesystem = registerPlugin<FilesystemPlugin>('Filesystem');
const Share = registerPlugin<SharePlugin>('Share');

/** A phone's web view saves no files and says nothing. The system asks where this one goes: to the files, a mail, an app. */
export async function handOutFile(name: string, text: string, type: string): Promise<void> {
  const ending = type.split('/')[1]; // by which phones know what is in a file
  const path = `${name.replaceAll('/', '-')}.${ending}`;
  const { uri } = await Filesystem.writeFile({ path, data: text, directory: 'CACHE', encoding: 'utf8' });
  try {
    await Share.share({ files: [uri] });
  } catch (failure) {
    if ((failure as Error).message !== 'Share canceled') throw failure;
  }
}
