import type { User } from '../accounts/users.ts';

export interface SetupStep {
  text: string;
  /** The app's key for its page; the web app has the last one. */
  link?: string;
  isDone: boolean;
}

/** What a worker does before staff approve the account. Who is approved has done it all, in whatever way. */
export function setupSteps(user: User): SetupStep[] {
  const { approved, avatar, contactPhoneVerified, usePreferredNamesForLegal } = user;
  return [
    { text: 'Verify your mobile number', link: 'verifyMobile', isDone: approved || contactPhoneVerified },
    { text: 'Tell us your name', link: 'yourName', isDone: approved || usePreferredNamesForLegal !== undefined },
    { text: 'Add a profile photo', link: 'profilePhoto', isDone: approved || !!avatar },
    { text: 'Write about yourself', isDone: approved },
  ];
}

export function setupPercentage(user: User): number {
  const steps = setupSteps(user);
  return (100 * steps.filter(({ isDone }) => isDone).length) / steps.length;
}
