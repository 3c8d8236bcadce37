import { toTitleCase } from '@core/util/title-case';

interface Named {
  firstName?: string | null;
}

/** By first name: participants have no account of their own. */
export const isClientTheSelectedParticipant = (client?: Named | null, participant?: Named | null) =>
  !!participant?.firstName && participant.firstName.toLowerCase() === client?.firstName?.toLowerCase();

/** With it a client sends a private job into a chat. */
export function greetingWithJob(client?: Named | null, participant?: Named | null): string {
  const manages = `I help manage this account for ${participant?.firstName || 'a friend/family member'}. `;
  return (
    `Hi, I’m ${toTitleCase(client?.firstName ?? '')}. ` +
    (isClientTheSelectedParticipant(client, participant) ? '' : manages) +
    'I wanted to discuss a support need.'
  );
}
