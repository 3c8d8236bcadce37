import type { Area } from './crop-area';

export interface PhotoCrop {
  photo: Blob;
  /** The square to cut out, by its corner and its width; without one the whole picture stays. */
  area?: Area;
  /** The picture as a whole is scaled down to this size first, never up; 0 is no limit. */
  maxWidth: number;
  maxHeight: number;
}

/** Makes a JPEG picture of the crop. A phone's photo takes a while, so a thread of its own does it. */
export function cropPhoto(crop: PhotoCrop, quality = 1): Promise<Blob> {
  const worker = new Worker(new URL('./crop-photo.worker', import.meta.url), { type: 'module' });
  return new Promise<Blob>((done, fail) => {
    worker.onmessage = ({ data }: MessageEvent<Blob | null>) =>
      data ? done(data) : fail(new Error('The picture can’t be read'));
    worker.onerror = ({ message }) => fail(new Error(message));
    worker.postMessage({ ...crop, quality });
  }).finally(() => worker.terminate());
}
