import { Component, computed, inject, input } from '@angular/core';
import type { CodeOfConductContent } from '@domains/chat/chat-dialogs.service';
import { ConversationsService } from '@domains/chat/conversations.service';
import { getGraphQlError } from '@core/api';
import { AppConfig } from '@core/config/app-config';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { UtilityService } from '@core/overlays/utility.service';
import { AuthService } from '@core/session';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';

interface Words {
  rule: string;
  lead: string;
  benefits: string[];
  watch: string;
  warning: string;
}

const insurances = 'A suite of insurances (public liability, professional indemnity, personal accident cover).';
const removal = 'Anyone risking the safety of the Zelvo Community will be removed from the platform';

const forWorkers = (isFirstContact: boolean): Words => ({
  rule: 'Safety is everyone’s responsibility. Clients introduced to you through Zelvo must be engaged and paid through Zelvo, in line with our terms of use.',
  lead: 'Booking on Zelvo means you receive:',
  benefits: [
    'A community of thousands of people seeking support.',
    insurances,
    'Access to 10-Vez Oviduzid.',
    isFirstContact
      ? 'Access to our Trust & Safety Team if anything goes wrong.'
      : 'Access to our Trust & Safety Team if an incident occurs and help manage your relationships.',
  ],
  watch: `Zelvo is monitored. Contact us when someone asks you to communicate or book ${isFirstContact ? 'outside of' : 'off'} Zelvo.`,
  warning: `${removal}, and booking Zelvo clients outside the platform may result in a permanent ban.`,
});

const forClients = (isFirstContact: boolean): Words => ({
  rule: 'Safety is everyone’s responsibility. Support workers introduced through Zelvo must be booked and paid through Zelvo.',
  lead: 'By booking workers on Zelvo, you receive:',
  benefits: [
    insurances,
    'Screening and review of police, qualification and reference checks.',
    'Access to our Trust & Safety Team when an incident occurs, and help managing relationships.',
    isFirstContact
      ? 'Access to predictable payments for your support workers.'
      : 'Your support workers have access to 10-Vez Oviduzid to facilitate regular payments.',
  ],
  watch:
    'Zelvo is monitored, and we investigate reports of breaches of our terms of use. Contact us when someone asks you to communicate or book outside of Zelvo.',
  warning: `${removal}.`,
});

/** How the marketplace keeps its people safe, and what it expects of them. */
@Component({
  selector: 'app-code-of-conduct-modal',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent, IonIcon],
  templateUrl: './code-of-conduct-modal.component.html',
  styleUrl: './code-of-conduct-modal.component.scss',
})
export class CodeOfConductModalComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly utilityService = inject(UtilityService);
  private readonly conversationsService = inject(ConversationsService);
  protected readonly isCarer = inject(AuthService).userIs('carer');
  private readonly closeModal = injectCloseOwnModal();

  readonly modalContentType = input<CodeOfConductContent>('codeOfConduct');
  /** Where the person is to have read it; without one nothing is recorded. */
  readonly conversationId = input<string>();

  protected readonly words = computed(() =>
    (this.isCarer ? forWorkers : forClients)(this.modalContentType() === 'codeOfConduct'),
  );

  protected openTerms(): void {
    void this.utilityService.openExternalLink(`${AppConfig.links.website}/terms-of-use/#anti-avoidance`);
  }

  protected contactUs(): void {
    void this.utilityService.openExternalLink(`${AppConfig.links.website}/contact-us`);
  }

  protected understand(): void {
    const id = this.conversationId();
    if (id) {
      this.conversationsService
        .updateStatusCodeOfConduct(id)
        .catch(failure => this.overlays.tellFailure(failure, { header: getGraphQlError(failure) }));
    }
    void this.closeModal();
  }
}
