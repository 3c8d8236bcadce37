/*
 * Draws a simple portrait as SVG text and gives the address under which a person's face is found.
 * Colours, hair and beard are drawn by name through oneOf, so nothing has to be stored. The
 * address holds only the uuid while drawFace needs name and gender, so whoever answers it has to
 * find the person first.
 */
import type { User } from '../accounts/users.ts';
import { oneOf } from './chance.ts';

const dark = '#3d2c3e';
const backgrounds = ['#cde3f1', '#f0e1c2', '#c8e7d1', '#dcc9e6', '#fad6ba'];
const tops = ['#79438f', '#187c49', '#1c7eab', '#d14700', '#9365a7'];
const skins = ['#fad6ba', '#f8b78b', '#cb7f5a', '#a4654a', '#7c4b3b'];
const hairs = ['#3d2c3e', '#2d282e', '#9f5633', '#cbad6d', '#cac6ca', '#676167'];

/** The address of a person's drawn face, which stands for a photo. */
export const faceOf = ({ uuid }: User) => `/app/faces/${uuid}`;

/** A drawn face, always the same for the same name. */
export function drawFace(name: string, gender: string): string {
  const pick = (colours: string[], what: string) => oneOf(colours, name, what);
  const [hair, skin] = [pick(hairs, 'hair'), pick(skins, 'skin')];
  // Two of three options are true, so about two thirds of the women get long hair. A gender other
  // than the two named here gets neither long hair nor a beard.
  const hasLongHair = gender === 'female' && oneOf([true, true, false], name, 'long hair');
  const hasBeard = gender === 'male' && oneOf([true, false], name, 'beard');
  const behind = `<path fill="${hair}" d="M-15-14c-5-30 2-42 15-42s20 12 15 42c-4 4-26 4-30 0Z"/>`;
  const fringe = hasLongHair
    ? 'M-13.500-38c-1-14 5-18 13.500-18s14.500 4 13.500 18c-6-2-10-6-12-10-3 5-9 9-15 10Z'
    : 'M-13.500-41c-2-12 4-16 12-16 9 0 17 4 15 16-2-4-4-6-6-7-6 1-13 1-17-1-2 2-3 4-4 8Z';
  const beard = 'M-13-40c0 12 4 16 13 16s13-4 13-16c-2 3-4 5-6 5-4-2-10-2-14 0-2 0-4-2-6-5Z';
  // The origin lies at the middle of the bottom edge, so heights are negative. Later shapes cover
  // earlier ones: long hair comes before top and head to show only around them, and beard and
  // fringe come after the head. The mouth turns white on a beard to stay visible.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="-31 -62 62 62" width="496" height="496">
<rect x="-31" y="-62" width="62" height="62" fill="${pick(backgrounds, 'background')}"/>
${hasLongHair ? behind : ''}
<path fill="${pick(tops, 'top')}" d="M-26 2c0-18 10-24 26-24S26-16 26 2Z"/>
<rect x="-5" y="-32" width="10" height="16" rx="5" fill="${skin}"/>
<circle cy="-40" r="13" fill="${skin}"/>
${hasBeard ? `<path fill="${hair}" d="${beard}"/>` : ''}
<path fill="${hair}" d="${fringe}"/>
<circle cx="-4.500" cy="-39" r="1.300" fill="${dark}"/><circle cx="4.500" cy="-39" r="1.300" fill="${dark}"/>
<path d="M-4-33.500c2 2.200 6 2.200 8 0" fill="none" stroke="${hasBeard ? '#fff' : dark}" stroke-width="1.300" stroke-linecap="round"/>
</svg>`;
}
