/** What was tapped, as the analytics side knows it. */
export const MobileTapEvents = {
  homeScreenTappedOnMobile: 'Home screen tapped on mobile',
  inboxTappedOnMobile: 'Inbox tapped on mobile',
  chatInfoTappedFromInboxOnMobile: 'Chat info tapped from inbox on mobile',
  agreementsSummaryTappedFromAgreementsOnMobile: 'Agreements summary tapped from agreements on mobile',
  accountSettingsTappedOnMobile: 'Account settings tapped on mobile',
  myProfileTappedFromAccountSettingsOnMobile: 'My profile tapped from account settings on mobile',
} as const;
