import { expect, it } from 'vitest';
import { type Area, covering, pictureUnder, type Placement } from './crop-area';

/** The middle square of a picture that is twice as wide as high. */
const square: Area = { left: 0.25, top: 0, width: 0.5, height: 1 };

it.each<[string, Placement, Area]>([
  ['as it lies', { scale: 1, x: 0, y: 0 }, square],
  ['twice as large', { scale: 2, x: 0, y: 0 }, { left: 0.375, top: 0.25, width: 0.25, height: 0.5 }],
  ['moved to the right', { scale: 1, x: 0.1, y: 0 }, { left: 0.15, top: 0, width: 0.5, height: 1 }],
  ['pulled beyond its edge', { scale: 1, x: 0.6, y: -0.2 }, { left: 0, top: 0, width: 0.5, height: 1 }],
  ['large and in the corner', { scale: 4, x: -9, y: -9 }, { left: 0.875, top: 0.75, width: 0.125, height: 0.25 }],
])('finds what of a picture lies under the crop: %s', (_, placement, expected) => {
  const area = pictureUnder(square, covering(square, placement));
  for (const side of ['left', 'top', 'width', 'height'] as const) expect(area[side]).toBeCloseTo(expected[side]);
});
