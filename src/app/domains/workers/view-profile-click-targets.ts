/** From where people open a worker's profile, as the analytics side knows it. */
export const VIEW_PROFILE_CLICK_TARGETS = {
  viewProfileTappedFromSearchResultsOnMobile: 'View profile tapped from search results on mobile',
  viewProfileTappedFromChatInfoInInboxOnMobile: 'View profile tapped from Chat info in inbox on mobile',
  viewProfileTappedFromWorkersWhoHaveAppliedOnMobile: 'View profile tapped from workers who have applied on mobile',
  viewProfileTappedFromWorkersYouHaveSharedWithOnMobile:
    'View profile tapped from workers you have shared with on mobile',
  viewProfileTappedFromAgreementsOnMobile: 'View profile tapped from agreements on mobile',
  viewProfileTappedFromRecommendedWorkersFromJobsOnMobile:
    'View profile tapped from recommended workers from jobs on mobile',
} as const;
