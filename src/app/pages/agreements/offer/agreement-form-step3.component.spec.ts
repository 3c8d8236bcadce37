/*
 * Renders the third step with fake services and a fake modal that answers by component. The tests
 * press buttons and type into fields as a worker would, then look at the data the step closes with
 * and at which modals it opened. The shared mocks and the answers map are reset before each test.
 * A test that needs another answer changes the map or usesCategories before pressing the button
 * that leads there.
 */
import { TestBed } from '@angular/core/testing';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { Phone } from '@core/device/phone';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { putModalAround } from '@core/overlays/modal.fixture';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { ProfileSearchService } from '@domains/workers/profile-search.service';
import { beforeEach, expect, it, vi } from 'vitest';
import { AgreementFormStep3Component } from './agreement-form-step3.component';
import { AgreementFormStepfComponent } from './agreement-form-step4.component';
import { OfferDraft } from './offer-draft';
import { AgreementInterruptiveModalComponent } from './rates/agreement-interruptive-modal.component';

/**
 * What the fourth step hands back; the third is expected to merge it into its own result.
 */
const terms = { termsCancellingSessions: 'A day before', termsChangingSessions: '', termsFeedback: '' };
const modal = vi.fn();
const closeModal = vi.fn();
let usesCategories: boolean;
/**
 * Maps a modal component to the data it closes with. A component that is not listed closes with
 * undefined, as if it were dismissed.
 */
let answers: Map<unknown, unknown>;

beforeEach(() => {
  usesCategories = true;
  // By default the worker chooses to go on despite the high rate, and the terms are filled in, so
  // Next runs to the end.
  answers = new Map<unknown, unknown>([
    [AgreementInterruptiveModalComponent, 'continue'],
    [AgreementFormStepfComponent, terms],
  ]);
  closeModal.mockReset();
  // Resetting drops the calls and the implementation of the previous test, so the implementation
  // must be set again here. It looks the answer up on each call, which lets a test alter the map
  // later.
  modal.mockReset().mockImplementation(async ({ component }: { component: unknown }) => ({
    closed: Promise.resolve({ data: answers.get(component) }),
  }));
});

/**
 * An agreed rate as stored, with the price in cents; the step works in dollars, so 5415 becomes
 * 54.15.
 */
const rate = (id: string, rateCents: number, flatRate = false) => ({
  id,
  rateName: `Rate ${id}`,
  rateDescription: null,
  flatRate,
  rateCents,
  rateSchedule: null,
  budgetSupportTypes: [],
});
const agreed = (...agreementRates: object[]) => ({
  id: '9',
  status: 'accepted',
  otherUser: { id: '7', uuid: 'client-uuid', displayName: 'Mara K.' },
  agreementRates,
  travelExpenseFlag: true,
  perKmRateInDollars: 1.2,
});

/**
 * Takes an optional draft so that a second rendering can continue with the entries of the first.
 */
async function show(agreement: object, draft = new OfferDraft()) {
  const agreements = {
    checkShouldDisplayBudgetSupportTypeInformation: async () => usesCategories,
    getBudgetSupportTypes: async () => ({ defaultBudgetSupportTypes: [], availableBudgetSupportTypes: [] }),
    checkIfClientIsBudgetMigrationUser: async () => false,
    // The limit is 60 dollars, and a rate of exactly 60 does not exceed it.
    getRates: async ({ baseRate }: { baseRate: number }) => ({ exceedCapRate: baseRate > 60, capRate: 60 }),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: Phone, useValue: {} },
      { provide: AgreementsService, useValue: agreements },
      { provide: AnalyticsService, useValue: { track: vi.fn() } },
      { provide: FeatureFlagFacade, useValue: { isFeatureEnabled: async () => ({}) } },
      { provide: ModalDialogService, useValue: {} },
      playOverlays({ modal }),
      { provide: ProfileSearchService, useValue: { getWorkerProfileProperties: async () => ({ user: { id: '1' } }) } },
    ],
  });
  const fixture = TestBed.createComponent(AgreementFormStep3Component);
  fixture.componentRef.setInput('agreement', agreement);
  fixture.componentRef.setInput('draft', draft);
  putModalAround(fixture, closeModal);
  const page: HTMLElement = fixture.nativeElement;
  const press = async (name: string) => {
    const words = (button: HTMLElement) => button.textContent.trim();
    // Rates load asynchronously, so this retries until the page is ready. It clicks the first
    // button whose text starts with the name, which for 'Delete' is that of the first rate.
    await vi.waitFor(() => {
      expect(page.textContent).toContain('Add another rate');
      const buttons = [...page.querySelectorAll<HTMLElement>('ion-button')];
      buttons.find(button => words(button).startsWith(name))!.click();
    });
    await fixture.whenStable();
  };
  const type = (name: string, text: string) => {
    const label = [...page.querySelectorAll('label, [id]')].find(({ textContent }) => textContent.trim() === name)!;
    // aria-labelledby may hold several ids separated by spaces; ~= matches one of them as a whole
    // word.
    const field = page.querySelector<HTMLInputElement>(`[aria-labelledby~="${label.id}"]`)!;
    field.value = text;
    // Setting value in code fires no event, so the input event is sent by hand, and it bubbles to
    // reach listeners further up.
    field.dispatchEvent(new Event('input', { bubbles: true }));
  };
  return { fixture, press, type, opened: () => modal.mock.calls.map(([{ component }]) => component) };
}

it('hands back what was agreed when nothing was touched', async () => {
  const { press } = await show(agreed(rate('1', 5415)));
  await press('Next');
  await vi.waitFor(() => expect(closeModal).toHaveBeenCalledOnce());
  // The result joins the rates and travel costs of this step with the terms from the next. 5415
  // cents come back as 54.15.
  expect(closeModal.mock.lastCall![0]).toMatchObject({
    rates: [{ id: '1', rateDollars: 54.15, _destroy: false, rateScheduleAttributes: { weekday: false } }],
    is_travel_expense: true,
    per_km_travel_rate: 1.2,
    ...terms,
  });
});

it('begins with what was entered before the worker went back', async () => {
  const draft = new OfferDraft();
  const agreement = agreed(rate('1', 5415));
  const first = await show(agreement, draft);
  await first.press('Next');
  // Typed after Next, so these edits reach the draft without another submit.
  first.type('Agreed hourly rate', '54.150');
  expect(draft.isChanged()).toBe(false); // the same price in other digits
  first.type('Agreed hourly rate', '44.55');
  first.type('Per kilometre rate', '0.85');
  expect(draft.isChanged()).toBe(true);
  first.fixture.destroy();
  closeModal.mockReset();

  // show configures the testing module again, which Angular refuses once it has been used, so it
  // is reset first. The draft is the one thing carried over.
  TestBed.resetTestingModule();
  const { press } = await show(agreement, draft);
  await press('Next');
  await vi.waitFor(() => expect(closeModal).toHaveBeenCalledOnce());
  expect(closeModal.mock.lastCall![0]).toMatchObject({
    rates: [{ id: '1', rateName: 'Rate 1', rateDollars: 44.55 }],
    is_travel_expense: true,
    per_km_travel_rate: 0.85,
  });
});

// The rate of 7000 cents is 70 dollars, above the limit of 60, and asks for a reason. The flat
// rate is 700 dollars and still does not, nor does the same hourly rate when the client has no
// service categories. In all three cases the fourth step is reached.
it.each([
  ['an hourly rate above the limit', [rate('1', 7000)], true, true],
  ['a flat rate', [rate('1', 70_000, true)], true, false],
  ['a client without service categories', [rate('1', 7000)], false, false],
])('for %s, whether the reason is asked for', async (_, rates, hasCategories, isAsked) => {
  usesCategories = hasCategories;
  const { press, opened } = await show(agreed(...rates));
  await press('Next');
  await vi.waitFor(() => expect(opened()).toContain(AgreementFormStepfComponent));
  expect(opened().includes(AgreementInterruptiveModalComponent)).toBe(isAsked);
});

it('a deleted rate needs no reason, and one that is to be changed keeps the step', async () => {
  const { press, opened } = await show(agreed(rate('1', 7000), rate('2', 8000)));
  // The reason modal closes without 'continue', which must stop the step from going on to the
  // terms.
  answers.set(AgreementInterruptiveModalComponent, undefined);
  await press('Delete');
  await press('Next');
  await vi.waitFor(() => expect(opened()).toEqual([AgreementInterruptiveModalComponent]));
  // Both rates are above 60, but the deleted one of 70 dollars is absent; just the 8000 cents of
  // Rate 2 appear, as 80.
  expect(modal.mock.lastCall![0].componentProps.exceededCapRates).toEqual([
    { name: 'Rate 2', amount: 80, ndisMaxAmount: 60 },
  ]);
  expect(closeModal).not.toHaveBeenCalled();
});
