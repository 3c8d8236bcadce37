import { ElementRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { ApiService } from '@core/api';
import { NavController } from '@ionic/angular/nav-controller';
import { beforeEach, expect, it, vi } from 'vitest';
import { ConsumerAgeComponent } from './consumer/consumer-age.component';
import type { Answers, ConsumerAnswers } from './register-user';
import { RegisterService } from './register.service';

const api = { get: vi.fn() };
const navController = { navigateForward: vi.fn(), navigateRoot: vi.fn() };
let service: RegisterService;

beforeEach(() => {
  vi.resetAllMocks();
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiService, useValue: api },
      provideRouter([{ path: '**', children: [] }]),
      { provide: NavController, useValue: navController },
      { provide: ElementRef, useValue: { nativeElement: document.body } },
    ],
  });
  service = TestBed.inject(RegisterService);
});

const option = <Id>(id: Id) => ({ id, name: String(id) });

/** Where Continue leads from each step. */
async function walk(step: string, answers: Answers): Promise<string[]> {
  service.resetUser(answers);
  const road = [step];
  while (road.at(-1) !== 'registration-successful') {
    await service.next(road.at(-1)!);
    road.push((navController.navigateForward.mock.lastCall![0] as string[]).at(-1)!);
  }
  return road;
}

const client = (profile: ConsumerAnswers, answers: Answers = {}): Answers => ({
  account_type: 'consumer',
  consumer_profile_attributes: profile,
  ...answers,
});
const end = ['consumer-intended-start', 'hours', 'details', 'preview', 'registration-successful'];
const agedCare = option('Aged Care');

it.each<[string, Answers, string[]]>([
  ['an adult', client({ participant_relationship: 'Self' }), ['age', 'location']],
  [
    'a guardian',
    client({ participant_relationship: 'Self' }, { under18: true }),
    ['age', 'participant-details', 'location'],
  ],
  [
    'a family member of a child',
    client({ participant_relationship: 'ExtendedFamily' }, { under18: true }),
    ['participant-details', 'age', 'location'],
  ],
])('asks %s about the person who receives support', async (_, answers, road) => {
  expect(await walk('who', answers)).toEqual(['who', ...road, 'support-type', 'funding', 'services', ...end]);
});

it.each<[string, Answers, string[]]>([
  ['after surgery', client({ type_of_care: option('Post-Surgery') }), []],
  [
    'NDIS funding',
    client({ type_of_care: option('Other') }, { is_ndis_funded: true }),
    ['funding', 'ndis', 'services'],
  ],
  [
    'aged care without a provider',
    client({
      type_of_care: agedCare,
      current_funding_source: option('Home Care Package'),
      self_managed_home_care_provider: option(false),
    }),
    ['funding', 'home-care-package-provider', 'request-call-from-quillby', 'services'],
  ],
  [
    'aged care with a provider',
    client({
      type_of_care: agedCare,
      current_funding_source: option('Home Care Package'),
      self_managed_home_care_provider: option(true),
    }),
    ['funding', 'home-care-package-provider', 'services'],
  ],
  [
    'aged care that waits for funding',
    client({ type_of_care: agedCare, current_funding_source: option('Waiting For Funding') }),
    ['funding', 'request-call-from-quillby', 'services'],
  ],
  [
    'mental health that waits for funding',
    client({ type_of_care: option('Mental Health'), current_funding_source: option('Waiting For Funding') }),
    ['funding', 'services'],
  ],
])('asks how support is paid for: %s', async (_, answers, road) => {
  expect(await walk('support-type', answers)).toEqual(['support-type', ...road, ...end]);
});

it('sends all answers, those of steps that the road has left out since, too', () => {
  service.resetUser(
    client(
      {
        participant_relationship: 'Self',
        participants_attributes: [{ first_name: 'Tim', last_name: 'Kemp' }],
        type_of_care: option('Post-Surgery'),
        current_funding_source: option('Other'),
        self_managed_home_care_provider: option(false),
        request_call_from_quillby: option(true),
        services_required: ['Nurse'],
        estimated_weekly_support_hour: option('low'),
      },
      { email: 'Mara@Example.com', is_ndis_funded: true, re_captcha: 'token' },
    ),
  );
  const { user } = service.getRegisterUser().getAPIPostData();
  expect(JSON.parse(JSON.stringify(user))).toEqual({
    account_type: 'Consumer',
    email: 'mara@example.com',
    consumer_profile_attributes: {
      participant_relationship: 'Self',
      participants_attributes: [{ first_name: 'Tim', last_name: 'Kemp' }],
      type_of_care: 'Post-Surgery',
      current_funding_source: 'Other',
      self_managed_home_care_provider: false,
      request_call_from_quillby: true,
      services_required: ['Nurse'],
      estimated_weekly_support_hour: 'low',
      funding_source_id: 7,
      age_of_receiver: 199,
    },
  });
  expect(service.get().email).toBe('Mara@Example.com');
});

it('makes a guardian of who needs one, and keeps the child that they have named', async () => {
  const sent = () => service.getRegisterUser().getAPIPostData().user;
  const answer = async (under18: boolean) => {
    const page = TestBed.runInInjectionContext(() => new ConsumerAgeComponent());
    page.answer.setValue(under18);
    await page.continue();
  };
  service.resetUser(client({ participant_relationship: 'Self' }));
  await answer(true);
  const participants_attributes = [{ first_name: 'Tim', last_name: 'Kemp' }];
  service.updateProperties({ consumer_profile_attributes: { participants_attributes } });
  const guardian = { participant_relationship: 'LegalRepresentativeAdvocate', participants_attributes };
  expect(sent()).toMatchObject({ consumer_profile_attributes: { ...guardian, age_of_receiver: 1 } });
  await answer(false);
  expect(sent()).toMatchObject({ consumer_profile_attributes: { ...guardian, age_of_receiver: 199 } });
});

it('keeps earlier answers, but not for another kind of account', async () => {
  await service.updateUserAndContinue({ account_type: 'worker' }, 'worker-type');
  await service.updateUserAndContinue({ carer_profile_attributes: { target_work_amount: option('low') } }, 'location');
  const start = { carer_profile_attributes: { intent_to_start_working: option('unknown') } };
  await service.updateUserAndContinue(start, 'worker-intended-start');
  await service.updateUserAndContinue({ account_type: 'worker' }, 'worker-type');
  expect(service.get().carer_profile_attributes).toEqual({
    target_work_amount: option('low'),
    intent_to_start_working: option('unknown'),
  });

  const who: Answers = { account_type: 'consumer', consumer_profile_attributes: { participant_relationship: 'Self' } };
  await service.updateUserAndContinue(who, 'who');
  expect(service.get()).toEqual(who);
});

it('asks anew about a call after another kind of support', async () => {
  service.resetUser(client({ request_call_from_quillby: option(true) }));
  await service.updateUserAndContinue({ consumer_profile_attributes: { type_of_care: agedCare } }, 'support-type');
  expect(service.get().consumer_profile_attributes).toEqual({ type_of_care: agedCare });
});

it.each([
  ['the record of a good code', () => api.get.mockResolvedValue({ data: { attributes: { voucher_code: 'A' } } }), 'A'],
  ['nothing when the answer has no record', () => api.get.mockResolvedValue({}), undefined],
  ['nothing after a failure', () => api.get.mockRejectedValue(new Error('Not found')), undefined],
])('gives %s', async (_, prepare, code) => {
  prepare();
  expect((await service.checkVoucherValidity('A'))?.voucher_code).toBe(code);
});
