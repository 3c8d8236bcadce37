/** For who waits for the marketplace's approval: with chats already, or before the first one. */
export const accountVerification = (hasConversations: boolean | null) =>
  hasConversations
    ? {
        heading: 'Account verification pending',
        msg: 'Once your profile is approved, continue to message your existing and new clients.',
      }
    : {
        heading: 'Complete your account verification',
        msg: "Complete your account verification and once it's approved, search for jobs in your area and message them about the support you provide.",
      };
