/*
 * Renders the terms modal with spies for the agreements service, the link opener, the failure
 * message and the closing, then presses buttons by their words. What counts is the result with
 * which the modal closes and what was sent to the back end before. Other tests cover failed
 * recording, contact details and the HTML of the terms. The spies are shared, so they are reset
 * before each test.
 */
import { TestBed } from '@angular/core/testing';
import { AgreementsService, type OrganisationTerms } from '@domains/agreements/agreements.service';
import { putModalAround } from '@core/overlays/modal.fixture';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { UtilityService } from '@core/overlays/utility.service';
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { TermsAndConditionsModalComponent } from './terms-and-conditions-modal.component';

const agreements = { acceptOrCancelUserOrganisationTerm: vi.fn() };
const utility = { openExternalLink: vi.fn() };
const tellFailure = vi.fn();
const closeModal = vi.fn();

/**
 * The image brings a handler along, which must be gone once the terms are rendered.
 */
const terms = {
  id: '5',
  organisationName: 'Harbour Care',
  consumerFirstName: 'Noor',
  contentOfTerms: '<p>Be kind.</p><img src="x" onerror="document.title = \'broken in\'">',
} as OrganisationTerms;

/** It comes with the first answer; the first test must not wait for that. */
beforeAll(() => import('@domains/agreements/agreements.service'));

beforeEach(() => {
  // Clears calls and one-time rejections, which could otherwise reach into the next test. A reset
  // spy gives undefined, which the modal takes as recorded.
  vi.resetAllMocks();
  TestBed.configureTestingModule({
    providers: [
      { provide: AgreementsService, useValue: agreements },
      { provide: UtilityService, useValue: utility },
      playOverlays({ tellFailure }),
    ],
  });
});

async function show(inputs: Record<string, unknown>) {
  const fixture = TestBed.createComponent(TermsAndConditionsModalComponent);
  putModalAround(fixture, closeModal);
  // The inputs of a test come after the default terms and win, even when undefined: that is how a
  // modal without terms is made.
  for (const [name, value] of Object.entries({ terms, ...inputs })) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const press = async (label: string) => {
    const button = [...page.querySelectorAll('ion-button')].find(({ textContent }) => textContent!.trim() === label);
    // Two clicks in a row: while the first answer is being sent, the second must not send another.
    // The exact list of calls in the table test would show it.
    button!.click();
    button!.click();
    await fixture.whenStable();
  };
  return { page, press };
}

// With "add" no answer goes to the back end. With "edit" both do, except that going back from a
// requested agreement just closes.
it.each([
  [{ action: 'add' }, 'Go back', 'cancelled', false],
  [{ action: 'add' }, 'Accept', 'accepted', false],
  [{ action: 'edit' }, 'Not now', 'cancelled', true],
  [{ action: 'edit' }, 'Accept', 'accepted', true],
  [{ action: 'edit', isAgreementRequested: true }, 'Go back', 'cancelled', false],
  [{ action: 'edit', isAgreementRequested: true }, 'Accept', 'accepted', true],
])('%j: "%s" closes with "%s", recorded first: %s', async (inputs, label, result, isRecorded) => {
  await (await show(inputs)).press(label);
  expect(closeModal).toHaveBeenCalledWith(result);
  expect(agreements.acceptOrCancelUserOrganisationTerm.mock.calls).toEqual(isRecorded ? [['5', result]] : []);
});

// Only the first call is rejected: the modal stays open after it, and the second press must still
// go through.
it('counts as accepted only what the back end recorded', async () => {
  const failure = { graphQLErrors: [] };
  agreements.acceptOrCancelUserOrganisationTerm.mockRejectedValueOnce(failure);
  const { press } = await show({ action: 'edit' });
  await press('Accept');
  expect(tellFailure).toHaveBeenCalledWith(failure, 'Error updating the terms status. Please try again later.');
  expect(closeModal).not.toHaveBeenCalled();
  await press('Accept');
  expect(closeModal).toHaveBeenCalledWith('accepted');
});

// An acceptance otherwise waits for its record; the missing terms alone let this one close after a
// failure.
it('closes without terms, of which nothing can be recorded', async () => {
  agreements.acceptOrCancelUserOrganisationTerm.mockRejectedValueOnce({ graphQLErrors: [] });
  await (await show({ terms: undefined })).press('Accept');
  expect(tellFailure).toHaveBeenCalled();
  expect(closeModal).toHaveBeenCalledWith('accepted');
});

it('lets a refusal through even when it could not be recorded', async () => {
  agreements.acceptOrCancelUserOrganisationTerm.mockRejectedValueOnce({ graphQLErrors: [] });
  await (await show({ action: 'edit' })).press('Not now');
  expect(tellFailure).toHaveBeenCalled();
  expect(closeModal).toHaveBeenCalledWith('cancelled');
});

it('names contacts only when there are some, and runs nothing that the terms bring along', async () => {
  const { page } = await show({ action: 'add' });
  expect(page.textContent).toContain('Be kind.');
  expect(page.textContent).not.toContain('contact');
  expect(page.querySelector('app-view-formatted-editor-text img')?.getAttributeNames()).toEqual(['src']);
  const { page: withPhone } = await show({ action: 'add', terms: { ...terms, organisationPhone: '02 5550 1200' } });
  expect(withPhone.textContent).toContain('You MUST review and accept');
  expect(withPhone.textContent).toContain('Phone number: 02 5550 1200');
  expect(withPhone.textContent).not.toContain('Email: ');
});

it('opens the links of the terms outside the app', async () => {
  const contentOfTerms = '<p>See <a href="https://harbour-care.example/plan"><b>the plan</b></a>.</p>';
  const { page } = await show({ terms: { ...terms, contentOfTerms } });
  // The click starts at the bold text inside the link, so the link around it has to be found.
  // dispatchEvent gives false only when a listener prevented the default, here the browser
  // following the link.
  const click = new MouseEvent('click', { bubbles: true, cancelable: true });
  expect(page.querySelector('a b')!.dispatchEvent(click)).toBe(false);
  expect(utility.openExternalLink).toHaveBeenCalledWith('https://harbour-care.example/plan');
});
