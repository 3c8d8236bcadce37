import type { LinkRecord } from '@shared/open-link/open-link-button.directive';

/** What lists of the dashboard hold: something to read, and where it leads. */
export interface NewsItem extends LinkRecord {
  id?: string | null;
  title?: string | null;
  body?: string | null;
  image?: string | null;
  ctaText?: string | null;
  order?: number | null;
}

type Items = NewsItem[] | null | undefined;

const trainingIds = ['serious_incident_response_scheme', 'code_of_conduct'];

const isTraining = ({ id }: NewsItem) => trainingIds.includes(id ?? '');

/** The back end's links lead to the web app; these things are in this one, too. */
const inApp = (item: NewsItem, ctaLink: string): NewsItem => ({ ...item, ctaType: 'internal', ctaLink });

const toTraining = (item: NewsItem) =>
  inApp(item, item.ctaLink?.includes('educate-support-worker/sirs') ? 'sirs' : 'wcc');

export const pendingTrainings = (items: Items) => (items ?? []).filter(isTraining).map(toTraining);

/** Calculators other than the one for tax are only on the web, and left out. */
export const withInAppLinks = (items: Items): NewsItem[] =>
  (items ?? []).flatMap(item => {
    if (isTraining(item)) return toTraining(item);
    if (!item.title?.includes('Tax and Super Calculators')) return { ...item };
    return item.ctaLink?.includes('tax-calculator') ? inApp(item, 'taxCalculator') : [];
  });
