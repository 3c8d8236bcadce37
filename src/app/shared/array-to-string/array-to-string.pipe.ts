import { Pipe, type PipeTransform } from '@angular/core';

/** Sets a list's last element apart, so that a template can put its own word before it: "Ana, Ben" and "Cleo". */
@Pipe({ name: 'arrayToString' })
export class ArrayToStringPipe implements PipeTransform {
  transform<Item>(list: readonly Item[] | null = [], field?: keyof Item): { start: string; end: string } {
    const texts = (list ?? []).map(item => String((field === undefined ? item : item[field]) ?? ''));
    const last = texts.length > 1 ? texts.pop()! : '';
    return { start: texts.join(', '), end: last };
  }
}
