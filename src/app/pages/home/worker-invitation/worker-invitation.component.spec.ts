import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { RequestEndedError } from '@core/api';
import { Phone } from '@core/device/phone';
import { InvitationsService } from '@domains/invitations/invitations.service';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { AuthService } from '@core/session';
import { beforeEach, expect, it, vi } from 'vitest';
import { type InvitationData, WorkerInvitationComponent } from './worker-invitation.component';

const invitations = { accept: vi.fn(), decline: vi.fn() };
const alert = vi.fn(async () => ({ element: {} }));
const overlays = {
  alert,
};
const answered = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  TestBed.configureTestingModule({
    providers: [
      { provide: InvitationsService, useValue: invitations },
      playOverlays(overlays),
      { provide: Phone, useValue: {} },
    ],
  });
});

async function show(accountType: string, data: InvitationData): Promise<ComponentFixture<WorkerInvitationComponent>> {
  TestBed.overrideProvider(AuthService, { useValue: { userIs: (type: string) => type === accountType } });
  const fixture = TestBed.createComponent(WorkerInvitationComponent);
  fixture.componentRef.setInput('invitationData', data);
  fixture.componentInstance.onInviteAction.subscribe(answered);
  await fixture.whenStable();
  return fixture;
}

it.each([
  ['Carer', { senderFullName: 'nadia haidar', status: 'SENT' }, 'Nadia Haidar', ['Decline', 'Accept'], undefined],
  ['Carer', { senderFullName: 'Nadia Haidar', status: 'accepted' }, 'Nadia Haidar', [], 'Accepted'],
  ['Consumer', { receiverFullName: 'Ana Torres', status: 'sent' }, 'Ana Torres', [], 'Sent'],
])('shows a %s with %j the other person and what is to do', async (accountType, data, name, buttons, chip) => {
  const element = (await show(accountType, data)).nativeElement as HTMLElement;
  expect(element.querySelector('strong')!.textContent).toBe(name);
  expect([...element.querySelectorAll('zelvo-button')].map(({ textContent }) => textContent!.trim())).toEqual(buttons);
  expect(element.querySelector('ion-chip')?.textContent).toBe(chip);
});

const failed = 'Error processing job post. Please try again later. If problem persists please contact Zelvo';

it.each([
  ['accept', async () => ({ status: 200 }), 'Invitation accepted', true],
  ['decline', async () => ({ status: 200 }), 'Invitation declined', true],
  ['accept', async () => ({ status: 204 }), failed, false],
  ['decline', () => Promise.reject(new Error('Out of order')), failed, false],
  ['accept', () => Promise.reject(new RequestEndedError()), undefined, false],
] as const)('after "%s" (%s) the worker reads "%s"', async (action, answer, message, isAnswered) => {
  invitations[action].mockImplementation(answer);
  const { nativeElement } = await show('Carer', { uuid: 'abc', senderFullName: 'Nadia Haidar', status: 'sent' });
  const buttons = (nativeElement as HTMLElement).querySelectorAll<HTMLElement>('zelvo-button ion-button');
  const button = buttons[action === 'accept' ? 1 : 0]!;
  button.click();
  button.click();
  await vi.waitFor(() => expect(alert).toHaveBeenCalledTimes(message ? 1 : 0));
  await new Promise(done => setTimeout(done));
  expect(invitations[action].mock.calls).toEqual([['abc']]);
  if (message) expect(alert).toHaveBeenCalledWith(expect.objectContaining({ message }));
  expect(answered.mock.calls).toEqual(isAnswered ? [['abc']] : []);
});
