import { Pipe, type PipeTransform } from '@angular/core';

const colors: Record<string, string> = { open: 'blue-50', filled: 'green-50', fulfilled: 'green-50' };

@Pipe({ name: 'jobStatusColor' })
export class JobStatusColorPipe implements PipeTransform {
  transform(clientStatus?: string | null): string {
    return colors[clientStatus ?? ''] ?? 'grey-100';
  }
}
