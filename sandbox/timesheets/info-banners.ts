import { fullName } from '../accounts/user-fields.ts';
import { type User, Users } from '../accounts/users.ts';
import type { World } from '../world.ts';
import type { Timesheet } from './records.ts';

interface InfoBanner {
  userId: string;
  /** Of the hours that it belongs to, or the reason for it. */
  state: string;
  title: string;
  /** From the rich-text editor. */
  details: string;
}

/** What workers should know about their hours. Each is there until it has been seen. */
export class InfoBanners {
  private all: InfoBanner[];

  constructor(world: World) {
    const { id: userId } = world.get(Users).named('worker@example.com');
    this.all = [
      {
        userId,
        state: 'funding_source_updated',
        title: 'Mara has a new plan manager',
        details: '<p>Your next support hours go to <strong>Clearwater Plans</strong>. You have nothing to do.</p>',
      },
    ];
  }

  of({ id }: User): InfoBanner[] {
    return this.all.filter(({ userId }) => userId === id);
  }

  tellOfApproval({ agreement: { worker, client }, horizon }: Timesheet): void {
    if (horizon?.status !== 'approved') return;
    this.all.push({
      userId: worker.id,
      state: 'approved',
      title: `Support hours for 10-Vez Oviduzid for ${fullName(client)}`,
      details: '<p>You will be paid within 10 days.</p>',
    });
  }

  dismiss({ id }: User): void {
    this.all = this.all.filter(({ userId }) => userId !== id);
  }
}
