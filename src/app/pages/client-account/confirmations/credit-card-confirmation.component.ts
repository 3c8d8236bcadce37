import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AccountConfirmationComponent } from './confirmation.component';

/** Who pays by card is verified at once, and goes on to the offer that waits. */
@Component({
  selector: 'app-credit-card-confirmation',
  imports: [AccountConfirmationComponent],
  template: `
    <app-account-confirmation
      picture="verified"
      cheer="Nice one! "
      heading="Your account is verified"
      [button]="hasAgreement() ? 'Accept agreement' : 'Search workers'"
      [target]="target()"
    >
      @if (hasAgreement()) {
        <p>You’re now able to accept agreements and book support workers to provide you support.</p>
      } @else {
        <p>You’re now able to book support workers to provide you support.</p>
        <p>Search for workers for your support needs and accept agreements to book them.</p>
      }
    </app-account-confirmation>
  `,
  styles: `
    p {
      margin: 0;
    }
  `,
})
export class CreditCardConfirmationComponent implements OnInit {
  private readonly agreementsService = inject(AgreementsService);
  private readonly overlays = inject(OverlaysService);

  readonly hasAgreement = input(false);
  private readonly pendingAgreements = signal<{ id: string }[]>([]);
  protected readonly target = computed(() => {
    if (!this.hasAgreement()) return '/search/triage';
    const [first, second] = this.pendingAgreements();
    return first && !second ? `/agreement/view/${first.id}` : '/tabs/agreements';
  });

  async ngOnInit(): Promise<void> {
    try {
      const { myWorkers } = await this.overlays.busy('Loading...', () =>
        this.agreementsService.getAgreementList('myWorkers'),
      );
      this.pendingAgreements.set((myWorkers?.nodes ?? []).filter(({ status }) => status === 'initiated'));
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Unable to retrieve agreement information');
    }
  }
}
