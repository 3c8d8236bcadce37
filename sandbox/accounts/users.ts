import { createHash } from 'node:crypto';
import { suburbNamed } from '../places/suburbs.ts';

export type AccountType = 'Carer' | 'Consumer' | 'coordinator' | 'organisation' | 'Admin';

export interface User {
  id: string;
  uid: string;
  uuid: string;
  email: string;
  password: string;
  failedSignIns: number;
  firstName: string;
  lastName: string;
  accountType: AccountType;
  permalink: string;
  approved: boolean;
  contactPhone: string;
  contactPhoneVerified: boolean;
  hasActiveSoftBan: boolean;
  avatar?: string;
  suburb: string;
  postCodeGeoId: string;
  lastMobileLoginAt?: string;
}

/** The people of the sandbox. Their several ids differ, so that a mix-up shows. */
export class Users {
  readonly all: User[] = [
    this.make('client@example.com', 'Mara', 'Kemp', 'Consumer', {}),
    this.make('worker@example.com', 'Ana', 'Torres', 'Carer', {}),
    this.make('new-client@example.com', 'Noor', 'Haddad', 'Consumer', { approved: false, contactPhoneVerified: false }),
    this.make('restricted@example.com', 'Rob', 'Ives', 'Consumer', { hasActiveSoftBan: true }),
    this.make('staff@example.com', 'Sam', 'Osei', 'Admin', {}),
    this.make('coordinator@example.com', 'Coral', 'Lind', 'coordinator', {}),
  ];

  byEmail(email: string): User | undefined {
    return this.all.find(user => user.email === email.toLowerCase());
  }

  byId(id: string): User | undefined {
    return this.all.find(user => user.id === id);
  }

  make(email: string, firstName: string, lastName: string, accountType: AccountType, more: Partial<User>): User {
    const hash = createHash('sha256').update(email).digest('hex');
    return {
      id: String(1000 + (parseInt(hash.slice(0, 6), 16) % 9000)),
      uid: `uid-${hash.slice(6, 14)}`,
      uuid: `${hash.slice(0, 8)}-${hash.slice(8, 12)}-4${hash.slice(13, 16)}-8${hash.slice(17, 20)}-${hash.slice(20, 32)}`,
      email,
      password: 'sandbox',
      failedSignIns: 0,
      firstName,
      lastName,
      accountType,
      permalink: `${firstName}-${lastName}`.toLowerCase(),
      approved: true,
      contactPhone: '0412345678',
      contactPhoneVerified: true,
      hasActiveSoftBan: false,
      suburb: 'Newtown',
      postCodeGeoId: suburbNamed('Newtown').post_code_geo_id,
      ...more,
    };
  }
}
