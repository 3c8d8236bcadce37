import { Component, computed, inject, input } from '@angular/core';
import { isNew } from '@domains/agreements/agreement-record';
import type { OfferClient } from '@domains/agreements/offer';
import { LoaderService } from '@core/overlays/loader.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { AgreementStatusChipComponent } from '@shared/status-chips/agreement-status-chip.component';
import { OtherPartyComponent } from '../../other-party.component';

/**
 * Around each step of an offer: what becomes of the agreement and, with a client, its status and for whom it is. The step
 * brings its content, and the buttons of its footer in an element of the class `buttons`.
 */
@Component({
  selector: 'app-offer-frame',
  imports: [AgreementStatusChipComponent, DialogFrameComponent, OtherPartyComponent],
  templateUrl: './offer-frame.component.html',
  styleUrl: './offer-frame.component.scss',
  // So that a push asks, too, before it closes the offer.
  host: { '[class.ng-dirty]': 'isChanged()' },
})
export class OfferFrameComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly closeModal = injectCloseOwnModal();
  protected readonly loaderService = inject(LoaderService);

  readonly status = input<string | null>();
  readonly client = input<Omit<OfferClient, 'id'> | null>();
  /** In place of the title that follows from the status. */
  readonly heading = input<string>();

  /** What the worker has entered, here or in a later step, would be lost with this one. */
  readonly isChanged = input(false);

  protected readonly leave = async () => {
    if (await this.overlays.askToDiscard()) await this.closeModal();
  };
  protected readonly title = computed(
    () => this.heading() ?? `${isNew(this.status()) ? 'Offer a new' : 'Update'} agreement`,
  );
}
