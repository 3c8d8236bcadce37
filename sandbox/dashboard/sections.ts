/*
 * Holds the building blocks from which dashboards are put together: a wrapper that ties a list's
 * visibility to its length, a fixed hidden section, a greeting, and constant news and links.
 */
import type { User } from '../accounts/users.ts';
import { inSydney } from '../common/times.ts';
import type { World } from '../world.ts';

/** A list that shows itself while there is something in it. */
export const listed = <Row>(heading: string, data: Row[], more: object = {}) => ({
  visible: data.length > 0,
  heading,
  data,
  ...more,
});

/**
 * Has no heading or data, so a reader has to look at `visible` before it touches either.
 */
export const hidden = { visible: false };

/**
 * The hour is that of Sydney at the world's own time: 11 still gives morning, 12 and 17 give
 * afternoon, and 18 gives evening.
 */
export function greeting(world: World, { firstName }: User): string {
  const { hour } = inSydney(world.now());
  return `Good ${hour < 12 ? 'morning' : hour < 18 ? 'afternoon' : 'evening'}, ${firstName}`;
}

/**
 * The array is not sorted by `order`: the entry with 2 stands before the one with 1.
 */
export const news = [
  {
    title: 'Plan sessions in the calendar',
    body: '<p>Both of you see what is planned, and can suggest <strong>another time</strong>.</p>',
    image: '/assets/img/zelvo/sofa_and_dog.svg',
    ctaText: 'Read more',
    ctaLink: 'https://www.zelvo.example/news/calendar',
    order: 2,
  },
  {
    title: 'How Zelvo keeps you safe',
    body: '<p>Five things that help you to have good and safe support.</p>',
    image: '/assets/img/zelvo/verified.svg',
    ctaText: 'Read more',
    ctaLink: 'https://www.zelvo.example/news/safety',
    order: 1,
  },
];

export const helpfulLinks = [
  { ctaText: 'Help <strong>centre</strong>', ctaLink: 'https://www.zelvo.example/help' },
  { ctaText: 'Call us', ctaLink: 'tel:+611300555016' },
];
