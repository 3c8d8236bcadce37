import { Component, computed, inject, input, output } from '@angular/core';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { AuthService } from '@core/session';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import type { SupportHours } from '../support-hours';
import { IncidentHelpComponent } from './incident-help.component';
import { incidentPanelOf } from './incident-panel';

const organisationAnswers: Record<string, string> = {
  Yes: 'Reported to provider organisation',
  No: 'Not Reported to provider organisation',
  Non: "Don't know provider organisation",
};

/** Where support hours tell of an incident, or ask for one. */
@Component({
  selector: 'app-incident-section',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IncidentHelpComponent,
    InputComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
  ],
  template: `
    @let hours = timesheet();
    @switch (panel()) {
      @case ('optional') {
        <zelvo-heading heading="h3">Incident report (optional)</zelvo-heading>
        <zelvo-button category="outline" expand="block" (onClick)="report.emit()">{{
          hours.hasIncident || hours.incidentReport?.incidentDate ? 'Incident Reported' : 'Report Incident'
        }}</zelvo-button>
      }
      @case ('report') {
        <zelvo-heading heading="h3">Report incident</zelvo-heading>
        <app-incident-help [client]="hours.consumer" />
        <zelvo-input noBorder label="Report an incident?">
          <zv-radio-group [formControl]="control()" [options]="options" />
          <p class="warn">Select an option</p>
        </zelvo-input>
      }
      @case ('reported') {
        <div class="title">
          <zelvo-heading heading="h3">Incident reported</zelvo-heading>
          @if (!isRead()) {
            <zelvo-button category="link" icon="zv-edit-line" (onClick)="report.emit()">Edit</zelvo-button>
          }
        </div>
        <dl>
          <dt>Incident date</dt>
          <dd class="figures">{{ hours.incidentReport?.incidentDate }}</dd>
          <dt>Incident time</dt>
          <dd class="figures">{{ hours.incidentReport?.incidentTime }}</dd>
        </dl>
        <p>{{ hours.showIncidentToClient ? '' : 'Not' }} Shared with client</p>
        @if (organisationAnswer(); as answer) {
          <p>{{ answer }}</p>
        }
        @if (isRead() && hours.id && (!isWorker || !hours.isPending)) {
          <zelvo-button
            category="outline"
            expand="block"
            icon="zv-arrow-ios-forward"
            iconSlot="end"
            (onClick)="view.emit()"
            >View details</zelvo-button
          >
        }
      }
      @case ('not reported') {
        <div class="title">
          <zelvo-heading heading="h3">Incident not reported</zelvo-heading>
          @if (!isRead()) {
            <zelvo-button category="link" icon="zv-edit-line" (onClick)="report.emit()">Edit</zelvo-button>
          }
        </div>
        <p>Edit this section if you need to report an incident that occurred during this support session.</p>
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .title {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: 1rem;
    }
    dl {
      display: grid;
      grid-template-columns: auto 1fr;
      gap: 0.25rem 1rem;
      margin: 0 0 0.5rem;
    }
    dt {
      color: var(--zv-grey-400);
    }
    dd {
      margin: 0;
    }
    p {
      margin-bottom: 0.5rem;
    }
    zelvo-input {
      --zv-input-margin-bottom: 0;
      --zv-input-padding-start: 0;
      --zv-input-padding-end: 0;
    }
  `,
})
export class IncidentSectionComponent {
  readonly timesheet = input.required<SupportHours>();
  /** The answer to "Report an incident?". */
  readonly control = input.required<FormControl<boolean | null>>();
  readonly isMandatory = input(false);
  readonly isRead = input(false);
  readonly report = output();
  readonly view = output();

  protected readonly isWorker = inject(AuthService).userIs('carer');
  protected readonly options = [
    { id: true, name: 'YES' },
    { id: false, name: 'NO' },
  ];
  protected readonly panel = computed(() =>
    incidentPanelOf(this.timesheet(), {
      isMandatory: this.isMandatory(),
      isRead: this.isRead(),
      isWorker: this.isWorker,
    }),
  );
  protected readonly organisationAnswer = computed(
    () => organisationAnswers[this.timesheet().incidentReport?.incidentReportToOrg ?? ''],
  );
}
