import { booleanAttribute } from '@angular/core';
import type { ActivatedRouteSnapshot } from '@angular/router';
import { toTitleCase } from '@core/util/title-case';

interface Named {
  firstName?: string | null;
}

/** By first name: participants have no account of their own. */
export const isClientTheSelectedParticipant = (client?: Named | null, participant?: Named | null) =>
  !!participant?.firstName && participant.firstName.toLowerCase() === client?.firstName?.toLowerCase();

/**
 * A chat that has begun already gets a job without a greeting. After a reload its address has the text "true", before it
 * the kit hands on the value itself.
 */
export const isAttached = ({ queryParamMap }: ActivatedRouteSnapshot): boolean =>
  booleanAttribute(queryParamMap.get('attachJobDescriptionMode'));

/** With it a client sends a private job into a chat. */
export function greetingWithJob(client?: Named | null, participant?: Named | null): string {
  const manages = `I help manage this account for ${participant?.firstName || 'a friend/family member'}. `;
  return (
    `Hi, I’m ${toTitleCase(client?.firstName ?? '')}. ` +
    (isClientTheSelectedParticipant(client, participant) ? '' : manages) +
    'I wanted to discuss a support need.'
  );
}
