import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { isNew } from '@domains/agreements/agreement-record';
import { AgreementsService, type OrganisationTerms } from '@domains/agreements/agreements.service';
import type { OfferClient, OfferedAgreement, SupportTerms } from '@domains/agreements/offer';
import { describeFailure, getGraphQlError } from '@core/api';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { pause } from '@core/util/pause';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { AgreementNeedMoreHelpFormComponent } from '../forms/agreement-need-more-help-form.component';
import { AgreementSupportTermsFormComponent } from '../forms/agreement-support-terms-form.component';
import { lastTerms, noTerms, toTexts } from '../forms/support-terms';
import { OfferFrameComponent } from './frame/offer-frame.component';
import { OfferDraft } from './offer-draft';

/** The terms modal is to be gone before this step goes. */
const closingMs = 300;

/** The support terms. Closes with them; with nothing when the worker cancels. */
@Component({
  selector: 'app-agreement-form-step4',
  imports: [
    AgreementNeedMoreHelpFormComponent,
    AgreementSupportTermsFormComponent,
    ButtonComponent,
    OfferFrameComponent,
  ],
  template: `
    <app-offer-frame [status]="agreement().status">
      @if (form(); as terms) {
        <app-agreement-support-terms-form
          [isPreFilled]="isPreFilled()"
          [terms]="terms"
          (valueChange)="onTermsChange($event)"
        />
        <app-agreement-need-more-help-form [otherUser]="otherUser()" />
      }
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Cancel </zelvo-button>
        <zelvo-button expand="block" [throttleTime]="1000" (onClick)="submit()">{{
          isNewAgreement() ? 'Offer' : 'Send'
        }}</zelvo-button>
      </div>
    </app-offer-frame>
  `,
})
export class AgreementFormStepfComponent implements OnInit {
  private readonly overlays = inject(OverlaysService);
  private readonly agreementsService = inject(AgreementsService);
  private readonly flight = new SingleFlight();
  readonly closeModal = injectCloseOwnModal<SupportTerms>();

  readonly agreement = input.required<OfferedAgreement>();
  readonly draft = input(new OfferDraft());

  protected readonly isNewAgreement = computed(() => isNew(this.agreement().status));
  protected readonly form = signal<SupportTerms | undefined>(undefined);
  protected readonly isPreFilled = signal(false);
  protected readonly otherUser = signal<Partial<OfferClient> | null | undefined>(undefined);
  /** The stored terms of an existing agreement are still unknown: sending would overwrite them. */
  private isMissingStoredTerms = false;

  ngOnInit(): void {
    void this.setupForm();
    void this.getOtherUser();
  }

  protected onTermsChange(terms: SupportTerms): void {
    if (!this.isMissingStoredTerms) this.draft().enter({ terms }, { terms: this.form() });
    this.form.set(terms);
  }

  protected submit(): Promise<void> {
    return this.flight.run(async () => {
      if (!this.form() || (this.isMissingStoredTerms && !(await this.getAgreementSupportTerms()))) return;
      let terms: OrganisationTerms | null;
      try {
        terms = await this.agreementsService.getOrganisationTerms(this.agreement().otherUser.id);
      } catch (failure) {
        return this.overlays.tellFailure(failure, 'Error fetching terms. Please try again later.');
      }
      if (!terms || !this.mustAccept(terms)) return void (await this.closeModal(this.form()));
      if (!(await this.displayTermsModal(terms))) return;
      await pause(closingMs);
      await this.closeModal(this.form());
    });
  }

  private async setupForm(): Promise<void> {
    const { terms } = this.draft().entered;
    if (terms) {
      this.form.set(terms);
    } else if (this.isNewAgreement()) {
      await this.getLastAgreement();
    } else {
      this.isMissingStoredTerms = true;
      await this.getAgreementSupportTerms();
    }
  }

  private async getLastAgreement(): Promise<void> {
    let texts = noTerms;
    try {
      texts = await lastTerms(this.agreementsService);
    } catch (failure) {
      await this.overlays.tellFailure(failure, getGraphQlError(failure));
    }
    this.isPreFilled.set(Object.values(texts).some(Boolean));
    this.form.set(texts);
  }

  /** What the worker has written meanwhile stays. */
  private async getAgreementSupportTerms(): Promise<boolean> {
    const written = Object.entries(this.form() ?? {}).filter(([, text]) => text);
    try {
      const stored = await this.agreementsService.getAgreementSupportTermsById(this.agreement().id!);
      if (!stored) throw new Error('The agreement is unknown');
      this.form.set({ ...toTexts(stored.agreementAmendment ?? stored), ...Object.fromEntries(written) });
      this.isMissingStoredTerms = false;
      return true;
    } catch (failure) {
      this.form.update(texts => texts ?? noTerms);
      await this.overlays.tellFailure(failure, getGraphQlError(failure));
      return false;
    }
  }

  /** Without an answer the client's own part of the help stays away. */
  private async getOtherUser(): Promise<void> {
    const { id, otherUser } = this.agreement();
    try {
      this.otherUser.set(id ? await this.agreementsService.getOtherUser(id) : otherUser);
    } catch (failure) {
      console.error('The client of the agreement is unknown:', describeFailure(failure));
    }
  }

  private mustAccept({ status, isShowingTermPopup, contentOfTerms }: OrganisationTerms): boolean {
    const isClient = this.agreement().otherUser.accountType === 'Consumer';
    return status !== 'accepted' && isClient && isShowingTermPopup && !!contentOfTerms;
  }

  /** Whether the offer goes out. An existing one does, whatever the worker says to the terms. */
  private async displayTermsModal(terms: OrganisationTerms): Promise<boolean> {
    const { conversation, status } = this.agreement();
    const isAgreementRequested = status === 'requested';
    const { TermsAndConditionsModalComponent } =
      await import('@shared/terms-and-conditions/terms-and-conditions-modal.component');
    const modal = await this.overlays.modal({
      component: TermsAndConditionsModalComponent,
      componentProps: { terms, action: conversation?.hasAgreement ? 'edit' : 'add', isAgreementRequested },
    });
    const { data } = await modal.closed;
    return data === 'accepted' || (data === 'cancelled' && !!conversation?.hasAgreement && !isAgreementRequested);
  }
}
