/*
 * Builds the support hours that Timesheets begins with. The agreements come from the world, at
 * turns days ago into dates, and log fills in what a plain delivered session has, so that each
 * entry in the list names only what sets it apart. Everything is counted back from today, so the
 * hours stay equally recent whenever the world is opened.
 */
import { type Agreement, Agreements } from '../agreements/records.ts';
import { inSydney } from '../common/times.ts';
import type { World } from '../world.ts';
import { kmCentsOf } from './amounts.ts';
import { drawnPhoto } from './photos.ts';
import type { Timesheet } from './records.ts';

/**
 * Chosen by the id, odd or even: 8001 % 2 is 1 and gets the second note, 8002 gets the first.
 */
const notes = [
  'Helped with the shower and breakfast, then we repotted the seedlings. The tomatoes got their water, and we walked to the gate and back without the stick. Steady on the steps and in good spirits all morning.',
  'We took the bus to the library and chose two books together. Practised reading the timetable and paying the fare. On the way home we bought vegetables for the soup and cooked it for the evening.',
];

/** Hours in every state, with everything that can belong to them. */
export function hoursAtStart(world: World): Timesheet[] {
  const agreements = world.get(Agreements).all;
  // Taken by position, so the order in Agreements decides whose hours these are. Putting another
  // agreement in front would move them.
  const [mara, joan] = agreements as [Agreement, Agreement];
  const colin = agreements.find(({ worker }) => worker.email === 'tom.becker@example.com')!;
  const today = inSydney(world.now()).startOf('day');
  // A clock time in Sydney: at(25, '10:00') is ten in the morning there, 25 calendar days ago.
  // Without a time it is noon.
  const at = (daysAgo: number, time = '12:00') => {
    const [hour, minute] = time.split(':').map(Number);
    return today.minus({ days: daysAgo }).set({ hour, minute }).toJSDate();
  };
  // What is in more comes last and wins over the defaults, the state included. The hours count as
  // written down at 19:30 on the day of the session, at the first rate of the agreement.
  const log = (
    id: string,
    agreement: Agreement,
    daysAgo: number,
    [from, to]: [string, string],
    more: Partial<Timesheet>,
  ): Timesheet => ({
    id,
    agreement,
    state: 'delivered',
    createdAt: at(daysAgo, '19:30'),
    start: at(daysAgo, from),
    end: at(daysAgo, to),
    rate: agreement.agreementRates[0],
    kmCents: kmCentsOf(agreement),
    kmTravelled: 0,
    notes: notes[Number(id) % 2]!,
    photos: [],
    sharedWith: [],
    ...more,
  });
  // To be spread into an entry. With only a number of days it is an approval, and the other
  // outcomes bring their own status and reason.
  const withinTenDays = (daysAgo: number, status = 'approved', reason?: string) => ({
    horizon: { status, reason, answeredAt: at(daysAgo) },
  });

  // The dates within an entry have to follow each other. 8001 was worked 25 days ago, approved 24,
  // invoiced 22, paid early 20, paid by the client 16 and settled 14 days ago. The ids stay below
  // 8100, from where Timesheets counts on for new hours.
  return [
    log('8001', mara, 25, ['10:00', '12:00'], {
      state: 'carer_paid',
      approvedAt: at(24),
      invoicedAt: at(22),
      consumerPaidAt: at(16),
      carerPaidAt: at(14),
      vezoro: { status: 'paid', requestedAt: at(21), answeredAt: at(20) },
      sharedWith: [{ id: '901', name: 'Karen Kemp' }],
    }),
    log('8002', mara, 12, ['09:00', '11:30'], {
      state: 'collection_pending',
      approvedAt: at(11),
      invoicedAt: at(8),
      kmTravelled: 12,
      incident: {
        incidentDate: inSydney(at(12)).toFormat('dd/MM/yyyy'),
        incidentTime: '10:40 am',
        incidentLocation: 'At the pool',
        incidentDetail: 'Mara slipped on the wet ramp outside the pool. She landed on her left hand and grazed it.',
        incidentActionsTake: 'I helped her up, checked for injuries and cleaned the graze. I rang her sister.',
      },
      showIncidentToClient: true,
    }),
    log('8003', mara, 1, ['09:00', '11:00'], {
      kmTravelled: 8,
      photos: (['seedlings', 'garden', 'breakfast'] as const).map(name => drawnPhoto(name, at(1, '19:30'))),
    }),
    log('8004', joan, 3, ['15:00', '16:00'], {
      health: {
        id: '601',
        healthChangeAdditionalDetails:
          'Joan left half her breakfast and says that food has had no taste since Friday. Her skirt sits loose at the waist.',
        shareHealthChangeInformation: true,
        answers: ['1', '2', '3', '4', '5', '6', '7', '8'].map(questionId => ({
          questionId,
          answer: ['3', '4'].includes(questionId),
        })),
      },
    }),
    log('8005', mara, 5, ['13:00', '15:30'], { state: 'invoice_pending', approvedAt: at(4), ...withinTenDays(4) }),
    log('8006', joan, 10, ['15:00', '17:15'], {
      state: 'overdue',
      approvedAt: at(9),
      invoicedAt: at(8),
      queriedAt: at(2),
      ...withinTenDays(9, 'approved_with_warning', 'no_payment_history'),
      vezoro: { status: 'requested', requestedAt: at(1) },
    }),
    log('8007', joan, 17, ['15:00', '16:30'], { state: 'rejected' }),
    log('8008', colin, 9, ['09:00', '12:00'], {
      state: 'invoice_pending',
      approvedAt: at(7),
      ...withinTenDays(6, 'declined', 'client_unresponsive_to_zelvo_communication'),
    }),
  ];
}
