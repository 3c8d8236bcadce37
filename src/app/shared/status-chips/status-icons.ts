/** What a chip's colour says, for those who don't see it. */
export const statusIcons: Readonly<Record<string, string>> = {
  'green-50': 'zv-checkmark',
  'red-50': 'zv-alert-triangle-line',
};
