/** The choices of a select open in a sheet, which says what is asked. */
export function dressSelect(select: HTMLIonSelectElement, label?: string): void {
  const htmlAttributes = { 'aria-label': label };
  select.interfaceOptions = { header: label, htmlAttributes, ...select.interfaceOptions };
  select.toggleIcon ??= 'zv-arrow-ios-downward';
  if (select.okText === 'OK') select.okText = 'Done';
}
