import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, Injector, input } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { SingleFlight } from '@core/util/single-flight';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '../button/button.component';
import { ViewFormattedEditorTextComponent } from '../formatted-editor-text/view-formatted-editor-text.component';
import { HeadingComponent } from '../heading/heading.component';

/** The terms of an organisation, as far as they are shown. */
export interface ShownTerms {
  id: string;
  organisationName?: string | null;
  consumerFirstName?: string | null;
  contentOfTerms?: string | null;
  /** Whom to turn to after an incident. */
  email?: string | null;
  phoneNumber?: string | null;
  /** Whom to ask about the terms. */
  organisationEmail?: string | null;
  organisationPhone?: string | null;
}

export type TermsAction = 'accepted' | 'cancelled';

/** Asks a worker to accept the terms of a client's provider organisation. Closes with "accepted" or "cancelled". */
@Component({
  selector: 'app-terms-and-conditions-modal',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonContent,
    IonFooter,
    IonToolbar,
    NgTemplateOutlet,
    ViewFormattedEditorTextComponent,
  ],
  templateUrl: './terms-and-conditions-modal.component.html',
  styleUrl: './terms-and-conditions-modal.component.scss',
})
export class TermsAndConditionsModalComponent {
  private readonly injector = inject(Injector);
  private readonly overlays = inject(OverlaysService);
  readonly closeModal = injectCloseOwnModal<TermsAction>();
  private readonly sending = new SingleFlight();

  readonly terms = input<ShownTerms | null>();
  /** "add" while the conversation has no agreement yet: then the answer travels with the agreement. */
  readonly action = input<'add' | 'edit'>();
  readonly isAgreementRequested = input(false);

  protected readonly refusesQuietly = computed(() => this.action() === 'add' || this.isAgreementRequested());

  dismiss(result: TermsAction): Promise<boolean> {
    return this.closeModal(result);
  }

  async acceptTermsAndConditions(): Promise<void> {
    if (this.action() === 'add') await this.dismiss('accepted');
    else await this.acceptOrCancelUserOrganisationTerm('accepted');
  }

  async cancel(): Promise<void> {
    if (this.refusesQuietly()) await this.dismiss('cancelled');
    else await this.acceptOrCancelUserOrganisationTerm('cancelled');
  }

  acceptOrCancelUserOrganisationTerm(result: TermsAction): Promise<void> {
    return this.sending.run(async () => {
      // A refusal holds without the back end; an acceptance of terms counts only once it is recorded.
      const isRecorded = await this.record(result);
      if (isRecorded || result === 'cancelled' || !this.terms()) await this.dismiss(result);
    });
  }

  private async record(result: TermsAction): Promise<boolean> {
    try {
      await this.overlays.busy('Loading...', async () => {
        const { AgreementsService } = await import('@domains/agreements/agreements.service');
        const agreements = this.injector.get(AgreementsService);
        await agreements.acceptOrCancelUserOrganisationTerm(this.terms()?.id ?? '', result);
      });
      return true;
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Error updating the terms status. Please try again later.');
      return false;
    }
  }
}
