import type { SupportHours } from '../support-hours';

/** For workers: the hours are approved, and payment within ten days is not overtaken by an earlier one. */
export const hasOpenOffer = ({ approvedAt, state, vezoroApprovedAt, carerPaidByVezoro }: SupportHours): boolean =>
  !!approvedAt && state !== 'delivered' && !vezoroApprovedAt && !carerPaidByVezoro;
