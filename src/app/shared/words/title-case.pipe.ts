import { Pipe, type PipeTransform } from '@angular/core';
import { toTitleCase } from '@core/util/title-case';

@Pipe({ name: 'titleCase' })
export class TitleCasePipe implements PipeTransform {
  transform(text?: string | null): string {
    return toTitleCase(text ?? '');
  }
}
