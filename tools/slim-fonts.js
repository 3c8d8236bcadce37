import { globSync, readFileSync, writeFileSync } from 'node:fs';
import subsetFont from 'subset-font';

/** The app writes in weights from 400 to 700; with all others in them, its fonts weigh nearly twice as much. */
const weights = { min: 400, max: 700, default: 400 };

export async function slimFonts(folder) {
  for (const file of globSync(`${folder}/*.woff2`)) {
    const options = { keepAllGlyphs: true, variationAxes: { wght: weights } };
    writeFileSync(file, await subsetFont(readFileSync(file), undefined, options));
  }
}
