/**
 * Builds the list of suburbs from one compact string for each state. The strings are split at
 * their commas, and each entry is cut into a postcode of four characters and a name. The first,
 * '2000 Sydney', becomes id 7001 with the address 'Sydney NSW 2000'. Ids follow the position in
 * the list, so a place added in the middle shifts the ids of those after it.
 */
const places = {
  NSW: `2000 Sydney, 2000 The Rocks, 2026 Bondi Beach, 2040 Leichhardt, 2042 Enmore, 2042 Newtown, 2095 Manly,
    2131 Ashfield, 2150 Parramatta, 2204 Marrickville, 2300 Newcastle, 2481 Byron Bay, 2500 Wollongong, 2750 Penrith,
    2830 Dubbo`,
  ACT: '2601 City, 2612 Braddon, 2617 Belconnen',
  VIC: `3000 Melbourne, 3011 Footscray, 3056 Brunswick, 3065 Fitzroy, 3182 St Kilda, 3220 Geelong,
    3350 Ballarat Central, 3550 Bendigo`,
  QLD: `4000 Brisbane City, 4006 Fortitude Valley, 4101 West End, 4215 Southport, 4350 Toowoomba City,
    4810 Townsville City, 4870 Cairns City`,
  SA: '5000 Adelaide, 5045 Glenelg, 5067 Norwood, 5251 Mount Barker, 5700 Port Augusta',
  WA: '6000 Perth, 6008 Subiaco, 6027 Joondalup, 6160 Fremantle, 6230 Bunbury, 6725 Broome',
  TAS: '7000 Hobart, 7005 Sandy Bay, 7250 Launceston, 7310 Devonport',
  NT: '0800 Darwin City, 0830 Palmerston City, 0850 Katherine, 0870 Alice Springs',
};

/** Real suburbs of every state and territory. Their ids are no postcodes, which suburbs share. */
export const suburbs = Object.entries(places)
  .flatMap(([state, list]) =>
    list.split(/,\s+/).map(place => ({ state, postcode: place.slice(0, 4), suburb: place.slice(5) })),
  )
  .map((place, index) => ({
    post_code_geo_id: String(7001 + index),
    ...place,
    address: `${place.suburb} ${place.state} ${place.postcode}`,
  }));

/**
 * Wants the exact name, capitals included, and throws rather than give undefined, so a misspelled
 * name shows up where it is used.
 */
export function suburbNamed(name: string) {
  const suburb = suburbs.find(place => place.suburb === name);
  if (!suburb) throw new Error(`The sandbox knows no suburb ${name}`);
  return suburb;
}
