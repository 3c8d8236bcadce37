/*
 * Turns a support activity into drafts of public jobs. It works out the services for each kind of
 * support, waits while the choice about splitting or the services of some kind are missing, and
 * then replaces the activity's earlier drafts. The content is stored as JSON, and the postedJob
 * resolver later reads its jobObj, so the two have to agree on that shape.
 */
import { serviceKinds } from '../jobs/services.ts';
import type { JobDrafts, SupportActivity } from './drafts.ts';

const categories: Record<string, string> = { basic_social: 'daily_living', basic_personal: 'personal_care' };

/** The services of one kind of support; nursing and allied health are services themselves. */
function servicesOf(major: string, minorActivities: string[]): string[] {
  const category = categories[major];
  // A kind without a category is its own single service, so it needs no minor activities.
  if (!category) return [major];
  const known = serviceKinds.filter(kind => kind.category === category).map(({ code }) => code);
  // Services of other categories are dropped, so that each job of a split lists just its own.
  return minorActivities.filter(code => known.includes(code));
}

export const canSplit = ({ majorActivities }: SupportActivity) => majorActivities.length > 1;

/** One job for each kind of support, or one for all; none before it is known what belongs into them. */
export function makeDrafts(drafts: JobDrafts, activity: SupportActivity): void {
  const { majorActivities, minorActivities, splitAccepted } = activity;
  // Undefined means that the client has not answered yet; false is an answer and leads to one job
  // for all.
  if (canSplit(activity) && splitAccepted === undefined) return;
  const services = majorActivities.map(major => servicesOf(major, minorActivities));
  // Returns before the removal below, so earlier drafts stay until there is enough to replace
  // them.
  if (services.some(list => !list.length)) return;
  for (const draft of drafts.ofActivity(activity)) drafts.remove(draft);
  // For basic_social and basic_personal, a split gives two lists of one kind and so two drafts;
  // otherwise one list holds both and makes one draft.
  const jobs = splitAccepted ? majorActivities.map(major => [major]) : [majorActivities];
  for (const majors of jobs) {
    const content = contentOf(
      majors,
      majors.flatMap(major => servicesOf(major, minorActivities)),
    );
    const supportActivityId = activity.id;
    drafts.add({
      client: activity.client,
      kind: 'postedJobPublic',
      content: JSON.stringify(content),
      supportActivityId,
    });
  }
}

/** As the app writes a draft in which only the services are known. */
function contentOf(majors: string[], basicSearch: string[]) {
  const asks = (...codes: string[]) => codes.some(code => basicSearch.includes(code));
  // The first match decides, in this order. With both basic_housework and basic_transport the
  // draft opens at 'transportDetails', under 'whereAndWhat'; with none of these services it is
  // 'location', under 'when'.
  const subNavigationValue = asks('basic_community', 'basic_companionship')
    ? 'socialAndCommunitySupportDetails'
    : asks('basic_transport')
      ? 'transportDetails'
      : asks('basic_housework')
        ? 'lightHouseworkDetails'
        : 'location';
  return {
    jobObj: {
      basicSocial: majors.includes('basic_social'),
      basicPersonal: majors.includes('basic_personal'),
      kind: 'public',
      searchFilter: { basicSearch, advanced: {}, suburb: {} },
      supportSessionsPerWeek: null,
      startDate: null,
      jobSessions: null,
    },
    navigationTracker: {
      navigationValue: subNavigationValue === 'location' ? 'when' : 'whereAndWhat',
      subNavigationValue,
    },
  };
}
