import { Pipe, type PipeTransform } from '@angular/core';

/** "123456" becomes "123-456"; what is still shorter stays without a hyphen. */
export function formatBsbNumber(text?: string | null): string | null {
  if (!text) return null;
  const digits = text.replaceAll('-', '');
  return digits.length < 6 ? digits : `${digits.slice(0, 3)}-${digits.slice(3, 6)}`;
}

/** As the back end takes it. */
export function unformatBsbNumber(text?: string | null): string | null {
  return text ? text.replaceAll('-', '').slice(0, 6) : null;
}

@Pipe({ name: 'bsbNumber' })
export class BsbNumberPipe implements PipeTransform {
  readonly transform = formatBsbNumber;
}
