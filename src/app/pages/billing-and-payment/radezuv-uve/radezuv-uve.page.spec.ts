import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { AccountService } from '@core/account/account.service';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { UtilityService } from '@core/overlays/utility.service';
import { ProfileBuildingService } from '@domains/workers/profile-building.service';
import { expect, it, vi } from 'vitest';
import { RadezuvUvePage } from './radezuv-uve.page';

const send = vi.fn();
const tellFailure = vi.fn();

async function open(radezuvUveOffer?: object) {
  TestBed.configureTestingModule({
    providers: [
      { provide: AccountService, useValue: { account: async () => ({ radezuvUveOffer }) } },
      { provide: ProfileBuildingService, useValue: { updateProfileBuildingDetails: send } },
      playOverlays({ tellFailure, alert: async () => {} }),
      { provide: UtilityService, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(RadezuvUvePage);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const toggle = page.querySelector('ion-toggle');
  return {
    page,
    toggle,
    turn: async (checked: boolean) => {
      toggle!.checked = checked;
      toggle!.dispatchEvent(new CustomEvent('ionChange', { detail: { checked } }));
      await fixture.whenStable();
    },
  };
}

it.each([
  ['opted_in', true],
  ['opted_out', false],
  ['offered', false],
  [undefined, false],
])('an offer that is %s opens with the switch on: %s', async (status, isOn) => {
  const { toggle } = await open({ status });
  expect(toggle!.checked).toBe(isOn);
  expect(send).not.toHaveBeenCalled();
});

it('the switch never shows what the back end refused', async () => {
  const { page, toggle, turn } = await open({ status: 'opted_in', suspendedClients: [{ fullName: 'Colin Frost' }] });
  expect(page.textContent).toContain('Colin Frost');
  send.mockRejectedValueOnce([]);
  await turn(false);
  expect([toggle!.checked, toggle!.disabled]).toEqual([true, false]);
  expect(tellFailure).toHaveBeenCalledOnce();
  expect(page.textContent).toContain('10-Vez Oviduzid is on');
  send.mockResolvedValueOnce({});
  await turn(false);
  expect(toggle!.checked).toBe(false);
  expect(page.textContent).not.toContain('Colin Frost');
  expect(send.mock.calls).toEqual(
    Array(2).fill([{ userAttributes: { radezuvUveOfferAttributes: { status: 'opted_out' } } }]),
  );
});

it('the switch stays where it was turned when only the answer was lost', async () => {
  const offer = { status: 'opted_in' };
  const { toggle, turn } = await open(offer);
  send.mockImplementationOnce(async () => {
    offer.status = 'opted_out';
    throw new HttpErrorResponse({ status: 0 });
  });
  await turn(false);
  expect([toggle!.checked, toggle!.disabled]).toEqual([false, false]);
});

it('a suspended worker has no switch', async () => {
  const { page, toggle } = await open({ status: 'suspended' });
  expect(toggle).toBeNull();
  expect(page.textContent).toContain('unavailable to you at this time');
});
