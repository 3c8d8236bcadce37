/** For a session that starts within two days: a Last Minute job. */
export const soonOffer = {
  heading: 'Find support for your session starting in the next 4-48 hours?',
  text: 'Post a Last Minute job to find a replacement worker.',
};

export const regularOffer = {
  heading: 'Find support for your cancelled session?',
  text: 'Post a job to find a replacement worker.',
};
