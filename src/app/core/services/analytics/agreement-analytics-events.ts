/** What people do with agreements, as the analytics side knows it. */
export const AgreementAnalyticsEvents = {
  agreementStarted: 'Agreement Started',
  agreementSent: 'Agreement Sent',
  agreementAccepted: 'Agreement Accepted',
  agreementDeclined: 'Agreement Declined',
  agreementTerminated: 'Agreement Terminated',
  agreementViewed: 'Agreement Viewed',
  agreementWidgetTapped: 'Agreements widget tapped on mobile',
  agreementSummaryTappedOnAgreementsTab: 'Agreements summary tapped from agreements tab on mobile',
} as const;
