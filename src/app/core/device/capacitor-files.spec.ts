import { expect, it, vi } from 'vitest';
import { forgetFiles, handOutFile } from './capacitor-files';

const { writeFile, rmdir, share } = vi.hoisted(() => ({ writeFile: vi.fn(), rmdir: vi.fn(), share: vi.fn() }));
vi.mock('@capacitor/core', () => ({ registerPlugin: () => ({ writeFile, rmdir, share }) }));

it('hands a file out under a name that a phone can keep, and takes a closed sheet for an answer', async () => {
  writeFile.mockResolvedValue({ uri: 'file:///cache/history.csv' });
  share.mockRejectedValueOnce(new Error('Share canceled'));
  await handOutFile('tax-2/1/2027', 'Date,Paid out', 'text/csv');
  expect(writeFile).toHaveBeenCalledWith(
    expect.objectContaining({ path: 'handed-out/tax-2-1-2027.csv', data: 'Date,Paid out' }),
  );
  expect(share).toHaveBeenCalledWith({ files: ['file:///cache/history.csv'] });
  share.mockRejectedValueOnce(new Error('Error sharing item'));
  await expect(handOutFile('tax', '', 'text/csv')).rejects.toThrow('Error sharing item');
});

it('removes at the sign-out what was handed out, also when that was nothing', async () => {
  const cache = new Set<string>();
  writeFile.mockImplementation(async ({ path }: { path: string }) => cache.add(path));
  rmdir.mockImplementation(async ({ path }: { path: string }) => {
    const inside = [...cache].filter(file => file.startsWith(`${path}/`));
    if (!inside.length) throw new Error('There is no such folder');
    inside.forEach(file => cache.delete(file));
  });
  await forgetFiles();
  share.mockResolvedValue({});
  await handOutFile('tax', 'Date,Paid out', 'text/csv');
  expect(cache.size).toBe(1);
  await forgetFiles();
  expect(cache.size).toBe(0);
});
