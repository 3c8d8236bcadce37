import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ConsumerAccountService } from '@domains/client-account/consumer-account.service';
import { paymentSteps } from '@domains/client-account/account-steps';
import { playOverlays } from '@core/overlays/overlays.fixture';
import type { AlertOptions } from '@core/overlays/overlays.service';
import { AuthService } from '@core/session';
import { StepList } from '@shared/step-frame/step-list';
import { environment } from '@env';
import { NavController } from '@ionic/angular/nav-controller';
import { BehaviorSubject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { CreditCardComponent } from './credit-card.component';
import { PaymentFundingInformationComponent } from './funding-information.component';
import { PaymentInvoiceComponent } from './invoice.component';
import { letterOf } from './ndis-letter.component';
import { stepMarks } from './step-marks';

type Record = Parameters<typeof stepMarks>[1];

const service = {
  getConsumerDetails: vi.fn(),
  updateConsumerDetails: vi.fn(),
  isPaymentTokenFingerprintValid: vi.fn(),
  redirectToSpecificPath: vi.fn(),
  checkConsumerOnboardingStatus: vi.fn(),
  paymentDetailsSteps: undefined as unknown as StepList,
  setPaymentDetailsSteps: (user: Record) => service.paymentDetailsSteps.build(paymentSteps(user.profile)),
};
let told: string[];
let user: Partial<Record>;

beforeEach(() => {
  vi.resetAllMocks();
  told = [];
  service.getConsumerDetails.mockImplementation(async () => user);
  service.updateConsumerDetails.mockResolvedValue({});
  const overlays = {
    alert: async ({ message }: AlertOptions) => void told.push(String(message)),
    tellFailure: async () => void told.push('failure'),
  };
  const auth = {
    isUserLoggedIn$: new BehaviorSubject(true),
    getUser: () => ({ custom: { email: 'kerry@example.com' } }),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: auth },
      { provide: ConsumerAccountService, useValue: service },
      { provide: NavController, useValue: { navigateBack: vi.fn() } },
      playOverlays(overlays),
    ],
  });
});

async function open<Page extends { ionViewWillEnter(): void; isFilled(): boolean }>(
  page: Type<Page>,
  record: object,
): Promise<Page> {
  user = record;
  TestBed.overrideComponent(page, { set: { template: '', imports: [], styles: [], styleUrl: undefined } });
  service.paymentDetailsSteps = TestBed.runInInjectionContext(() => new StepList(paymentSteps()));
  const { componentInstance } = TestBed.createComponent(page);
  componentInstance.ionViewWillEnter();
  await vi.waitFor(() => expect(componentInstance.isFilled()).toBe(true));
  return componentInstance;
}

describe('the card', () => {
  let giveCard: (token: string) => void;

  beforeEach(() => {
    environment.environmentName = 'production';
    globalThis.SpreedlyExpress = {
      init: vi.fn(),
      openView: vi.fn(),
      unload: vi.fn(),
      onPaymentMethod: handler => (giveCard = handler),
    };
  });

  it('is saved once it is checked, and what is said about an older one touches no newer one', async () => {
    const page = await open(CreditCardComponent, { paymentToken: 'saved', profile: { id: '7', authoriseCc: true } });
    const { paymentToken } = page['form'].controls;
    const answers: ((isValid: boolean) => void)[] = [];
    service.isPaymentTokenFingerprintValid.mockImplementation(() => new Promise(answer => answers.push(answer)));
    giveCard('older');
    giveCard('newer');
    answers[0]!(false);
    answers[1]!(true);
    await vi.waitFor(() => expect(service.updateConsumerDetails).toHaveBeenCalledOnce());
    expect([paymentToken.value, paymentToken.valid]).toEqual(['newer', true]);
    expect(service.updateConsumerDetails.mock.lastCall![0]).toMatchObject({
      paymentToken: 'newer',
      profile: { id: '7', paymentMethodCode: 'credit_card', ndisNumber: null, invoiceEmailsCc: [] },
    });
  });

  it('that was given up while it was checked is not saved', async () => {
    const page = await open(CreditCardComponent, { paymentToken: 'saved', profile: { id: '7', authoriseCc: true } });
    let answer = (_: boolean) => {};
    service.isPaymentTokenFingerprintValid.mockReturnValue(new Promise(resolve => (answer = resolve)));
    giveCard('given up');
    page.ionViewWillLeave();
    answer(true);
    await page['checking'];
    expect(service.updateConsumerDetails).not.toHaveBeenCalled();
  });

  it('that could not be checked gives way to the last good one', async () => {
    const page = await open(CreditCardComponent, { paymentToken: 'saved', profile: { id: '7', authoriseCc: true } });
    service.isPaymentTokenFingerprintValid.mockRejectedValue([]);
    giveCard('unchecked');
    await page.next();
    expect(told).toEqual(['failure']);
    expect(service.updateConsumerDetails.mock.lastCall![0].paymentToken).toBe('saved');
  });
});

describe('the funding', () => {
  it('asks only what follows, and forgets the answers to what is no longer asked', async () => {
    const page = await open(PaymentFundingInformationComponent, {
      profile: { id: '7', paymentMethodCode: 'invoice', fundingSourceCode: 'ndis_plan_managed' },
    });
    const { has_govt_funding, funding_source_id, funding_source_code, payment_options } =
      page['paymentFundForm'].controls;
    expect(page['buildFundingWording']()).toMatch(/send it to your plan manager for payment$/);
    funding_source_id.setValue('home_care_package');
    expect([funding_source_code.value, funding_source_code.enabled]).toEqual([null, false]);
    has_govt_funding.setValue(false);
    expect([funding_source_id.value, page['paymentFundForm'].valid]).toEqual([null, false]);
    payment_options.setValue('direct_debit');
    user = { profile: { paymentMethodCode: 'direct_debit', participantRelationship: 'Self' } } as Partial<Record>;
    await page.next();
    expect(service.updateConsumerDetails).toHaveBeenCalledWith({
      profile: { id: '7', paymentMethodCode: 'direct_debit', fundingSourceCode: '' },
    });
    expect(service.redirectToSpecificPath.mock.calls).toEqual([['/client-account/payment-details/how-to-verify', 2]]);
  });

  it('offers a plan that the agency manages only to those whose coordinator uses one', async () => {
    const profile = { id: '7', paymentMethodCode: 'invoice', fundingSourceCode: 'ndis_agency_managed' };
    const page = await open(PaymentFundingInformationComponent, { profile });
    expect(page['paymentFundForm'].value.funding_source_code).toBeNull();
    user = { profile: { ...profile, coordinatorNdisAgencyManaged: true } } as Partial<Record>;
    await page.refresh();
    await page.refresh();
    expect(page['questions']().at(-1)!.options).toHaveLength(3);
    expect(page['paymentFundForm'].value.funding_source_code).toBe('ndis_agency_managed');
  });
});

it('needs a recipient only of those who pay their invoices themselves, and sends no empty one', async () => {
  const profile = { id: '7', paymentMethodCode: 'invoice', fundingSourceCode: 'ndis_self_managed' };
  const page = await open(PaymentInvoiceComponent, { profile });
  const { firstEmail, secondEmail } = page['invoiceForm'].controls;
  expect(firstEmail.value).toBe('kerry@example.com');
  firstEmail.setValue('');
  await page.next();
  expect(told).toEqual(['Please fill in highlighted fields']);
  user = { profile: { ...profile, fundingSourceCode: 'other' } } as Partial<Record>;
  await page.refresh();
  secondEmail.setValue('books@example.com');
  await page.next();
  expect(service.updateConsumerDetails.mock.lastCall![0].profile.invoiceEmailsCc).toEqual(['books@example.com']);
  expect(service.checkConsumerOnboardingStatus).toHaveBeenCalledOnce();
});

it.each<[string, object, boolean, string]>([
  ['nothing', {}, false, ''],
  ['funding without a source', { paymentMethodCode: 'invoice', fundingSourceCode: '' }, false, ''],
  [
    'other funding',
    { paymentMethodCode: 'invoice', fundingSourceCode: 'other' },
    false,
    'fundingInfo verifyPayment invoicing',
  ],
  [
    'an organisation asked for',
    { paymentMethodCode: 'invoice', fundingSourceCode: 'ndis_plan_managed', organisationRequest: {} },
    false,
    'fundingInfo verifyPayment fundingPlanManager invoicing',
  ],
  [
    'a signed form, but no account',
    { paymentMethodCode: 'direct_debit', participantRelationship: 'Self' },
    true,
    'paymentInformation authorisationForm uploadAuthorisationForm invoicing',
  ],
])('marks the steps that are complete with %s', (_, profile, isSigned, expected) => {
  const record = { profile } as Record;
  const forms = { directDebitUploadFile: isSigned ? 'form.pdf' : '', powerOfAttorneyFile: '' };
  const marks = [...stepMarks(paymentSteps(record.profile), record, forms)];
  expect(marks.flatMap(([key, isDone]) => (isDone ? [key] : [])).join(' ')).toBe(expected);
});

it.each([
  ['no page', '', 'document-2'],
  ['the first page', '2', 'document-2 document-3'],
  ['both pages', '23', 'document-2 document-3'],
  ['the second page', '3', 'document-3 document-2'],
])('shows places for the pages of a letter with %s', (_, stored, expected) => {
  const places = ['1', '2', '3'].map(number => ({
    sort_value: `document-${number}`,
    file_url: stored.includes(number) ? 'page.pdf' : undefined,
  }));
  const { pages } = letterOf(places);
  expect(pages.map(({ sort_value }) => sort_value).join(' ')).toBe(expected);
});
