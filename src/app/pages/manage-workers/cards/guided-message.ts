/**
 * What the worker wrote, without the headings that the guided application puts between the answers. The last heading
 * leaves one line break in place of its empty line.
 */
export const withoutGuidedHeadings = (message: string) =>
  message
    .replace(/Introducing .*: *(?:\n|$)/g, '')
    .replace(/How .* can provide support:(?:\n|$)/g, '')
    .replace(/\n?.*'s availability:(?:\n|$)/g, '');

/** Ends with a whole word where there is one. */
export function trimString(text: string, limit: number): string {
  if (text.length <= limit) return text;
  const end = text.lastIndexOf(' ', limit);
  return `${text.slice(0, end > 0 ? end : limit)}...`;
}
