/** How people hear of the marketplace, in the words that they read and those that the back end keeps. */
export const referralSources = [
  { label: 'Google', value: 'Google' },
  { label: 'Social Media', value: 'SocialMedia' },
  { label: 'Radio Advertisement', value: 'RadioAdvertisement' },
  { label: 'News Article', value: 'NewsArticle' },
  { label: 'Word of Mouth', value: 'WordOfMouth' },
  { label: 'Event', value: 'Event' },
  { label: 'Flyer', value: 'Flyer' },
  { label: 'Jobs Website', value: 'JobsWebsite' },
  { label: 'University or RTO', value: 'UniversityOrRto' },
  { label: 'Case Manager', value: 'CaseManager' },
  { label: 'Hospital Staff', value: 'HospitalStaff' },
  { label: 'Television', value: 'Television' },
  { label: 'Out of Home Advertising', value: 'OutOfHome' },
  { label: 'Other', value: 'Other' },
];
