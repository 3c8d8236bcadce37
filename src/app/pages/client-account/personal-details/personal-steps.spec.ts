import { ElementRef, type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AccountService } from '@core/account/account.service';
import { allSteps, personalSteps } from '@domains/client-account/account-steps';
import { ConsumerAccountService } from '@domains/client-account/consumer-account.service';
import { setClock } from '@core/dates';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { PhoneNumberService } from '@domains/phone-numbers/phone-number.service';
import { AuthService } from '@core/session';
import { StepList } from '@shared/step-frame/step-list';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { PersonReceivingSupportComponent } from './person-receiving-support.component';
import { SupportTakePlaceComponent } from './support-take-place.component';

const person = {
  id: '7',
  firstName: 'Finn',
  lastName: 'Doyle',
  preferredName: null,
  gender: 'male',
  birthDate: '2009-03-14T00:00:00+11:00',
  contactPhone: '0491570156',
};
const getConsumerDetails = vi.fn();
const updateConsumerDetails = vi.fn();
const redirectToSpecificPath = vi.fn();
const alert = vi.fn();
const markBannedNumber = vi.fn();

async function open<Page extends { refresh(): Promise<void> }>(page: Type<Page>, user: object): Promise<Page> {
  getConsumerDetails.mockResolvedValue(user);
  const opened = TestBed.runInInjectionContext(() => new page());
  await opened.refresh();
  return opened;
}

beforeEach(() => {
  vi.resetAllMocks();
  setClock('2027-03-13T09:00:00+11:00');
  TestBed.configureTestingModule({
    providers: [
      { provide: AccountService, useValue: {} },
      { provide: AuthService, useValue: { isUserLoggedIn$: of(true) } },
      {
        provide: ConsumerAccountService,
        useFactory: () => ({
          personalDetailsSteps: new StepList(allSteps.personalDetails),
          setPersonalDetailsSteps: vi.fn(),
          getConsumerDetails,
          getConsumerAccountStatus: () => Promise.resolve({ showVerificationMessage: false }),
          updateConsumerDetails,
          redirectToSpecificPath,
        }),
      },
      { provide: ElementRef, useValue: { nativeElement: document.createElement('div') } },
      { provide: NavController, useValue: {} },
      playOverlays({ alert, tellFailure: vi.fn() }),
      { provide: PhoneNumberService, useValue: { markBannedNumber } },
    ],
  });
});
afterEach(() => setClock());

it('asks who holds the account to be an adult, but not whom somebody else will manage it for', async () => {
  const profile = { id: '5', participantRelationship: 'Self', participantAttributes: person };
  const page = await open(PersonReceivingSupportComponent, { profile });
  await page.next();
  expect(alert).toHaveBeenCalledWith(expect.objectContaining({ header: 'Invalid Data' }));
  expect(page.form.controls.birthDate.errors).toEqual({ errorState: true });

  page['redirectToPersonManagingAccountPage']();
  await vi.waitFor(() => expect(redirectToSpecificPath).toHaveBeenCalledWith(expect.stringMatching(/managing/), 2));
  expect(updateConsumerDetails).toHaveBeenCalledExactlyOnceWith({
    firstName: 'Finn',
    lastName: 'Doyle',
    gender: 'male',
    birthDate: '14/03/2009',
    contactPhone: '0491570156',
    primaryEmergencyContact: false,
    profile: {
      id: '5',
      participantRelationship: 'Self',
      participantAttributes: { ...person, preferredName: '', birthDate: '14/03/2009' },
    },
  });
});

it('changes only the person when somebody else holds the account, and keeps the mark of a banned number', async () => {
  const profile = { id: '5', participantRelationship: 'ImmediateFamily', participantAttributes: person };
  const page = await open(PersonReceivingSupportComponent, { profile });
  markBannedNumber.mockImplementationOnce(field => field.setErrors({ bannedPhoneNumber: true }));
  await page.next();
  expect(updateConsumerDetails).not.toHaveBeenCalled();
  expect(page.form.controls.contactPhone.errors).toEqual({ bannedPhoneNumber: true });

  page.form.controls.contactPhone.setValue('0491570157');
  await page.next();
  expect(updateConsumerDetails).toHaveBeenCalledWith({ profile: expect.anything() });
  expect(redirectToSpecificPath).toHaveBeenCalledWith(expect.stringMatching(/managing/), 2);
});

it('saves the suburb that the person sees', async () => {
  const profile = {
    id: '5',
    participantAddressLine1: '1 High Street',
    participantAddressLine2: 'Carlton',
    participantState: 'Victoria',
    participantPostcode: '3053',
  };
  const page = await open(SupportTakePlaceComponent, { profile });
  expect(page.form.value.participantAddressLine2).toBe('Carlton VIC 3053');
  const newtown = { suburb: 'Newtown', state: 'NSW', postcode: '2042', address: 'Newtown NSW 2042' };
  page['suburbChanged']({ ...newtown, post_code_geo_id: '1' });
  await page.next();
  const sent = () => updateConsumerDetails.mock.lastCall?.[0];
  expect(sent()).toMatchObject({ addressLine2: 'Newtown', state: 'New South Wales', postcode: '2042' });

  await page.refresh();
  await page.next();
  expect(sent()).toMatchObject({ addressLine2: 'Carlton', state: 'Victoria', postcode: '3053', profile });
});

it.each([
  ['who manages an own account', { participantRelationship: 'Self', typeOfCare: 'Aged Care' }, ['supportTakePlace']],
  [
    'with somebody who manages it and a plan',
    {
      participantRelationship: 'FriendNeighbour',
      typeOfCare: 'Mental Health',
      behaviourSupportPlan: 'no_behaviour_support',
    },
    ['personManagingAccount', 'supportTakePlace', 'behaviourSupportPlan'],
  ],
])('shows a client %s the steps that count', (_, profile, more) => {
  const steps = personalSteps({
    ...{ id: '1', firstName: 'Maureen', lastName: 'Doyle', contactPhone: '0491570156', birthDate: null },
    profile: { id: '5', participantAttributes: { ...person, contactPhone: '' }, ...profile } as never,
  });
  const shown = steps.filter(({ isShown }) => isShown);
  expect(shown.map(({ key }) => key)).toEqual(['personReceivingSupport', ...more]);
  expect(shown[0]).toMatchObject({ title: "Finn's personal details", isDone: false });
  expect(steps.at(-1)).toMatchObject({ key: 'behaviourSupportPlan', isDone: more.length > 1 });
});
