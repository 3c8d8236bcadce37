import type { User } from '../accounts/users.ts';

export interface ServiceCategory {
  id: string;
  name: string;
  displayName: string;
  isAdminOnlyType: boolean;
}

const category = (id: string, name: string, displayName: string, isAdminOnlyType = false): ServiceCategory => ({
  id,
  name,
  displayName,
  isAdminOnlyType,
});

export const categories = [
  category('41', 'Daily life', 'Assistance with daily life'),
  category('42', 'Community', 'Assistance with social, economic and community participation'),
  category('43', 'Transport', 'Transport'),
  category('44', 'High intensity', 'High intensity daily personal activities', true),
];

/** Whose rates are linked to service categories. */
export class ServiceCategories {
  /** By the client's e-mail address. Those of "migrated" had agreements before. */
  readonly clients = new Map<string, 'new' | 'migrated'>([
    ['peter.lam@example.com', 'migrated'],
    ['nadia.haidar@example.com', 'new'],
  ]);
  /** Why workers asked for more than the limit. */
  readonly reasons: { reason: string; carerId: string; consumerId: string; reasonOtherText?: string }[] = [];

  isUsedBy(client?: User): boolean {
    return !!client && this.clients.has(client.email);
  }
}
