/** What workers are asked after a session. With 8 goes a description. */
const questions = [
  'Increased pain',
  'Mobility changes',
  'Weight change',
  'Appetite change',
  'Mood change',
  'Decreased motivation',
  'Refusal of usual support program',
  'Other',
].map((question, index) => ({ id: String(index + 1), question, active: true }));

const ofNdis = ['2', '5', '6', '8'];

/** The package providers still have an old question in their list, which is asked no more. */
const retired = { id: '9', question: 'Change of medication', active: false };

export const questionsFor = (funding: 'hcp' | 'ndis') =>
  funding === 'hcp' ? [...questions, retired] : questions.filter(({ id }) => ofNdis.includes(id));

export const questionNamed = (wanted: string) => [...questions, retired].find(({ id }) => id === wanted)?.question;
