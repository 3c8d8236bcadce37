import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, it } from 'vitest';
import { ApiService } from '@core/api';
import { ChatService } from '../chat/chat.service';
import { playOverlays } from '@core/overlays/overlays.fixture';
import type { AlertOptions } from '@core/overlays/overlays.service';
import { UtilityService } from '@core/overlays/utility.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { AgreementsService } from './agreements.service';

let answer: () => unknown;
let haveBothWritten: boolean;
let alerts: AlertOptions[];
let service: AgreementsService;

const ask = async () => answer();
/** Knows of no messages before it is open. */
const chat = {
  isOpen: false,
  connectUserToSendBird: async () => void (chat.isOpen = true),
  isMessagesExchanged: async () => chat.isOpen && haveBothWritten,
};

beforeEach(() => {
  haveBothWritten = true;
  chat.isOpen = false;
  alerts = [];
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiService, useValue: { gqlQuery: ask, gqlMutation: ask } },
      { provide: AuthService, useValue: { userIs: () => true } },
      { provide: AnalyticsService, useValue: {} },
      { provide: UtilityService, useValue: {} },
      { provide: ChatService, useValue: chat },
      playOverlays({ alert: async (alert: AlertOptions) => void alerts.push(alert) }),
    ],
  });
  service = TestBed.inject(AgreementsService);
});

it('tells lists of a change before its caller goes on, also of one that may have been made', async () => {
  const log: string[] = [];
  service.changes.all$.subscribe(() => log.push('refresh'));
  answer = () => ({});
  await service.destroy({ id: '1' }).then(() => log.push('done'));
  answer = () => {
    throw new Error('refused');
  };
  await service.acceptOfferOrAmendments({ id: '1' }).catch(() => log.push('failed'));
  expect(log).toEqual(['refresh', 'done', 'refresh', 'failed']);
});

it('puts the travel of the pending changes beside their other values', async () => {
  const answers = [
    { agreement: { id: '1', otherUser: { id: '7', uuid: 'a' } } },
    { agreement: { agreementAmendment: { agreedService: 'New' } } },
    {
      agreement: {
        agreementAmendment: { perKmRateInDollars: 1.2 },
        otherUser: { disablePerKmTravel: true, uuid: 'a' },
      },
    },
  ];
  answer = () => answers.shift();
  expect(await service.getEditableAgreement('1')).toEqual({
    id: '1',
    otherUser: { id: '7', uuid: 'a', disablePerKmTravel: true },
    agreementAmendment: { agreedService: 'New', perKmRateInDollars: 1.2 },
  });
});

it.each([
  { isAllowed: true, hasWritten: true, message: undefined, buttons: undefined },
  { isAllowed: true, hasWritten: false, message: expect.stringContaining('the client respond'), buttons: 1 },
  { isAllowed: false, hasWritten: true, message: 'Not yet', link: '/checklist', buttons: 2 },
  { isAllowed: false, hasWritten: true, message: 'Not yet', buttons: 1 },
])('says why no agreement can be offered: $message', async ({ isAllowed, hasWritten, message, link, buttons }) => {
  haveBothWritten = hasWritten;
  const errors = isAllowed ? [] : [{ errorMessage: 'Not yet', moreInfoLink: link ?? null }];
  answer = () => ({ conversationDetails: { allowedActions: { createAgreement: { isAllowed, errors } } } });
  const permission = await service.canCreateAgreement('501');
  expect(permission.isAllowed).toBe(!message);
  expect(alerts.map(alert => [alert.message, alert.buttons?.length])).toEqual(message ? [[message, buttons]] : []);
});

it('never stops a screen that asks for service categories', async () => {
  answer = () => {
    throw new Error('refused');
  };
  const agreement = { otherUser: { id: '7' } };
  expect(await service.checkShouldDisplayBudgetSupportTypeInformation(agreement)).toBe(false);
  expect(await service.checkShouldDisplayBudgetSupportTypeInformation()).toBe(false);
});
