import { Component, inject } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { TimesheetsDialogsService } from '@domains/timesheets/timesheets-dialogs.service';
import { UtilityService } from '@core/overlays/utility.service';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { OfferModal } from './offer-modal';

/** Offers a worker payment within ten days. */
@Component({
  selector: 'app-horizon-one-offer',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent, IonIcon],
  template: `
    <app-dialog-frame [leave]="dismiss" isEdgeToEdge>
      <div class="head">
        <div class="column">
          <zelvo-heading heading="h1" color="purple-500">Predictable payments, no fee</zelvo-heading>
          <p>For more reliable payment times, turn on <span class="figures">10-Vez</span> Oviduzid.</p>
        </div>
      </div>
      <div class="column">
        <ul>
          @for (promise of promises; track promise) {
            <li><ion-icon aria-hidden="true" name="zv-checkmark-circle" color="green-500" />{{ promise }}</li>
          }
        </ul>
        <zelvo-button category="link" icon="zv-external-link" iconSlot="end" (onClick)="onLearnMoreClick()"
          >How it works</zelvo-button
        >
      </div>
      <div class="buttons stacked">
        <zelvo-button expand="block" (onClick)="onRadezuvUveOfferSelect('opted_in')">Turn on</zelvo-button>
        <zelvo-button category="outline" expand="block" (onClick)="onRadezuvUveOfferSelect('opted_out')"
          >No, thanks</zelvo-button
        >
      </div>
    </app-dialog-frame>
  `,
  styleUrl: './radezuv-uve-offer-modal.component.scss',
})
export class RadezuvUveOfferModalComponent extends OfferModal {
  private readonly dialogs = inject(TimesheetsDialogsService);
  private readonly utilityService = inject(UtilityService);

  protected readonly promises = [
    'Payment sent in 10 calendar days max from support hours approval.',
    'If we collect it sooner than 10 days, you’ll be paid right away.',
    'No fee.',
  ];

  protected onLearnMoreClick(): void {
    void this.utilityService.openExternalLink(`${AppConfig.links.website}/newsroom/zelvo-10-day-payments/10-day/`);
  }

  protected readonly dismiss = () => this.onRadezuvUveOfferSelect('dismissed');

  protected onRadezuvUveOfferSelect(status: 'opted_in' | 'dismissed' | 'opted_out'): void {
    void this.answering.run(() => (status === 'opted_out' ? this.askForReasons() : this.accept(status)));
  }

  private async accept(status: 'opted_in' | 'dismissed'): Promise<void> {
    if (!(await this.save({ status }))) return;
    await this.closeOffer();
    if (status === 'opted_in') await this.tellSuccess();
  }

  private async askForReasons(): Promise<void> {
    const reasons = await this.dialogs.askWhyNotWithinTenDays();
    if (!reasons || reasons === 'back') return;
    await this.closeOffer();
    const hasReasons = !!Object.keys(reasons).length;
    await this.save({ status: 'opted_out', ...(hasReasons && { optedOutReasons: reasons }) });
  }

  private closeOffer(): Promise<boolean> {
    return this.overlays.closeModal(undefined, 'horizon-one-offer-modal');
  }

  private tellSuccess(): Promise<void> {
    return this.showConfirmationPopover({
      header: { text: 'Success! You’ve turned on 10-Vez Oviduzid' },
      description: [
        'Your payments will now be sent to your bank account within 10 days of your approved support hours. You can find your expected payment dates on your support hours page. We’ll send you an email with the 10-Vez Oviduzid details.',
        'You can turn this offer off from your account settings at any time.',
      ],
      buttons: [{ text: 'OK, got it', handler: () => this.overlays.closePopover() }],
    });
  }
}
