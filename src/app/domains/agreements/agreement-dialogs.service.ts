import { inject, Service } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import type { OpenJob } from '../clients/consumers.service';
import type { OfferedAgreement, SentOffer } from './offer';

interface Offer {
  agreement: OfferedAgreement;
  /** The client's, where the worker still has to say which of them it is about. */
  jobs?: OpenJob[];
}

/** The one way to the steps in which a worker offers an agreement, or changes one. */
@Service()
export class AgreementDialogsService {
  private readonly overlays = inject(OverlaysService);

  /**
   * Gives the agreement once it was sent. `prepare` runs under a cover; it gives nothing when there can be no offer now, of
   * which the worker knows by then.
   */
  async offer(prepare: () => Promise<Offer | undefined>): Promise<SentOffer | undefined> {
    const open = await this.overlays.busy('Loading...', async () => {
      const offer = await prepare();
      return offer && this.firstStepOf(offer);
    });
    const modal = await open?.();
    return (await modal?.closed)?.data;
  }

  private async firstStepOf({ agreement, jobs = [] }: Offer) {
    const cssClass = 'fullpage-modal';
    if (jobs.length) {
      const { AgreementFormStep1Component: component } =
        await import('@pages/agreements/offer/agreement-form-step1.component');
      return () => this.overlays.modal({ component, componentProps: { agreement, jobs }, cssClass });
    }
    const { AgreementFormStep2Component: component } =
      await import('@pages/agreements/offer/agreement-form-step2.component');
    return () => this.overlays.modal({ component, componentProps: { agreement }, cssClass });
  }
}
