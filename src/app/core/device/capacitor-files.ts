import { registerPlugin } from '@capacitor/core';

interface Place {
  path: string;
  directory: 'CACHE';
  recursive: true;
}
interface FilesystemPlugin {
  writeFile(file: Place & { data: string; encoding: 'utf8' }): Promise<{ uri: string }>;
  rmdir(folder: Place): Promise<void>;
}
interface SharePlugin {
  share(options: { files: string[] }): Promise<unknown>;
}

// Only the native halves: the packages would bring along what a browser does, which nobody asks of them here.
const Filesystem = registerPlugin<FilesystemPlugin>('Filesystem');
const Share = registerPlugin<SharePlugin>('Share');

const folder: Place = { path: 'handed-out', directory: 'CACHE', recursive: true };

/** A phone's web view saves no files and says nothing. The system asks where this one goes: to the files, a mail, an app. */
export async function handOutFile(name: string, text: string, type: string): Promise<void> {
  const ending = type.split('/')[1]; // by which phones know what is in a file
  const path = `${folder.path}/${name.replaceAll('/', '-')}.${ending}`;
  const { uri } = await Filesystem.writeFile({ ...folder, path, data: text, encoding: 'utf8' });
  try {
    await Share.share({ files: [uri] });
  } catch (failure) {
    if ((failure as Error).message !== 'Share canceled') throw failure;
  }
}

/** For the sign-out, and not sooner: the app that got a file may read it long after the sheet has closed. */
export async function forgetFiles(): Promise<void> {
  // Removing fails where nothing has been handed out, on each phone in another way.
  await Filesystem.writeFile({ ...folder, path: `${folder.path}/none`, data: '', encoding: 'utf8' });
  await Filesystem.rmdir(folder);
}
