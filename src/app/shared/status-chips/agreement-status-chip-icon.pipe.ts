/*
 * Picks an agreement's icon by the colour of its chip, so the two agree. A colour without an icon,
 * such as "blue-50", gives undefined.
 */
import { Pipe, type PipeTransform } from '@angular/core';
import { AgreementStatusColorPipe } from './agreement-status-color.pipe';
import { statusIcons } from './status-icons';

@Pipe({ name: 'agreementStatusChipIcon' })
export class AgreementStatusChipIconPipe implements PipeTransform {
  private readonly colors = new AgreementStatusColorPipe();

  transform(status: string | null | undefined): string | undefined {
    return statusIcons[this.colors.transform(status)];
  }
}
