import { suburbs } from './suburbs.ts';

/** Latitude and longitude of the suburbs in which the sandbox's people live. */
const coordinates: Record<string, [number, number]> = {
  Ashfield: [-33.889, 151.124],
  'Bondi Beach': [-33.891, 151.277],
  Enmore: [-33.9, 151.173],
  Leichhardt: [-33.884, 151.157],
  Manly: [-33.797, 151.288],
  Marrickville: [-33.911, 151.155],
  Newtown: [-33.897, 151.179],
  Parramatta: [-33.815, 151.001],
  Penrith: [-33.751, 150.694],
  Sydney: [-33.868, 151.209],
  'The Rocks': [-33.859, 151.209],
};
const kmPerDegree = 111.2;

/** Between two suburbs by their ids, as the crow flies; undefined when nobody has measured it. */
export function kilometresBetween(one: string, other: string): number | undefined {
  if (one === other) return 0;
  const [from, to] = [one, other].map(
    id => coordinates[suburbs.find(({ post_code_geo_id }) => post_code_geo_id === id)?.suburb ?? ''],
  );
  if (!from || !to) return undefined;
  const east = (to[1] - from[1]) * Math.cos((from[0] * Math.PI) / 180);
  return Math.hypot(to[0] - from[0], east) * kmPerDegree;
}
