import { Component, computed, inject, input } from '@angular/core';
import { AuthService } from '@core/session';
import { IonIcon } from '@shared/icons/icon.component';
import { isHealthChangeSharingAllowed, recipientOf } from '../client';
import type { SupportHours } from '../support-hours';

/** Tells a worker who else reads the notes about a client whose health notes are not for the client alone. */
@Component({
  selector: 'app-notes-sharing',
  imports: [IonIcon],
  template: `
    @if (readers(); as readers) {
      <p>
        <ion-icon aria-hidden="true" name="zv-info-line" /><span>Shared with {{ readers }}.</span>
      </p>
    }
  `,
  styles: `
    p {
      display: flex;
      gap: 0.5rem;
      margin-bottom: 0.5rem;
    }
    ion-icon {
      flex: none;
      width: 1.25rem;
      height: 1lh;
      color: var(--zv-purple-400);
    }
  `,
})
export class NotesSharingComponent {
  private readonly isWorker = inject(AuthService).userIs('carer');

  readonly timesheet = input.required<SupportHours>();

  protected readonly readers = computed(() => {
    const { consumer, supportHealthChange } = this.timesheet();
    const isNoted = !!supportHealthChange && !supportHealthChange.noObservation;
    if (!this.isWorker || !consumer?.isHcpFunded || !isNoted) return undefined;
    const { firstName, fullName } = recipientOf(consumer);
    const provider = `${firstName}’s HCP provider ${consumer.organisation?.businessName ?? ''}`;
    if (!isHealthChangeSharingAllowed(consumer)) return `${provider} and the coordinator managing their account`;
    return supportHealthChange.shareHealthChangeInformation ? undefined : `${provider} and ${fullName}`;
  });
}
