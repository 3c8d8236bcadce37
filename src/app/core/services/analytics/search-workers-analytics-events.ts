/** What was tapped on the way to a worker, as the analytics side knows it. */
export const SearchWorkersAnalyticsEvents = {
  searchAndMessageWorkersTappedOnMobile: 'Search and message workers tapped on mobile',
  searchButtonTappedAfterEnteringSearchCriteriaOnMobile:
    'Search button tapped after entering search criteria on mobile',
  searchWorkersTappedFromInboxOnMobile: 'Search workers tapped from inbox on mobile',
} as const;
