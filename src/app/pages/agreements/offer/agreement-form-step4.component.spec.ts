import { TestBed } from '@angular/core/testing';
import { AgreementsService } from '@domains/agreements/agreements.service';
import type { OfferedAgreement, SupportTerms } from '@domains/agreements/offer';
import { BrowserPhone } from '@core/device/browser-phone';
import { Phone } from '@core/device/phone';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { putModalAround } from '@core/overlays/modal.fixture';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { EMPTY } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AgreementFormStepfComponent } from './agreement-form-step4.component';
import { OfferDraft } from './offer-draft';

const texts = (termsCancellingSessions = '', more: Partial<SupportTerms> = {}): SupportTerms => ({
  termsCancellingSessions,
  termsChangingSessions: '',
  termsMinimumHours: '',
  termsFeedback: '',
  ...more,
});

let stored: Record<string, (() => unknown) | undefined>;
let organisationTerms: object | null;
let answer: string | undefined;
let failures: number;
let questions: Record<string, unknown>[];

const agreements = {
  getActiveAgreementList: async () => ({ myClients: { nodes: [{ id: 'newest' }, { id: 'last' }] } }),
  getAgreementSupportTermsById: async (id: string) => stored[id]?.(),
  getOtherUser: async () => null,
  getOrganisationTerms: async () => organisationTerms,
};

beforeEach(() => {
  stored = { last: () => ({ supportCancel: 'A day before' }) };
  organisationTerms = null;
  failures = 0;
  questions = [];
  TestBed.configureTestingModule({
    providers: [
      { provide: AgreementsService, useValue: agreements },
      { provide: Phone, useClass: BrowserPhone },
      { provide: FeatureFlagFacade, useValue: { isFeatureEnabled$: () => EMPTY } },
      playOverlays({
        tellFailure: async () => void failures++,
        modal: async (options: { componentProps: Record<string, unknown> }) => {
          questions.push(options.componentProps);
          return { closed: Promise.resolve({ data: answer }) };
        },
      }),
    ],
  });
});

/** Opens the step inside a modal; `send` gives what it closed with. */
async function open(agreement: Partial<OfferedAgreement>, terms?: SupportTerms) {
  const fixture = TestBed.createComponent(AgreementFormStepfComponent);
  const dismiss = vi.fn();
  putModalAround(fixture, dismiss);
  fixture.componentRef.setInput('agreement', { otherUser: { id: '7', accountType: 'Consumer' }, ...agreement });
  const draft = new OfferDraft();
  draft.enter({ terms });
  fixture.componentRef.setInput('draft', draft);
  fixture.detectChanges();
  await new Promise(done => setTimeout(done));
  const step = fixture.componentInstance as unknown as {
    form: { (): SupportTerms; set(terms: SupportTerms): void };
    isPreFilled(): boolean;
    submit(): Promise<void>;
  };
  const send = async () => {
    await step.submit();
    return dismiss.mock.lastCall?.[0] as SupportTerms | undefined;
  };
  return { step, send };
}

describe('The terms that an offer starts from', () => {
  it('are those of the last active agreement', async () => {
    const { step } = await open({});
    expect([step.form(), step.isPreFilled()]).toEqual([texts('A day before'), true]);
  });

  it('are the pending ones of an agreement that is changed', async () => {
    stored['1'] = () => ({ supportCancel: 'Old', agreementAmendment: { supportCancel: 'New' } });
    const { step } = await open({ id: '1', status: 'agreement_amended' });
    expect([step.form(), step.isPreFilled()]).toEqual([texts('New'), false]);
  });

  it('are what was typed before', async () => {
    const { step } = await open({}, texts('Typed'));
    expect(step.form()).toEqual(texts('Typed'));
  });
});

it('never overwrites stored terms that did not load', async () => {
  const refuse = () => {
    throw [];
  };
  stored['1'] = refuse;
  const { step, send } = await open({ id: '1', status: 'initiated' });
  step.form.set(texts('', { termsFeedback: 'Call me' }));
  expect([await send(), failures]).toEqual([undefined, 2]);
  stored['1'] = () => ({ supportCancel: 'Stored', supportFeedback: 'Write to me' });
  expect(await send()).toEqual(texts('Stored', { termsFeedback: 'Call me' }));
});

it.each([
  { hasAgreement: false, status: undefined, answer: 'accepted', action: 'add', isSent: true },
  { hasAgreement: false, status: undefined, answer: 'cancelled', action: 'add', isSent: false },
  { hasAgreement: true, status: 'initiated', answer: 'cancelled', action: 'edit', isSent: true },
  { hasAgreement: true, status: 'initiated', answer: undefined, action: 'edit', isSent: false },
  { hasAgreement: true, status: 'requested', answer: 'cancelled', action: 'edit', isSent: false },
])(
  'asks for the organisation’s terms: $status, $answer',
  async ({ hasAgreement, status, isSent, action, ...given }) => {
    answer = given.answer;
    organisationTerms = { status: 'pending', isShowingTermPopup: true, contentOfTerms: 'Be kind' };
    stored['1'] = () => ({});
    const conversation = { id: '5', hasAgreement, sendbirdChannelDetail: null };
    const { send } = await open({ id: hasAgreement ? '1' : undefined, status, conversation });
    expect(!!(await send())).toBe(isSent);
    expect(questions).toEqual([{ terms: organisationTerms, action, isAgreementRequested: status === 'requested' }]);
  },
);
