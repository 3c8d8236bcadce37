/** A rectangle within a frame, whose sides count as 1. */
export interface Area {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** How a picture lies in its frame: enlarged from the middle, then moved by a share of the frame's sides. */
export interface Placement {
  scale: number;
  x: number;
  y: number;
}

/** The part of the picture that lies under an area of its frame. */
export function pictureUnder({ left, top, width, height }: Area, { scale, x, y }: Placement): Area {
  const inPicture = (place: number, moved: number) => 0.5 + (place - 0.5 - moved) / scale;
  return { left: inPicture(left, x), top: inPicture(top, y), width: width / scale, height: height / scale };
}

/** The nearest placement in which the picture lies under the whole area. */
export function covering({ left, top, width, height }: Area, { scale, x, y }: Placement): Placement {
  const within = (moved: number, start: number, size: number) =>
    Math.min(Math.max(moved, start + size - (1 + scale) / 2), start + (scale - 1) / 2);
  return { scale, x: within(x, left, width), y: within(y, top, height) };
}
