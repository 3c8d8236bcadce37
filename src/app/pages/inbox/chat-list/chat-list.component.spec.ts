import { TestBed } from '@angular/core/testing';
import type { ChatChannel, ChatMessage } from '@domains/chat/chat-client';
import { ChatService } from '@domains/chat/chat.service';
import { setClock } from '@core/dates/clock';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { Phone } from '@core/device/phone';
import { AuthService } from '@core/session';
import { of } from 'rxjs';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { ChatListComponent } from './chat-list.component';

const [me, mara] = ['uid-1', 'uid-2'].map(userId => ({ userId, nickname: userId, profileUrl: '' }));
const millis = (text: string) => Date.parse(`${text}+10:00`);
let isMasking: boolean;

beforeEach(() => {
  setClock('2027-06-10T15:00:00+10:00');
  isMasking = false;
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { getUser: () => ({ custom: { user_uid: 'uid-1' } }) } },
      { provide: FeatureFlagFacade, useValue: { isFeatureEnabled$: ([key]: [string]) => of({ [key]: isMasking }) } },
      { provide: ChatService, useValue: {} },
      { provide: Phone, useValue: {} },
    ],
  });
});
afterEach(() => setClock());

function show(lastMessage: Partial<ChatMessage> | null, more: Partial<ChatChannel> = {}) {
  const fixture = TestBed.createComponent(ChatListComponent);
  const message = lastMessage && { customType: 'message', message: '', data: '', sender: mara, ...lastMessage };
  const channel = {
    url: 'channel',
    customType: 'one_on_one',
    members: [me, mara],
    createdAt: millis('2026-03-05T10:00:00'),
    lastMessage: message,
    ...more,
  };
  fixture.componentRef.setInput('channelList', [channel]);
  fixture.componentRef.setInput('sendbirdConnectedUser', me);
  fixture.detectChanges();
  const text = (selector: string) =>
    (fixture.nativeElement as HTMLElement).querySelector(selector)?.textContent.replace(/\s+/g, ' ').trim();
  return { preview: text('.preview'), time: text('.time'), badge: text('ion-badge') };
}

it.each<[Partial<ChatMessage>, string]>([
  [{ message: 'Hi <b>Ana</b>' }, 'Hi <b>Ana</b>'],
  [{ customType: 'job', message: 'For you' }, 'Job shared'],
  [{ customType: 'scheduled_event_invited', sender: me }, 'New planned session'],
  [{ customType: 'scheduled_event_invited', sender: mara }, 'Planned session invite'],
  [{ customType: 'SENDBIRD:SYSTEM_MESSAGE', message: '<p>Thank <b>you</b></p>', sender: undefined }, 'Thank you'],
])('sums up %j', (message, preview) => expect(show(message).preview).toBe(preview));

it('hides phone numbers while that is wanted', () => {
  const shared = { message: 'Call 0412 345 678', data: '{"contains_phone_number":true,"can_mask_phone_number":true}' };
  expect(show(shared).preview).toBe('Call 0412 345 678');
  isMasking = true;
  expect(show(shared).preview).toBe('Call **** *** ***');
});

it('counts what is unread, and tells when somebody wrote last', () => {
  const at = (time: string) => show({ createdAt: millis(time) }).time;
  expect(at('2027-06-10T09:05:00')).toBe('09:05 am');
  expect(at('2027-03-05T09:05:00')).toBe('Mar 5');
  expect(at('2023-03-05T09:05:00')).toBe('Mar 5, 23');
  expect(show(null).time).toBe('Mar 5, 26');
  expect(show({}, { unreadMessageCount: 99 }).badge).toBe('9999 unread messages');
  expect(show({}, { unreadMessageCount: 100 }).badge).toBe('99+100 unread messages');
});
