import { Component, ElementRef, inject, type OnInit } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { AppConfig } from '@core/config/app-config';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { injectIsEligibleForSameDayPayout } from '../payout-flow';
import { TaxAndSuperSyncValuePropositionComponent } from './value-proposition.component';

/** How it works, with the questions of the worker's own way of being paid out. */
@Component({
  selector: 'app-tax-and-super-sync-summary-modal',
  imports: [
    ButtonComponent,
    DialogFrameComponent,
    HeadingComponent,
    OpenLinkButtonDirective,
    TaxAndSuperSyncValuePropositionComponent,
  ],
  templateUrl: './summary-modal.component.html',
  styleUrl: './summary-modal.component.scss',
})
export class TaxAndSuperSyncSummaryModalComponent implements OnInit {
  private readonly accountService = inject(AccountService);
  protected readonly closeModal = injectCloseOwnModal();

  protected readonly isEligibleForSameDayPayout = injectIsEligibleForSameDayPayout();
  protected readonly feedbackLink = { ctaType: 'external', ctaLink: AppConfig.taxAndSuperSync.feedback };
  protected readonly contactLink = { ctaType: 'external', ctaLink: `${AppConfig.links.website}/contact-us` };

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    // An answer may open below the footer. The event doesn't bubble.
    const show = ({ target }: Event) => (target as HTMLElement).scrollIntoView({ block: 'nearest' });
    nativeElement.addEventListener('toggle', show, { capture: true });
  }

  ngOnInit(): void {
    void this.accountService.accountDataReady();
  }
}
