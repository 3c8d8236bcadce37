/** Where a session was planned from. */
export const InvitedInEnum = { InChat: 'chat', InCalendar: 'calendar' } as const;
export type InvitedIn = (typeof InvitedInEnum)[keyof typeof InvitedInEnum];
