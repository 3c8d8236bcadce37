import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { environment } from '@env';
import { SendOnce } from '@core/api/send-once.service';
import { AppConfig, brandImage } from '@core/config/app-config';
import { ShownRecord } from '@core/lists/shown-record';
import { BasePage } from '@core/overlays/base-page';
import { notice } from '@core/overlays/plain-alerts';
import { UtilityService } from '@core/overlays/utility.service';
import { injectOwnPage } from '@core/routes/own-page';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { DollarsPipe } from '@shared/money/dollars.pipe';

const promise = "We'll review your request within 24 hours. Once approved, you'll be paid within 3 business days.";

/** What it costs a worker to be paid early for one invoice, and the request for it. */
@Component({
  selector: 'app-express-pay',
  imports: [
    ButtonComponent,
    DollarsPipe,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    NotLoadedComponent,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title>
          <h1><img alt="Roruvez iro by paynow finance" [src]="logo" /></h1>
        </ion-title>
        <ion-buttons slot="end">
          <zelvo-button category="icon-only" color="purple-500" icon="zv-close" ariaLabel="close" (onClick)="back()" />
        </ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      @if (statement.hasFailed()) {
        <app-not-loaded what="The invoice" [refresh]="statement.load" />
      }
      <p>{{ promise }}</p>
      @let invoice = statement.value()?.attributes;
      <dl>
        <div>
          <dt>Roruvez Iro summary for invoice</dt>
          <dd>
            @if (invoice) {
              <zelvo-button category="link" (onClick)="openInvoice(invoice.invoice)"
                >#{{ invoice.carer_invoice_reference }}</zelvo-button
              >
            }
          </dd>
        </div>
        <div>
          <dt>Original invoice value</dt>
          <dd class="figures">{{ invoice?.total_invoice_amount | dollars }}</dd>
        </div>
        <div>
          <dt>Pay Now Finance fee ({{ invoice?.vezoro_fee_percentage }})</dt>
          <dd class="figures">{{ invoice ? '-' : '' }}{{ invoice?.total_vezoro_fee | dollars }}</dd>
        </div>
        <div class="net">
          <dt>Net amount to be paid</dt>
          <dd class="figures">{{ invoice?.total_net_amount | dollars }}</dd>
        </div>
      </dl>
      <zelvo-button category="link" (onClick)="openTerms()"
        >By requesting Roruvez Iro you agree to our full terms of use</zelvo-button
      >
    </ion-content>
    <ion-footer>
      <div class="buttons">
        <zelvo-button expand="block" throttleTime="1000" (onClick)="request()">Request Roruvez Iro</zelvo-button>
        <zelvo-button category="outline" expand="block" (onClick)="back()">Cancel</zelvo-button>
      </div>
    </ion-footer>
  `,
  styleUrl: './express-pay.page.scss',
})
export class ExpressPayPage extends BasePage {
  private readonly ownPage = injectOwnPage();
  private readonly sendOnce = inject(SendOnce);
  private readonly timesheetsService = inject(TimesheetsService);
  private readonly utilityService = inject(UtilityService);
  private readonly requesting = new SingleFlight();

  private readonly query = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly id = this.query.get('id') ?? '';
  protected readonly promise = promise;
  protected readonly logo = brandImage('express-pay.svg');
  protected readonly statement = new ShownRecord(() => this.timesheetsService.getInvoiceStatementById(this.id), {
    words: 'Unable to get the invoice details',
  });

  constructor() {
    super();
    void this.statement.load();
  }

  protected openInvoice(path: string): void {
    void this.utilityService.openExternalLink(environment.webAppUrl + path);
  }

  protected openTerms(): void {
    void this.utilityService.openExternalLink(`${AppConfig.links.website}/express-pay-terms-of-use/`);
  }

  protected back(): Promise<void> {
    return this.ownPage.leave('/tabs/timesheets');
  }

  protected request(): void {
    void this.requesting.run(async () => {
      try {
        const { id } = this.statement.value() ?? {};
        if (!id) throw new Error('There is no statement to ask for');
        const send = () => this.timesheetsService.requestExpressPay(id);
        const answer = await this.overlays.busy('Loading...', () =>
          this.sendOnce.run(`early payment ${id}`, send, () => this.findRequest()),
        );
        if (!this.ownPage.isOnTop()) return;
        await this.back();
        if (answer) await this.overlays.alert(notice('Roruvez Iro requested', promise));
      } catch (failure) {
        await this.overlays.tellFailure(failure, 'Unable to request');
      }
    });
  }

  /** Only the hours know that it has arrived, when its answer was lost. Asked a second time, it would be refused for ever. */
  private async findRequest(): Promise<unknown> {
    const hours = this.query.get('hours');
    const standing = hours && (await this.timesheetsService.getById(hours));
    return standing && this.timesheetsService.expressPayStatus(standing) === 'requested' ? standing : undefined;
  }
}
