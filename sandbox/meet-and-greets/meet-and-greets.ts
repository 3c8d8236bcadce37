import type { Domain } from '../domain.ts';

const meetingTypes = { video: 'Video call', phone: 'Phone call', in_person: 'In person' };

export const domain: Domain = {
  resolvers: {
    Query: {
      meetAndGreetMeetingTypeOptions: () => Object.entries(meetingTypes).map(([key, label]) => ({ key, label })),
    },
  },
};
