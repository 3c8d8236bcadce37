import type { PhotoCrop } from './crop-photo';

type Order = PhotoCrop & { quality: number };

addEventListener('message', async ({ data }: MessageEvent<Order>) => {
  postMessage(await draw(data).catch(() => null));
});

async function draw({ photo, area, maxWidth, maxHeight, quality }: Order): Promise<Blob> {
  const picture = await createImageBitmap(photo);
  const scale = Math.min(1, (maxWidth || Infinity) / picture.width, (maxHeight || Infinity) / picture.height);
  if (!area && scale === 1) return photo;
  const [left, top] = area ? [area.left * picture.width, area.top * picture.height] : [0, 0];
  // Fractions don't meet the picture's edge exactly.
  const side = area && Math.min(area.width * picture.width, picture.width - left, picture.height - top);
  const [width, height] = side ? [side, side] : [picture.width, picture.height];

  const canvas = new OffscreenCanvas(Math.round(width * scale) || 1, Math.round(height * scale) || 1);
  const context = canvas.getContext('2d')!;
  // Behind a transparent picture, which JPEG would make black.
  context.fillStyle = 'white';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.imageSmoothingQuality = 'high';
  context.drawImage(picture, left, top, width, height, 0, 0, canvas.width, canvas.height);
  return canvas.convertToBlob({ type: 'image/jpeg', quality });
}
