/** What the support-hours screens read of the client whom the hours are for. */
export interface SupportedClient {
  uuid?: string | null;
  firstName?: string | null;
  fullName?: string | null;
  isHcpFunded?: boolean | null;
  ndisFunded?: boolean | null;
  privatlyFunded?: boolean | null;
  clientAccountType?: string | null;
  participants?: { firstName?: string | null; fullName?: string | null }[] | null;
  /** The provider of their Home Care Package. */
  organisation?: { businessName?: string | null } | null;
}

type Client = SupportedClient | null | undefined;

/** Who receives the support: not always who holds the account. */
export function recipientOf(client: Client) {
  const [participant] = client?.participants ?? [];
  return {
    firstName: participant?.firstName || client?.firstName || '',
    fullName: participant?.fullName || client?.fullName || '',
  };
}

/** The notes of others about their health are only for those who manage the account. */
export const isHealthChangeSharingAllowed = (client: Client) =>
  ['Client Managed', 'Independent', 'Third Party Coordinator'].includes(client?.clientAccountType ?? '');

/** Who reads the support notes. Nothing is said of independent clients with a Home Care Package. */
export function notesReaders(client: Client): string | undefined {
  if (!client?.isHcpFunded) return client?.fullName ?? undefined;
  const provider = client.organisation?.businessName ?? '';
  switch (client.clientAccountType) {
    case 'Client Managed':
    case 'Third Party Coordinator':
      return `${provider} and ${client.fullName}`;
    case 'Coordinator Managed':
      return `${provider} and the coordinator managing the account`;
    default:
      return undefined;
  }
}
