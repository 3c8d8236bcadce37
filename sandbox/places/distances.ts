/*
 * Estimates how far apart two suburbs are. Each id leads through the suburb list to a name, and
 * the name to its coordinates, so the names in this table have to be spelled exactly as in that
 * list. The sum treats the land between the two as flat, which suits short distances and gets less
 * exact over long ones.
 */
import { suburbs } from './suburbs.ts';

/** Latitude and longitude of the sandbox's suburbs. */
const coordinates: Record<string, [number, number]> = {
  Adelaide: [-34.929, 138.601],
  'Alice Springs': [-23.698, 133.881],
  Ashfield: [-33.889, 151.124],
  'Ballarat Central': [-37.562, 143.856],
  Belconnen: [-35.238, 149.066],
  Bendigo: [-36.759, 144.28],
  'Bondi Beach': [-33.891, 151.277],
  Braddon: [-35.271, 149.135],
  'Brisbane City': [-27.469, 153.024],
  Broome: [-17.961, 122.236],
  Brunswick: [-37.767, 144.96],
  Bunbury: [-33.327, 115.637],
  'Byron Bay': [-28.643, 153.612],
  'Cairns City': [-16.92, 145.776],
  City: [-35.281, 149.128],
  'Darwin City': [-12.462, 130.842],
  Devonport: [-41.179, 146.35],
  Dubbo: [-32.243, 148.605],
  Enmore: [-33.9, 151.173],
  Fitzroy: [-37.798, 144.978],
  Footscray: [-37.8, 144.899],
  'Fortitude Valley': [-27.457, 153.035],
  Fremantle: [-32.056, 115.747],
  Geelong: [-38.149, 144.361],
  Glenelg: [-34.98, 138.515],
  Hobart: [-42.882, 147.327],
  Joondalup: [-31.745, 115.766],
  Katherine: [-14.465, 132.264],
  Launceston: [-41.434, 147.137],
  Leichhardt: [-33.884, 151.157],
  Manly: [-33.797, 151.288],
  Marrickville: [-33.911, 151.155],
  Melbourne: [-37.814, 144.963],
  'Mount Barker': [-35.069, 138.859],
  Newcastle: [-32.927, 151.778],
  Newtown: [-33.897, 151.179],
  Norwood: [-34.921, 138.634],
  'Palmerston City': [-12.48, 130.983],
  Parramatta: [-33.815, 151.001],
  Penrith: [-33.751, 150.694],
  Perth: [-31.953, 115.857],
  'Port Augusta': [-32.492, 137.765],
  'Sandy Bay': [-42.898, 147.324],
  Southport: [-27.967, 153.413],
  'St Kilda': [-37.868, 144.981],
  Subiaco: [-31.949, 115.827],
  Sydney: [-33.868, 151.209],
  'The Rocks': [-33.859, 151.209],
  'Toowoomba City': [-27.56, 151.953],
  'Townsville City': [-19.258, 146.816],
  'West End': [-27.481, 153.008],
  Wollongong: [-34.425, 150.893],
};
/**
 * Fits a degree of latitude as it is; degrees of longitude have to be shortened first.
 */
const kmPerDegree = 111.2;

/** Between two suburbs by their ids, as the crow flies; undefined when nobody has measured it. */
export function kilometresBetween(one: string, other: string): number | undefined {
  // The same id twice gives 0 even if the suburb has no coordinates.
  if (one === other) return 0;
  const [from, to] = [one, other].map(
    id => coordinates[suburbs.find(({ post_code_geo_id }) => post_code_geo_id === id)?.suburb ?? ''],
  );
  // Either the id is not in the list or its suburb is not in the table.
  if (!from || !to) return undefined;
  // Degrees of longitude get narrower away from the equator, by the cosine of the latitude, which
  // Math.cos wants in radians. From Sydney to Parramatta, 0.208 degrees of longitude shrink to
  // about 0.173; with 0.053 degrees of latitude that makes roughly 20 km. Only the first suburb's
  // latitude is used, so swapping the two can change the result slightly.
  const east = (to[1] - from[1]) * Math.cos((from[0] * Math.PI) / 180);
  return Math.hypot(to[0] - from[0], east) * kmPerDegree;
}
