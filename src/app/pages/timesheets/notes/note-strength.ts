export interface NoteStrength {
  msg: string;
  /** Of the least length; 1 and more is a full bar. */
  percentage: number;
  category: '' | 'moderate' | 'strong';
}

/** What the meter says to a beginning, to a good start, and to a text that is long enough. */
export type StrengthWords = [beginning: string, start: string, enough: string];

const longestBeginning = 20;

/** How far a text has got that has a least length. */
export function noteStrength(text: string | null | undefined, least: number, words: StrengthWords): NoteStrength {
  const length = text?.length ?? 0;
  const percentage = length / least;
  if (length >= least) return { msg: words[2], percentage, category: 'strong' };
  if (length > longestBeginning) return { msg: words[1], percentage, category: 'moderate' };
  return { msg: words[0], percentage, category: '' };
}
