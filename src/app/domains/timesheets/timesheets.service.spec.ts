import { TestBed } from '@angular/core/testing';
import { ApiService } from '@core/api';
import { ShiftNotesService } from '@pages/timesheets/shift-notes/shift-notes.service';
import type { ListedTimesheet } from './timesheet';
import { TimesheetsService } from './timesheets.service';

const api = { gqlQuery: vi.fn(), gqlMutation: vi.fn(), post: vi.fn(), get: vi.fn() };
const inject = <Kind>(service: new () => Kind) => {
  TestBed.configureTestingModule({ providers: [{ provide: ApiService, useValue: api }] });
  return TestBed.inject(service);
};

it.each([
  [{ vezoroRequestedStatus: 'declined', carerPaidStatus: 'vezoro_paid' }, 'declined'],
  [{ carerPaidStatus: 'vezoro_available' }, 'available'],
  [{ vezoroRequestedStatus: 'requested', carerPaidStatus: 'vezoro_requested' }, 'requested'],
  [{ carerPaidStatus: 'vezoro_paid' }, 'paid'],
  [{ carerPaidStatus: 'paid' }, undefined],
  [{}, undefined],
])('early payment of %j is %s', (timesheet, status) => {
  expect(inject(TimesheetsService).expressPayStatus(timesheet)).toBe(status);
});

const noticed: Partial<ListedTimesheet> = {
  withInfoBanner: true,
  approvedAt: '2027-01-05T09:00:00+11:00',
  state: 'approved',
  horizonOfferStatus: 'escalated',
};

it.each<[string, Partial<ListedTimesheet>, boolean, boolean]>([
  ['what was escalated', {}, true, true],
  ['hours that wait for the client', { state: 'delivered' }, false, false],
  ['hours that were never approved', { approvedAt: null }, false, false],
  ['hours that the back end keeps quiet about', { withInfoBanner: false }, false, false],
  ['an approval before the invoice', { horizonOfferStatus: 'approved', invoicedAt: null }, false, true],
  ['an approval of which the invoice is not known', { horizonOfferStatus: 'approved' }, false, false],
  ['an approval after the invoice', { horizonOfferStatus: 'approved', invoicedAt: '2027-01-06' }, false, false],
])('there is a notice about %s', (_, changes, isForAll, isWithApproved) => {
  const service = inject(TimesheetsService);
  expect(service.showRadezuvUveBanner({ ...noticed, ...changes })).toBe(isForAll);
  expect(service.showRadezuvUveBanner({ ...noticed, ...changes }, true)).toBe(isWithApproved);
});

it('asks for travel with its fee only when told to', async () => {
  api.gqlQuery.mockResolvedValue({ eventDelivery: null });
  const service = inject(TimesheetsService);
  await service.getById('7');
  await service.getById('7', true);
  const [plain, withFee] = api.gqlQuery.mock.calls.map(([document]) => document as string);
  expect(plain).not.toContain('totalWithTravelCost');
  expect(withFee).toContain('totalWithTravelCost');
});

it('asks of an approval for nothing that a back end may lack', async () => {
  api.gqlMutation.mockResolvedValue({});
  await inject(TimesheetsService).approve('7');
  const [document] = api.gqlMutation.mock.lastCall as [string];
  const asked = ['id', 'rate', 'deliveredHours', 'deliveredHoursAndMinutes', 'clientFirstApproved'];
  expect(/timesheet\s*\{([^}]*)/.exec(document)![1]!.match(/\w+/g)).toEqual(asked);
});

it('sends the reason why a photo is deleted only when there is one', async () => {
  api.gqlMutation.mockResolvedValue({ deleteShiftNoteAsset: {} });
  const notes = inject(ShiftNotesService);
  await notes.deleteAttachment('3');
  await notes.deleteAttachment('3', 'i_do_not_like_it');
  expect(
    api.gqlMutation.mock.calls.map(([, { deleteShiftNoteAttachmentInput }]) => deleteShiftNoteAttachmentInput),
  ).toEqual([{ id: '3' }, { id: '3', deletionReason: 'i_do_not_like_it' }]);
});
