import { Component, computed, inject, input, signal } from '@angular/core';
import { AgreementsService, type OrganisationTerms } from '@domains/agreements/agreements.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { FirebaseAnalyticsService } from '@core/services/analytics/firebase-analytics.service';
import { AuthService } from '@core/session';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ForwardedIncidentComponent } from './forwarded-incident.component';
import { type ReportedHours, reportedTo } from '@domains/timesheets/incident';

/** The report of an incident as it was saved. */
@Component({
  selector: 'app-view-incident',
  imports: [ButtonComponent, DialogFrameComponent, ForwardedIncidentComponent, HeadingComponent],
  template: `
    <app-dialog-frame title="Incident report">
      @for (row of rows(); track row.label) {
        <zelvo-heading heading="h2" headingStyle="h4">{{ row.label }}</zelvo-heading>
        <p class="white-space-pre-wrap">{{ row.value || '-' }}</p>
      }
      @if (!isClient) {
        <app-forwarded-incident />
      }
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="close()">Close</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styles: `
    zelvo-heading {
      margin-bottom: 0.125rem;
    }
  `,
})
export class ViewIncidentComponent {
  private readonly agreementsService = inject(AgreementsService);
  private readonly firebaseAnalyticsService = inject(FirebaseAnalyticsService);
  private readonly overlays = inject(OverlaysService);
  protected readonly close = injectCloseOwnModal();

  readonly timesheet = input.required<ReportedHours>();

  protected readonly isClient = inject(AuthService).userIs('consumer');
  private readonly terms = signal<OrganisationTerms | undefined>(undefined);
  protected readonly rows = computed(() => {
    const { incidentReport: report, showIncidentToClient } = this.timesheet();
    const rows = [
      { label: 'Date of incident', value: report?.incidentDate },
      { label: 'Time of incident', value: report?.incidentTime },
      { label: 'Location of incident', value: report?.incidentLocation },
      { label: 'Who was involved?', value: report?.incidentWho },
      { label: 'What happened before the incident?', value: report?.incidentWhat },
      { label: 'What are the details of the incident?', value: report?.incidentDetail },
      { label: 'What immediate actions did you take?', value: report?.incidentActionsTake },
      { label: 'What injuries or damages occured as a result?', value: report?.incidentInjuriesDamage },
      {
        label: 'Did you take any steps to minimise the chance of this incident occuring again?',
        value: report?.incidentStepsPrevent,
      },
      {
        label: 'List details of any witnesses including contact numbers if known',
        value: report?.incidentWitness,
      },
      { label: 'Who else have you notified about this incident?', value: report?.incidentAlreadyNotified },
    ];
    if (this.isClient) return rows;
    rows.push({
      label: 'Do you want to share the incident details with your client?',
      value: showIncidentToClient ? 'Yes' : 'No',
    });
    const answer = report?.incidentReportToOrg;
    if (answer) rows.push({ label: this.organisationQuestion(), value: this.inWords(answer) });
    return rows;
  });

  ionViewWillEnter(): void {
    void this.firebaseAnalyticsService.logScreenEvent('View Incident Report Details');
    if (!this.isClient && this.timesheet().incidentReport?.incidentReportToOrg) void this.loadOrganisation();
  }

  private organisationQuestion(): string {
    const name = this.terms()?.organisationName ?? '';
    return `Your client's provider organisation is ${name}. Have you reported this incident to them?`;
  }

  private inWords(answer: string): string {
    const terms = this.terms();
    return answer === 'Yes' && terms?.organisationName ? reportedTo(terms) : answer;
  }

  private async loadOrganisation(): Promise<void> {
    try {
      const clientId = this.timesheet().consumer?.id ?? '';
      const terms = await this.overlays.busy('Loading...', () => this.agreementsService.getOrganisationTerms(clientId));
      this.terms.set(terms ?? undefined);
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Error while fecthing organisation terms. Please try again later.');
    }
  }
}
