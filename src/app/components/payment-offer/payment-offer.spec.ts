import { TestBed } from '@angular/core/testing';
import { Phone } from '@core/device/phone';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { PaymentOfferSuspensionComponent } from './payment-offer-suspension.component';
import { PaymentOfferWarningComponent } from '@pages/timesheets/offer/payment-offer-warning.component';

beforeEach(() => TestBed.configureTestingModule({ providers: [{ provide: Phone, useValue: {} }, playOverlays()] }));

/** What is read from top to bottom, a line each. */
async function read(
  component: typeof PaymentOfferSuspensionComponent | typeof PaymentOfferWarningComponent,
  inputs: object,
) {
  const fixture = TestBed.createComponent<unknown>(component);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const lines = (fixture.nativeElement as HTMLElement).querySelectorAll('p, li, zelvo-button, zelvo-heading');
  return [...lines].map(line => line.textContent!.replace(/\s+/g, ' ').trim());
}

it('tells of a suspension what was found, what to do and what it means', async () => {
  const lines = await read(PaymentOfferSuspensionComponent, {
    suspensionReason: 'client_unresponsive_to_zelvo_communication',
  });
  expect(lines[0]).toBe("We couldn't reach 1 or more of your clients about payment of previous invoices.");
  expect(lines.slice(1).filter(line => line.length < 45)).toEqual([
    'Actions',
    'Contact us',
    'What this means for your payments',
    "Zelvo's regular payment terms",
  ]);
});

it('speaks of one client when one payment is declined, and only of the reason in a warning', async () => {
  const suspensionReason = 'client_unresponsive_to_zelvo_communication';
  const reason = 'We couldn’t reach your client about payment of previous invoices.';
  const declined = await read(PaymentOfferSuspensionComponent, { suspensionReason, declineReason: true });
  expect(declined[0]).toBe(reason);
  expect(declined).toContain('Your payment will be sent to you as per Zelvo’s regular payment terms.');
  expect(await read(PaymentOfferSuspensionComponent, { suspensionReason, declineReason: true, warning: true })).toEqual(
    [reason],
  );
});

it('says what a payment returns to, also for a reason that it does not know', async () => {
  const lines = await read(PaymentOfferSuspensionComponent, { suspensionReason: 'a_new_one' });
  expect(lines[0]).toBe('What this means for your payments');
});

it.each([
  ['no_payment_history', /submissions to Joan Avery and/, 1],
  ['possibly_over_govts_price_cap_for_support_provided', /some or all of your payments/, 7],
  ['a_new_one', /some or all of your payments/, 0],
])('warns of %s', async (warningReason, consequence, actions) => {
  const timesheet = {
    agreement: { otherUser: { firstName: 'Joan', fullName: 'Joan Avery' } },
    deliveryDate: '05 Jan 2027',
    paymentDueByDate: '2027-01-16T00:30:00+11:00',
  };
  const lines = await read(PaymentOfferWarningComponent, { timesheet, warningReason });
  expect(lines).toContain('Your support hours for Joan on 05 Jan 2027 will still be paid by 16 Jan 2027.');
  expect(lines.join('\n')).toMatch(consequence);
  expect(lines.length - 1 - lines.findIndex(line => line.startsWith('The following actions'))).toBe(actions);
});
