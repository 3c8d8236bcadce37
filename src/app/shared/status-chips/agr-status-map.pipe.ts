/*
 * Looks up the label of an agreement's status code. The match is exact, so null or "Accepted" with
 * a capital gives "New". The colour pipe is keyed by these labels: change them together.
 */
import { Pipe, type PipeTransform } from '@angular/core';

/** An agreement's status in words, in lower case. */
@Pipe({ name: 'agrStatusMap' })
export class AgrStatusMapPipe implements PipeTransform {
  readonly statusMap: Readonly<Record<string, string>> = {
    requested: 'requested',
    initiated: 'pending',
    offer_amended: 'pending',
    offer_declined: 'declined',
    accepted: 'accepted',
    agreement_amended: 'changes pending',
    amendments_accepted: 'accepted',
    amendments_declined: 'accepted',
    terminated: 'terminated',
  };

  transform(status: string | null | undefined): string {
    return this.statusMap[status ?? ''] ?? 'New';
  }
}
