import type { SupportHours } from '../support-hours';
import { incidentPanelOf } from './incident-panel';

const both = { incidentDate: '05/01/2027', incidentTime: '09:05 am' };
const worker = { isWorker: true, isRead: false, isMandatory: true };

it.each<[string, Partial<SupportHours>, Partial<typeof worker>, string | undefined]>([
  ['new hours ask', {}, {}, 'report'],
  ['new hours with an empty report ask', { incidentReport: {} }, {}, 'report'],
  ['new hours tell', { incidentReport: both }, {}, 'reported'],
  ['half a report is neither', { incidentReport: { incidentDate: both.incidentDate } }, {}, undefined],
  ['waiting hours can be completed', { id: '1', isPending: true }, {}, 'not reported'],
  ['so can those with an invoice to come', { id: '1', state: 'invoice_pending' }, {}, 'not reported'],
  ['later ones can not', { id: '1', state: 'carer_paid' }, {}, undefined],
  ['the client learns nothing', { id: '1', incidentReport: both }, { isWorker: false }, undefined],
  [
    'unless it is shared',
    { id: '1', incidentReport: both, showIncidentToClient: true },
    { isWorker: false, isRead: true },
    'reported',
  ],
  ['a report may be optional', {}, { isMandatory: false }, 'optional'],
  ['and is not missed afterwards', { id: '1' }, { isMandatory: false, isRead: true }, undefined],
  ['but can be read', { id: '1', hasIncident: true }, { isMandatory: false, isRead: true }, 'optional'],
])('%s', (_, hours, situation, panel) => {
  expect(incidentPanelOf(hours as SupportHours, { ...worker, ...situation })).toBe(panel);
});
