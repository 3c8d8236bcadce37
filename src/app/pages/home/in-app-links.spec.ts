import { setClock } from '@core/dates';
import { pendingTrainings, withInAppLinks } from './in-app-links';
import { isReminderDue } from './prompts/training-reminder';

const web = 'https://web.zelvo.example';
const sirs = { id: 'serious_incident_response_scheme', ctaLink: `${web}/educate-support-worker/sirs/step1` };
const conduct = { id: 'code_of_conduct', ctaType: 'external', ctaLink: `${web}/educate-support-worker/wcc/step1` };
const tax = { title: 'Tax and Super Calculators', ctaLink: `${web}/tax-calculator` };
const pension = { title: 'Our Tax and Super Calculators', ctaLink: `${web}/super` };
const news = { title: 'News', ctaLink: `${web}/news` };

it('leads to the trainings and the tax calculator inside the app, and leaves out other calculators', () => {
  const keys = withInAppLinks([news, sirs, pension, tax, conduct]).map(({ ctaType, ctaLink }) => [ctaType, ctaLink]);
  expect(keys).toEqual([
    [undefined, news.ctaLink],
    ['internal', 'sirs'],
    ['internal', 'taxCalculator'],
    ['internal', 'wcc'],
  ]);
  expect(pendingTrainings([news, conduct]).map(({ ctaLink }) => ctaLink)).toEqual(['wcc']);
  expect(pendingTrainings(null)).toEqual([]);
});

it.each([
  [null, true],
  ['Tue Jan 05 2027 09:00:00 GMT+1100 (Australian Eastern Daylight Time)', false],
  ['Tue Jan 05 2027 08:59:59 GMT+1100 (Australian Eastern Daylight Time)', true],
  ['no date', true],
])('reminds a worker who closed the reminder at %s: %s', (closedAt, isDue) => {
  setClock('2027-01-06T09:00:00.900+11:00');
  expect(isReminderDue(closedAt)).toBe(isDue);
  setClock();
});
