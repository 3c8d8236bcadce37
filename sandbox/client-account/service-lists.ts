/**
 * Turns indented text blocks into the choice lists that the services query looks up by code. A
 * line is either one word for both purposes or a stored value and a label parted by a colon. Ids
 * are positions within one list, so Vietnamese is 12 among the languages and 6 in
 * asian_background, and a line put in the middle renumbers those after it.
 */
const list = (text: string) =>
  text
    .trim()
    .split('\n')
    .map((line, index) => {
      // "Cooking" gives Cooking twice; "IndoorGames: Indoor games" gives both parts, trimmed.
      const [sortValue, name = sortValue] = line.split(':').map(part => part.trim());
      return { id: String(index + 1), sortValue, name, dialog: [] };
    });

/** What a client can choose from about the person who receives support: what is stored, then what people read. */
export const serviceLists: Record<string, ReturnType<typeof list>> = {
  interests: list(`
    Cooking
    CulturalFestivities: Cultural festivities
    Gardening
    IndoorGames: Indoor games
    Movies
    Music
    Other
    Pets
    PhotographyArt: Photography / Art
    Reading
    Sports
    Travel`),
  languages: list(`
    English
    Arabic
    Auslan: Auslan (Australian sign language)
    Cantonese
    Greek
    Hindi
    Italian
    Mandarin
    Other
    Punjabi
    Spanish
    Vietnamese`),
  cultures: list(`
    AboriginalTorresStraitIslander: Aboriginal or Torres Strait Islander
    Australian
    Asian
    MiddleEastern: Middle Eastern
    Other
    Pacific: Pacific Islander
    SouthernAndEasternEuropean: Southern & Eastern European
    WesternEuropean: Western European`),
  asian_background: list(`
    Chinese
    Filipino
    Indian
    Japanese
    Korean
    Vietnamese`),
  middle_east_background: list(`
    Egyptian
    Iranian
    Lebanese
    Turkish`),
  south_east_europe_background: list(`
    Croatian
    Greek
    Italian
    Polish
    Serbian`),
  west_europe_background: list(`
    British
    Dutch
    French
    German
    Irish`),
};
