/*
 * Drives the component through its rendered checkboxes and its public form, with the service,
 * analytics and overlays replaced by mocks. Before a test the mocks are reset and the
 * questionnaire is given three questions, one of them inactive. show() then builds the component
 * with a client and returns handles to it, and tick() imitates the checkbox event. The tests
 * follow the section from validation through saving and retrying to what a reader may see.
 */
import { TestBed } from '@angular/core/testing';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { vi } from 'vitest';
import { HealthOrMoodChangeComponent } from './health-or-mood-change.component';

const service = {
  getSupportHealthChangeQuestionnaires: vi.fn(),
  addSupportHealthChangeAnswers: vi.fn(),
  updateSupportHealthChangeAnswers: vi.fn(),
};
const track = vi.fn();
const offerRetry = vi.fn<(failure: unknown, words: string) => Promise<boolean>>();
let isWorker = true;

beforeEach(() => {
  // This also drops mocked results, so the questionnaire has to be given its answer again below.
  vi.resetAllMocks();
  isWorker = true;
  service.getSupportHealthChangeQuestionnaires.mockResolvedValue([
    { id: '1', question: 'Increased pain', active: true },
    { id: '7', question: 'Retired', active: false },
    { id: '8', question: 'Other', active: true },
  ]);
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { userIs: (type: string) => type === 'carer' && isWorker } },
      { provide: AnalyticsService, useValue: { track } },
      { provide: ModalDialogService, useValue: {} },
      playOverlays({ offerRetry }),
      { provide: TimesheetsService, useValue: service },
    ],
  });
});

async function show(inputs: Record<string, unknown> = {}, clientAccountType = 'Independent') {
  const fixture = TestBed.createComponent(HealthOrMoodChangeComponent);
  const client = { isHcpFunded: true, clientAccountType, firstName: 'Joan', fullName: 'Joan Avery', uuid: 'u-1' };
  // Inputs are set before the first wait, so the component starts with them. A client among the
  // inputs replaces the default one, as it is spread later.
  for (const [name, value] of Object.entries({ client, ...inputs })) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const tick = async (name: string, isChecked = true) => {
    const boxes = () => [...page.querySelectorAll('app-checkbox-group ion-checkbox')];
    // The checklist arrives after a promise, so the boxes are looked up anew until one with this
    // name is there.
    const box = await vi.waitUntil(() => boxes().find(box => box.textContent.includes(name)));
    box.dispatchEvent(new CustomEvent('ionChange', { detail: { checked: isChecked } }));
    await fixture.whenStable();
  };
  const { healthMonitoringForm: form } = fixture.componentInstance;
  return { fixture, page, tick, form, section: fixture.componentInstance };
}

it('wants either a described change or the word that there was none', async () => {
  const { form, tick, page } = await show();
  expect(form.valid).toBe(false);
  form.controls.isNoHealthChangeObserved.setValue(true);
  expect(form.valid).toBe(true);

  await tick('Increased pain');
  expect(form.value.isNoHealthChangeObserved).toBe(false);
  // One character short of the minimum of 75, to pin the boundary.
  form.controls.detailObservation.setValue('x'.repeat(74));
  expect(form.valid).toBe(false);
  form.controls.detailObservation.setValue('x'.repeat(75));
  expect(form.valid).toBe(true);

  // With the last tick gone the description is emptied and the word that there was nothing is
  // required again, so the form is invalid.
  await tick('Increased pain', false);
  expect(form.value.detailObservation).toBe('');
  expect(form.valid).toBe(false);
  expect(page.textContent).toContain('No Health and wellbeing notes observed');
  expect(page.textContent).not.toContain('Retired');
});

it('asks for the checklist once, so that no tick is lost', async () => {
  const { fixture, tick, section } = await show();
  await tick('Other');
  // The input goes from undefined to null, which the component treats as the same absence, so it
  // doesn't begin again and the tick on 8 stays.
  fixture.componentRef.setInput('supportHealthChange', null);
  await fixture.whenStable();
  expect(service.getSupportHealthChangeQuestionnaires.mock.calls).toEqual([['hcp']]);
  expect(section.entries().checked).toEqual(['8']);
});

it('saves new answers first, and from then on changes them', async () => {
  const saved = { id: '601', supportHealthChangeAnswers: [{ supportNoteQuestion: 'Other', answer: true }] };
  service.addSupportHealthChangeAnswers.mockResolvedValue(saved);
  const { form, tick, section } = await show({}, 'Coordinator Managed');
  await tick('Other');
  // These 17 characters are under the minimum: saving doesn't look at the form's validity, which
  // is left to the caller.
  form.controls.detailObservation.setValue('Joan slept badly.');
  await section.addOrUpdateSupportHealthChange('8101');
  const input = {
    healthChangeAttributes: {
      eventDeliveryId: '8101',
      healthChangeAdditionalDetails: 'Joan slept badly.',
      shareHealthChangeInformation: null, // others decide that for this client
    },
    answerAttributes: [
      { questionId: '1', answer: false },
      { questionId: '8', answer: true },
    ],
  };
  expect(service.addSupportHealthChangeAnswers).toHaveBeenCalledWith(input);
  expect(track).toHaveBeenCalledWith('Health & Wellbeing Change is Reported', {
    client_uuid: 'u-1',
    session_uuid: '8101',
  });

  service.updateSupportHealthChangeAnswers.mockRejectedValue({ graphQLErrors: [] });
  // The first failure is tried again and the second is let go, hence two updates and two offers.
  // Both carry id 601, which the first save stored.
  offerRetry.mockResolvedValueOnce(true).mockResolvedValueOnce(false);
  await section.addOrUpdateSupportHealthChange('8101');
  expect(service.updateSupportHealthChangeAnswers.mock.calls).toEqual([
    [{ id: '601', ...input }],
    [{ id: '601', ...input }],
  ]);
  expect(offerRetry).toHaveBeenCalledTimes(2);
});

it.each([
  [true, false, 'Increased pain'],
  [false, true, 'Increased pain'],
  [false, false, ''],
])('worker: %s, shared: %s: shows "%s"', async (forWorker, shareHealthChangeInformation, text) => {
  // Has to be set before show(), because the component asks for the user's type once, as it is
  // created.
  isWorker = forWorker;
  const { page } = await show({
    isViewMode: true,
    supportHealthChange: { id: '601', shareHealthChangeInformation, healthChangeAdditionalDetails: 'Her knee.' },
    supportHealthChangeCheckedQuestions: ['Increased pain'],
  });
  expect(page.textContent.trim()).toContain(text);
  if (!text) expect(page.textContent.trim()).toBe('');
});
