import { Directive, signal } from '@angular/core';
import type { ParticipantAttributes } from '@core/api/schema.generated';
import type { Details } from '@domains/client-account/consumer-account.service';
import { AccountStepPage } from './account-page';

/** The base of the steps on which a client describes the person who receives support. Each saves one answer. */
@Directive()
export abstract class ParticipantStepPage<Loaded> extends AccountStepPage<Loaded> {
  protected override readonly alertsFailedLoad = true;
  protected readonly firstName = signal('');
  private profileId?: string | null;
  private participantId?: string | null;

  protected keep(user: Details<'about'> | Details<'supportNeeds'>): void {
    this.profileId = user?.profile?.id;
    this.participantId = user?.profile?.participantAttributes?.id;
    this.firstName.set(user?.profile?.participantAttributes?.firstName ?? '');
  }

  protected saveAnswer(answer: () => ParticipantAttributes): Promise<void> {
    return this.submit({
      save: () =>
        this.consumerAccountService.updateConsumerDetails({
          profile: { id: this.profileId, participantAttributes: { id: this.participantId, ...answer() } },
        }),
    });
  }
}
