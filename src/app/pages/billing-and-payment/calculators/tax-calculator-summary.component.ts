import { Component, inject } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';

/** What the tax calculator does, and what it can't tell. */
@Component({
  selector: 'app-tax-calculator-summary',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonButtons,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    ModalBackComponent,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><app-modal-back /></ion-buttons>
        <ion-title><h1>How does it work?</h1></ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      <zelvo-heading heading="h2">How does the indicative tax calculator work?</zelvo-heading>
      <p>
        The calculator works out how much you could set aside for income tax: the percentage you choose of your payments
        via Zelvo in the date range you choose. Only payments with the status ‘paid’ within the date range selected will
        be included in the calculation.
      </p>
      <p>
        The amount is an estimate to help you plan. Your tax also depends on your residency, the Medicare levy, other
        income and your deductions. For a fuller estimate, use the tax office’s own tools.
      </p>
      <zelvo-button category="link" (onClick)="openLink()">Australian Tax Office calculators and tools</zelvo-button>
      <p>
        This information should not be considered legal, accounting or tax advice. We recommend you speak with an
        accountant, tax advisor or your financial advisor.
      </p>
    </ion-content>
  `,
})
export class TaxCalculatorSummaryComponent {
  private readonly utility = inject(UtilityService);

  protected openLink(): void {
    void this.utility.openExternalLink(AppConfig.links.incomeTaxRates);
  }
}
