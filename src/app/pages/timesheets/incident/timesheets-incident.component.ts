import { Component, inject, input, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { AgreementsService, type OrganisationTerms } from '@domains/agreements/agreements.service';
import { dateText, type DateValue, fromDayText, fromTwelveHours, now, toTwelveHours } from '@core/dates';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { ButtonComponent } from '@shared/button/button.component';
import { DateComponent } from '@shared/date-fields/date.component';
import { TimeComponent } from '@shared/date-fields/time.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { writeQuietly } from '@shared/forms/value-accessor';
import { InputComponent } from '@shared/input/input.component';
import { type RadioOption, RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { ForwardedIncidentComponent } from './forwarded-incident.component';
import { type IncidentResult, type ReportedHours, reportedTo } from '@domains/timesheets/incident';

interface Question {
  control: FormControl<string | null>;
  label: string;
  placeholder: string;
  /** What is said when it was left out; an answer without it is optional. */
  missing?: string;
  isLong?: boolean;
}

const answer = (rule?: typeof Validators.required) => new FormControl<string | null>(null, rule);

/** The report of something that happened during a session. It goes to the back end with the support hours. */
@Component({
  selector: 'app-incident',
  imports: [
    ButtonComponent,
    DateComponent,
    DialogFrameComponent,
    ForwardedIncidentComponent,
    InputComponent,
    IonInput,
    IonTextarea,
    RadioGroupComponent,
    ReactiveFormsModule,
    TimeComponent,
  ],
  templateUrl: './timesheets-incident.component.html',
  styleUrl: './timesheets-incident.component.scss',
})
export class TimesheetsIncidentComponent {
  private readonly agreementsService = inject(AgreementsService);
  private readonly overlays = inject(OverlaysService);
  /** With what "Done" hands over. */
  readonly closeModal = injectCloseOwnModal<IncidentResult>();
  private readonly showFirstError = injectShowFirstError();

  readonly timesheet = input.required<ReportedHours>();
  /** The report is only read. */
  readonly hideEditButtons = input(false);
  /** When the session began: the day as "05/01/2027", the time as the pickers keep it. */
  readonly startDate = input<string | null>();
  readonly startTime = input<string | null>();

  protected readonly minutes = Array.from({ length: 12 }, (_, index) => index * 5);
  protected readonly latest = dateText(now(), 'picker');
  protected readonly shareOptions: RadioOption[] = [
    { id: true, name: 'YES' },
    { id: false, name: 'NO' },
  ];
  protected readonly organisation = signal<OrganisationTerms | undefined>(undefined);
  protected readonly reportOptions = signal<RadioOption[]>([]);

  protected readonly form = new FormGroup({
    incident_date: new FormControl<DateValue>(null, Validators.required),
    incident_time: new FormControl<DateValue>(null, Validators.required),
    incident_location: answer(),
    incident_who: answer(),
    incident_what: answer(),
    incident_detail: answer(Validators.required),
    incident_actions_take: answer(Validators.required),
    incident_injuries_damage: answer(),
    incident_steps_prevent: answer(),
    incident_witness: answer(),
    incident_already_notified: answer(),
    show_incident_to_client: new FormControl<boolean | null>(null, Validators.required),
    incident_report_to_org: answer(),
  });
  protected readonly controls = this.form.controls;

  protected readonly questions: Question[] = [
    {
      control: this.controls.incident_location,
      label: 'Location of incident (optional)',
      placeholder: "Local park outside the client's house",
    },
    {
      control: this.controls.incident_who,
      label: 'Who was involved? (optional)',
      placeholder: "The client, the client's carer",
    },
    {
      control: this.controls.incident_what,
      label: 'What happened before the incident? (optional)',
      placeholder: 'We decided to go for a walk',
    },
    {
      control: this.controls.incident_detail,
      label: 'What are the details of the incident?',
      placeholder: 'While walking, client tripped and fell over due to uneven ground',
      missing: 'Incident details are required',
      isLong: true,
    },
    {
      control: this.controls.incident_actions_take,
      label: 'What immediate actions did you take?',
      placeholder:
        'I assisted the client and checked them for injuries. The client required first aid so we decided to go back home. The client could not walk back so I called a taxi',
      missing: 'Immediate actions are required',
      isLong: true,
    },
    {
      control: this.controls.incident_injuries_damage,
      label: 'What injuries or damage occured as a result of this incident? (optional)',
      placeholder: 'Their left hand and both knees were grazed',
      isLong: true,
    },
    {
      control: this.controls.incident_steps_prevent,
      label: 'Did you take any steps to minimise the chance of this incident occuring again? (optional)',
      placeholder:
        'In the future, I will ensure that we walk on even ground, and I will make sure the client is wearing appropriate footwear',
      isLong: true,
    },
    {
      control: this.controls.incident_witness,
      label: 'List details of any witnesses including contact numbers if known (optional)',
      placeholder: "The client's daughter was returning home and also saw the incident",
      isLong: true,
    },
    {
      control: this.controls.incident_already_notified,
      label: 'Who else have you notified about this incident? (optional)',
      placeholder: "Zelvo, the client's daughter",
      isLong: true,
    },
  ];

  ionViewWillEnter(): void {
    writeQuietly(() => this.fill());
    void this.loadOrganisation();
  }

  protected async done(): Promise<void> {
    if (this.form.invalid) {
      this.form.markAllAsTouched();
      return this.showFirstError();
    }
    const values = this.form.getRawValue();
    await this.closeModal({
      showIncidentToClient: values.show_incident_to_client,
      incidentReport: {
        incidentDate: dateText(values.incident_date, 'daySent'),
        incidentTime: toTwelveHours(dateText(values.incident_time, 'picker')),
        incidentLocation: values.incident_location,
        incidentWho: values.incident_who,
        incidentWhat: values.incident_what,
        incidentDetail: values.incident_detail,
        incidentActionsTake: values.incident_actions_take,
        incidentInjuriesDamage: values.incident_injuries_damage,
        incidentStepsPrevent: values.incident_steps_prevent,
        incidentWitness: values.incident_witness,
        incidentAlreadyNotified: values.incident_already_notified,
        incidentReportToOrg: values.incident_report_to_org,
      },
    });
  }

  private fill(): void {
    const { incidentReport: report, showIncidentToClient } = this.timesheet();
    this.form.setValue({
      incident_date: dateText(fromDayText(report?.incidentDate || this.startDate()), 'picker') || null,
      incident_time: fromTwelveHours(report?.incidentTime) ?? this.startTime() ?? null,
      incident_location: report?.incidentLocation ?? null,
      incident_who: report?.incidentWho ?? null,
      incident_what: report?.incidentWhat ?? null,
      incident_detail: report?.incidentDetail ?? null,
      incident_actions_take: report?.incidentActionsTake ?? null,
      incident_injuries_damage: report?.incidentInjuriesDamage ?? null,
      incident_steps_prevent: report?.incidentStepsPrevent ?? null,
      incident_witness: report?.incidentWitness ?? null,
      incident_already_notified: report?.incidentAlreadyNotified ?? null,
      show_incident_to_client: showIncidentToClient ?? null,
      incident_report_to_org: report?.incidentReportToOrg ?? null,
    });
  }

  /** Clients with a provider organisation bring one more question. */
  private async loadOrganisation(): Promise<void> {
    try {
      const terms = await this.overlays.busy('Loading...', () =>
        this.agreementsService.getOrganisationTerms(this.timesheet().consumer?.id ?? ''),
      );
      if (!terms?.isClientLinkedToOrg) return;
      this.reportOptions.set([
        { id: 'Yes', name: reportedTo(terms) },
        { id: 'No', name: 'NO' },
      ]);
      this.organisation.set(terms);
      this.controls.incident_report_to_org.setValidators(Validators.required);
      this.controls.incident_report_to_org.updateValueAndValidity();
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Error retrieving organisation information, please retry later.');
    }
  }
}
