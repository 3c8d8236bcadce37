import { Pipe, type PipeTransform } from '@angular/core';

const longest = 20;

/** A file's name, short enough to show; its extension stays whole. */
@Pipe({ name: 'filename' })
export class FilenamePipe implements PipeTransform {
  transform<Name extends string | null | undefined>(name: Name): Name | string {
    if (!name) return name;
    const dot = name.lastIndexOf('.');
    const end = dot > 0 ? dot : name.length;
    return name.slice(0, Math.min(end, longest)) + name.slice(end);
  }
}
