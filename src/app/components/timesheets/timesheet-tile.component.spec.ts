import { TestBed } from '@angular/core/testing';
import { setClock } from '@core/dates';
import { Phone } from '@core/device/phone';
import { AuthService } from '@core/session';
import type { SummarisedTimesheet } from '@domains/timesheets/timesheet';
import { NavController } from '@ionic/angular/nav-controller';
import { TimesheetTileComponent } from './timesheet-tile.component';

const timesheet: SummarisedTimesheet = {
  id: '8',
  agreement: { otherUser: { fullName: 'Joan Avery', avatar: null } },
  deliveredHoursAndMinutes: '2 hrs 0 mins',
  deliveryDate: '05 Jan 2027',
  state: 'approved',
  approvedAt: '2027-01-06T09:00:00+11:00',
  invoicedAt: null,
  paymentDueByDate: '2027-01-16T00:30:00+11:00',
  horizonOfferStatus: 'approved',
  withInfoBanner: true,
  carerPaidStatus: 'vezoro_available',
  hasIncident: true,
  showIncidentToClient: false,
  supportHealthChangeCheckedQuestions: ['Weight change'],
  supportHealthChange: { shareHealthChangeInformation: false },
};

async function show(isCarer: boolean, changes: Partial<SummarisedTimesheet> = {}) {
  TestBed.resetTestingModule().configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { userIs: (type: string) => (type === 'carer') === isCarer } },
      { provide: NavController, useValue: {} },
      { provide: Phone, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(TimesheetTileComponent);
  const read = () => {
    const texts = document.createNodeIterator(fixture.nativeElement as Node, NodeFilter.SHOW_TEXT);
    const parts: string[] = [];
    while (texts.nextNode()) parts.push(texts.referenceNode.textContent!);
    return parts.join(' ').replace(/\s+/g, ' ').trim();
  };
  const set = async (more: Partial<SummarisedTimesheet>) => {
    fixture.componentRef.setInput('timesheet', { ...timesheet, ...changes, ...more });
    await fixture.whenStable();
    return read();
  };
  return { text: await set({}), set };
}

afterEach(() => setClock());

it('shows the worker all, and the client only what is shared', async () => {
  const { text } = await show(true);
  for (const part of [
    '10-Vez Oviduzid approved',
    'Payment by',
    '16 Jan 2027',
    'Incident',
    'Health',
    'RORUVEZ IRO available',
  ])
    expect(text).toContain(part);
  expect((await show(false)).text).toBe('JA Joan Avery 2 hrs 0 mins Support date: 05 Jan 2027 Approved');
  const shared = { showIncidentToClient: true, supportHealthChange: { shareHealthChangeInformation: true } };
  expect((await show(false, shared)).text).toMatch(/Approved Incident Health$/);
});

it('follows its hours when the list loads anew', async () => {
  const { set } = await show(true);
  expect(await set({ invoicedAt: '2027-01-07T09:00:00+11:00' })).not.toContain('Oviduzid');
  expect(await set({ state: 'delivered' })).not.toContain('Payment by');
  expect(await set({ vezoroRequestedStatus: 'declined' })).not.toContain('RORUVEZ');
});

it.each([
  ['delivered', null, 'Unapproved'],
  ['invoice_pending', null, 'Invoice Pending'],
  ['collection_pending', '2027-01-20T08:00:00+11:00', 'Collection Pending'],
  ['carer_paid', '2027-01-20T08:00:00+11:00', 'Paid - 8:00 AM'],
  ['carer_paid', '2027-01-19T08:00:00+11:00', 'Paid - Yesterday'],
  ['carer_paid', '2027-01-09T08:00:00+11:00', 'Paid - 09 Jan 2027'],
])('%s, paid at %s, reads as %s', async (state, carerPaidAt, label) => {
  setClock('2027-01-20T11:30:00+11:00', 'Australia/Sydney');
  expect((await show(false, { state, carerPaidAt })).text).toMatch(new RegExp(`2027 ${label}$`));
});
