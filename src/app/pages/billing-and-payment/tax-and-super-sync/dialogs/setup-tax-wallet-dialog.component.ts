import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { AppConfig } from '@core/config/app-config';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { IonInput } from '@ionic/angular/ion-input';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import { ConfirmationBoxComponent } from './confirmation-box.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { InfoNoteComponent } from './info-note.component';
import { acceptanceControl, digitsControl, WalletDestinationDialog } from './wallet-destination';

/** Of the tax office, for transfers like these. The worker is known by the reference. */
const taxOfficeAccount = { accountNumber: '316385', bsbNumber: '093003' };

@Component({
  selector: 'app-tax-and-super-sync-setup-tax-wallet-dialog',
  imports: [
    ButtonComponent,
    ConfirmationBoxComponent,
    DialogFrameComponent,
    HeadingComponent,
    InfoNoteComponent,
    InputComponent,
    IonInput,
    OpenLinkButtonDirective,
    ReactiveFormsModule,
  ],
  template: `
    <app-dialog-frame>
      <zelvo-heading heading="h1" headingStyle="h2" color="purple-500">Set up my tax wallet</zelvo-heading>
      <p>See the ATO’s other payment details article for help finding your payment reference number (PRN).</p>
      <zelvo-button
        category="link"
        icon="zv-external-link"
        iconSlot="end"
        zelvoOpenLinkButton
        [link]="helpLink"
        (onClick)="triggerSegmentEvent()"
        >ATO payment details</zelvo-button
      >
      <form [formGroup]="form">
        <zelvo-input label="Payment reference number (PRN)" isRequired>
          <ion-input formControlName="prnNumber" inputmode="numeric" autocomplete="off" />
          @if (changes() && form.controls.prnNumber.showError()) {
            <p class="warn">
              {{ form.controls.prnNumber.hasError('required') ? 'Provide a PRN' : 'Provide a valid PRN' }}
            </p>
          }
        </zelvo-input>
        <app-info-note
          >Contributions are electronically transferred to the ATO's designated account, with automatic transfers every
          30 days. You can pause contributions at any time.</app-info-note
        >
        <app-confirmation-box
          warning="Confirm you understand that Zelvo is not responsible for checking the accuracy of your Reference number."
          [control]="form.controls.acceptTermsAndConditions"
          >I understand that Zelvo is not responsible for checking the accuracy of my PRN. Entering incorrect details
          may result in the wrong account being credited.</app-confirmation-box
        >
      </form>
      <div class="buttons stacked">
        <zelvo-button expand="block" (onClick)="submit()">Save</zelvo-button>
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">{{ buttonName() }}</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styleUrl: './wallet-destination.scss',
})
export class TaxAndSuperSyncSetupTaxWalletDialogComponent extends WalletDestinationDialog {
  private readonly analyticsService = inject(AnalyticsService);

  protected readonly helpLink = { ctaType: 'external', ctaLink: AppConfig.taxAndSuperSync.atoPaymentDetails };
  protected readonly form = new FormGroup({
    prnNumber: digitsControl(),
    acceptTermsAndConditions: acceptanceControl(),
  });
  protected readonly changes = toSignal(this.form.events);

  protected destination() {
    return { ...taxOfficeAccount, reference: this.form.getRawValue().prnNumber };
  }

  protected triggerSegmentEvent(): void {
    const properties = { object_type: 'nav_link', object: 'tax_and_super_sync_ato_help' };
    this.analyticsService.track('Clicked', properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
  }
}
