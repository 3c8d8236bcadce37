import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Phone } from '@core/device/phone';
import { UserFeedbackService } from './user-feedback.service';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { putModalAround } from '@core/overlays/modal.fixture';
import { playOverlays } from '@core/overlays/overlays.fixture';
import type { AlertOptions } from '@core/overlays/overlays.service';
import { AuthService } from '@core/session';
import { beforeEach, expect, it, vi } from 'vitest';
import { UserExperienceConfirmationModalComponent } from './user-experience-confirmation-modal.component';
import { UserExperienceFeedbackModalComponent } from './user-experience-feedback-modal.component';
import { UserExperienceImprovementFeedbackModalComponent } from './user-experience-improvement-feedback-modal.component';

/** All that happened, in its order. */
let log: string[];
const storeUserFeedback = vi.fn();
const closeModal = vi.fn();
const auth = { sessionNumber: 1, inThisSession: (answer: Promise<unknown>) => answer };
const nameOf = (component: Type<unknown>) => component.name.replace(/^_|Component$/g, '');

beforeEach(() => {
  log = [];
  storeUserFeedback.mockReset().mockImplementation(async ({ attributes: { response, feedback } }) => {
    log.push(`record ${response}${feedback ? `: ${feedback}` : ''}`);
  });
  const tell = (text: string) => async () => void log.push(text);
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: auth },
      { provide: Phone, useValue: { askForReview: tell('ask the store') } },
      { provide: UserFeedbackService, useValue: { storeUserFeedback } },
      {
        provide: ModalDialogService,
        useValue: {
          addDialogToQueue: (options: { component: Type<unknown> }) => log.push(`queue ${nameOf(options.component)}`),
        },
      },
      playOverlays({
        alert: async ({ message }: AlertOptions) => void log.push(`alert ${message as string}`),
        modal: async (options: { component: Type<unknown> }) => void log.push(`open ${nameOf(options.component)}`),
      }),
    ],
  });
});

async function open(type: Type<unknown>) {
  const fixture = TestBed.createComponent(type);
  putModalAround(fixture, closeModal);
  closeModal.mockImplementation(async () => {
    log.push('close');
    fixture.destroy();
  });
  await fixture.whenStable();
  const modal: HTMLElement = fixture.nativeElement;
  return {
    modal,
    async press(name: string, times = 1) {
      // The kit takes the name of a button without words over into its own element.
      const button =
        name === 'close'
          ? modal.querySelector<HTMLElement>('app-modal-back ion-button')
          : [...modal.querySelectorAll('ion-button')].find(({ textContent }) => textContent!.trim() === name);
      for (let press = 0; press < times; press++) button!.click();
      await fixture.whenStable();
    },
    async submit(times = 1) {
      for (let press = 0; press < times; press++) modal.querySelector('form')!.dispatchEvent(new Event('submit'));
      await fixture.whenStable();
    },
    async type(text: string) {
      const field = modal.querySelector('ion-textarea')!;
      field.value = text;
      field.dispatchEvent(new CustomEvent('ionInput', { detail: { value: text }, bubbles: true }));
      await fixture.whenStable();
    },
  };
}

const fail = () =>
  storeUserFeedback.mockRejectedValueOnce({
    graphQLErrors: [{ message: 'Too late', extensions: { display_message: true } }],
  });

it.each([
  ['Yes', false, ['record positive', 'ask the store', 'close']],
  ['Yes', true, ['alert Too late', 'close']],
  ['No', false, ['close', 'open UserExperienceImprovementFeedbackModal']],
  ['close', false, ['close']],
])('asked how they like the app, "%s" (recording fails: %s) leads to %j', async (answer, fails, steps) => {
  if (fails) fail();
  await (await open(UserExperienceFeedbackModalComponent)).press(answer, answer === 'close' ? 1 : 2);
  expect(log).toEqual(steps);
});

it.each([
  ['Dismiss', false, ['record negative', 'close']],
  ['Dismiss', true, ['alert Too late', 'close']],
  ['close', false, ['close', 'record negative']],
])('asked what to improve, "%s" (recording fails: %s) leads to %j', async (answer, fails, steps) => {
  if (fails) fail();
  const { press, type } = await open(UserExperienceImprovementFeedbackModalComponent);
  await type('A text that nobody asked to send.');
  await press(answer);
  expect(log).toEqual(steps);
});

it('takes a sign-out for no answer', async () => {
  await open(UserExperienceImprovementFeedbackModalComponent);
  auth.sessionNumber++;
  await closeModal();
  expect(log).toEqual(['close']);
});

it.each([
  ['', "Feedback can't be blank"],
  [' '.repeat(30), "Feedback can't be blank"],
  ['x'.repeat(24), 'Enter min 25 characters.'],
])('keeps %j to itself and says: %s', async (text, warning) => {
  const { modal, submit, type } = await open(UserExperienceImprovementFeedbackModalComponent);
  await type(text);
  await submit();
  expect(modal.querySelector('form')!.classList).toContain('submitted');
  expect(modal.querySelector('.warn')!.textContent).toBe(warning);
  expect(modal.querySelector('.misc')!.textContent).toContain(`${text.length}/1500`);
  expect(log).toEqual([]);
});

it('keeps the text of who could not send it, and thanks who could', async () => {
  const { modal, submit, type } = await open(UserExperienceImprovementFeedbackModalComponent);
  await type('  Larger buttons would help me.  ');
  fail();
  await submit();
  expect(log.splice(0)).toEqual(['alert Too late']);
  expect(modal.querySelector('ion-textarea')!.value).toBe('  Larger buttons would help me.  ');
  await submit(2);
  expect(log.splice(0)).toEqual([
    'record negative: Larger buttons would help me.',
    'close',
    'queue UserExperienceConfirmationModal',
  ]);
  await (await open(UserExperienceConfirmationModalComponent)).press('Done');
  expect(log).toEqual(['close']);
});
