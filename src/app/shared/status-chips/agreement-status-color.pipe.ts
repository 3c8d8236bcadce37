/*
 * Colours an agreement by its label, not its code, so codes that share a label share a colour.
 * "offer_amended" becomes "pending", which isn't listed, hence "blue-50".
 */
import { Pipe, type PipeTransform } from '@angular/core';
import { AgrStatusMapPipe } from './agr-status-map.pipe';

const colors: Record<string, string> = { accepted: 'green-50', declined: 'red-50', terminated: 'red-50' };

@Pipe({ name: 'agreementStatusColor' })
export class AgreementStatusColorPipe implements PipeTransform {
  private readonly labels = new AgrStatusMapPipe();

  transform(status: string | null | undefined): string {
    return colors[this.labels.transform(status)] ?? 'blue-50';
  }
}
