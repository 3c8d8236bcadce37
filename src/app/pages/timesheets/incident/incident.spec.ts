import { TestBed } from '@angular/core/testing';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { setClock } from '@core/dates';
import { putModalAround } from '@core/overlays/modal.fixture';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { FirebaseAnalyticsService } from '@core/services/analytics/firebase-analytics.service';
import { AuthService } from '@core/session';
import { vi } from 'vitest';
import { TimesheetsIncidentComponent } from './timesheets-incident.component';
import { ViewIncidentComponent } from './view-incident.component';

const getOrganisationTerms = vi.fn();
const overlays = {
  tellFailure: vi.fn(),
};
let isClient = false;

const organisation = {
  isClientLinkedToOrg: true,
  organisationName: 'Bluegum',
  email: 'care@bluegum.example',
  phoneNumber: '02 5550 1234',
};
const closeModal = vi.fn();
const stored = {
  incidentDate: '05/01/2027',
  incidentTime: '10:40 am',
  incidentDetail: 'A fall.',
  incidentActionsTake: 'Helped.',
  incidentReportToOrg: 'Yes',
};

beforeEach(() => {
  vi.resetAllMocks();
  isClient = false;
  setClock('2027-01-06T12:00:00+11:00');
  getOrganisationTerms.mockResolvedValue(null);
  TestBed.configureTestingModule({
    providers: [
      { provide: AgreementsService, useValue: { getOrganisationTerms } },
      { provide: AuthService, useValue: { userIs: (type: string) => (type === 'consumer') === isClient } },
      { provide: FirebaseAnalyticsService, useValue: { logScreenEvent: vi.fn() } },
      playOverlays(overlays),
    ],
  });
});

afterEach(() => setClock());

async function show(type: typeof TimesheetsIncidentComponent | typeof ViewIncidentComponent, inputs: object) {
  const fixture = TestBed.createComponent<TimesheetsIncidentComponent | ViewIncidentComponent>(type);
  putModalAround(fixture, closeModal);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  fixture.detectChanges();
  fixture.componentInstance.ionViewWillEnter();
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const press = async (label: string) => {
    [...page.querySelectorAll('ion-button')].find(({ textContent }) => textContent.trim() === label)!.click();
    await fixture.whenStable();
  };
  return { fixture, page, press };
}

it('starts with the session, and hands back only what is complete', async () => {
  const { fixture, page, press } = await show(TimesheetsIncidentComponent, {
    timesheet: { consumer: { id: '7' } },
    startDate: '04/01/2027',
    startTime: '2027-01-04T14:30',
  });
  await press('Done');
  expect(page.textContent).toContain('Incident details are required');
  expect(closeModal).not.toHaveBeenCalled();
  const { form } = fixture.componentInstance as unknown as { form: { patchValue(values: object): void } };
  form.patchValue({ incident_detail: 'A fall.', incident_actions_take: 'Helped.', show_incident_to_client: false });
  await press('Done');
  expect(closeModal.mock.lastCall![0]).toMatchObject({
    showIncidentToClient: false,
    incidentReport: {
      incidentDate: '04/01/2027',
      incidentTime: '02:30 pm',
      incidentDetail: 'A fall.',
      incidentReportToOrg: null,
    },
  });
  await press('Cancel');
  expect(closeModal.mock.lastCall).toEqual([undefined]);
});

it('asks about the organisation of a client who has one, and keeps a stored report', async () => {
  getOrganisationTerms.mockResolvedValue(organisation);
  const { page, press } = await show(TimesheetsIncidentComponent, {
    timesheet: { consumer: { id: '7' }, incidentReport: stored, showIncidentToClient: true },
    startDate: '04/01/2027',
  });
  expect(page.textContent).toContain('Yes - I have reported this to Bluegum at care@bluegum.example or 02 5550 1234');
  await press('Done');
  expect(closeModal.mock.lastCall![0]).toMatchObject({ showIncidentToClient: true, incidentReport: stored });
});

it('does without the organisation when nothing is known of it', async () => {
  getOrganisationTerms.mockRejectedValue([]);
  const { press } = await show(TimesheetsIncidentComponent, {
    timesheet: { incidentReport: stored, showIncidentToClient: true },
  });
  expect(overlays.tellFailure).toHaveBeenCalledWith(
    [],
    'Error retrieving organisation information, please retry later.',
  );
  await press('Done');
  expect(closeModal).toHaveBeenCalled();
});

it.each([
  [false, 13],
  [true, 11],
])('to a client: %s, shows %i answers', async (toClient, count) => {
  isClient = toClient;
  getOrganisationTerms.mockResolvedValue({ ...organisation, email: null });
  const { page } = await show(ViewIncidentComponent, {
    timesheet: { incidentReport: stored, showIncidentToClient: true },
  });
  const answers = () =>
    [...page.querySelectorAll('ion-content .white-space-pre-wrap')].map(({ textContent }) => textContent);
  expect(answers()).toHaveLength(count);
  expect(answers().slice(0, 3)).toEqual(['05/01/2027', '10:40 am', '-']);
  if (!toClient) {
    await vi.waitFor(() => expect(answers()).toContain('Yes - I have reported this to Bluegum at 02 5550 1234'));
  }
  expect(getOrganisationTerms).toHaveBeenCalledTimes(toClient ? 0 : 1);
});
