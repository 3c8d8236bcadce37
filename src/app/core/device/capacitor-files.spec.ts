import { expect, it, vi } from 'vitest';
import { handOutFile } from './capacitor-files';

const { writeFile, share } = vi.hoisted(() => ({ writeFile: vi.fn(), share: vi.fn() }));
vi.mock('@capacitor/core', () => ({ registerPlugin: () => ({ writeFile, share }) }));

it('hands a file out under a name that a phone can keep, and takes a closed sheet for an answer', async () => {
  writeFile.mockResolvedValue({ uri: 'file:///cache/history.csv' });
  share.mockRejectedValueOnce(new Error('Share canceled'));
  await handOutFile('tax-2/1/2027', 'Date,Paid out', 'text/csv');
  expect(writeFile).toHaveBeenCalledWith(expect.objectContaining({ path: 'tax-2-1-2027.csv', data: 'Date,Paid out' }));
  expect(share).toHaveBeenCalledWith({ files: ['file:///cache/history.csv'] });
  share.mockRejectedValueOnce(new Error('Error sharing item'));
  await expect(handOutFile('tax', '', 'text/csv')).rejects.toThrow('Error sharing item');
});
