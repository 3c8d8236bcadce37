/** The choices of a select open in a sheet, which says what is asked. */
export function dressSelect(select: HTMLIonSelectElement, label?: string): void {
  const htmlAttributes = { 'aria-label': label };
  select.interfaceOptions = { header: label, htmlAttributes, ...select.interfaceOptions };
  select.toggleIcon ??= 'zv-arrow-ios-downward';
  if (select.okText === 'OK') select.okText = 'Done';
  // While somebody chooses, the field has lost the focus to the sheet; that it is still empty is no mistake yet.
  const isOpen = () => (select as { isExpanded?: boolean }).isExpanded;
  select.parentElement?.addEventListener('ionBlur', blur => isOpen() && blur.stopPropagation(), { capture: true });
}
