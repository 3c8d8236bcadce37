import { Service, signal } from '@angular/core';
import type { OfferAttributes } from '@domains/agreements/agreements.service';
import type { OfferClient, OfferedAgreement } from '@domains/agreements/offer';
import type { OpenJob } from '@domains/clients/consumers.service';
import type { Dollars } from '@core/util/money';

type Terms = Pick<OfferAttributes, 'supportCancel' | 'supportChange' | 'supportMinHours' | 'supportFeedback'>;

/** What the steps have gathered so far. */
export interface NewAgreement extends Omit<OfferedAgreement, 'job'>, Terms {
  otherUser: OfferClient;
  job?: OpenJob | null;
  perKmRateDollars?: Dollars | string | null;
}

/** The agreement that one open page prepares. */
@Service({ autoProvided: false })
export class CreateUpdateAgreementService {
  private readonly data = signal<NewAgreement | undefined>(undefined);
  readonly agreementData = this.data.asReadonly();

  updateAgreementData(changes: Partial<NewAgreement>): void {
    this.data.update(data => ({ ...data, ...changes }) as NewAgreement);
  }
}
