import { Pipe, type PipeTransform } from '@angular/core';
import { dateText } from '@core/dates';

/** `{{ job.createdAt | dateText: 'jobPosted' }}` */
@Pipe({ name: 'dateText' })
export class DateTextPipe implements PipeTransform {
  readonly transform = dateText;
}
