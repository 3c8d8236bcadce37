/*
 * Sends six-digit codes by SMS and checks what the user gives back. Each user's Check counts codes
 * sent and wrong tries and holds the latest code. The right code drops the Check and marks the
 * number as verified. Running out of codes or tries drops it too, but sets a flag on the user's
 * record that blocks both sending and verifying from then on.
 */
import { randomInt } from 'node:crypto';
import { type User, Users } from '../accounts/users.ts';
import { Refusal } from '../domain.ts';
import type { World } from '../world.ts';

interface Check {
  sent: number;
  wrong: number;
  code?: string;
  /** The number that the code went to. */
  to?: string;
}

const codesAllowed = 5;
const wrongCodesAllowed = 5;

/** Verifies contact numbers. Who has used up codes or tries has to call the support line. */
export class SmsCodes {
  private readonly checks = new Map<string, Check>();
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
  }

  send(user: User): void {
    const check = this.checkOf(user);
    // Five codes go out; asking for a sixth sets the flag and is refused.
    if (user.hasMaxedSmsVerificationRequests || check.sent === codesAllowed) {
      this.stop(user);
      throw new Refusal('You have reached the maximum number of verification codes. Please contact us.');
    }
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    // A new code replaces the one before it, but the count of wrong tries goes on.
    Object.assign(check, { sent: check.sent + 1, code, to: user.contactPhone });
    this.world.outbox.push({ kind: 'sms', to: user.contactPhone, text: `${code} is your Zelvo verification code.` });
  }

  verify(user: User, code: string | null): 'verified' | 'wrong' | 'used up' {
    const check = this.checkOf(user);
    if (user.hasMaxedSmsVerificationRequests) return 'used up';
    // The number is compared as well, so a code does not verify a number that was entered after it
    // was sent.
    if (code && code === check.code && user.contactPhone === check.to) {
      this.checks.delete(user.id);
      // A client needs no other approval.
      this.world.get(Users).update(user, { contactPhoneVerified: true, approved: user.approved || !!user.client });
      return 'verified';
    }
    // Four wrong tries are answered with 'wrong'; the fifth already gives 'used up'.
    if (++check.wrong < wrongCodesAllowed) return 'wrong';
    this.stop(user);
    return 'used up';
  }

  private checkOf({ id }: User): Check {
    // Checking a code before one was sent also starts a Check, so that try counts as wrong.
    const check = this.checks.get(id) ?? { sent: 0, wrong: 0 };
    this.checks.set(id, check);
    return check;
  }

  private stop(user: User): void {
    this.checks.delete(user.id);
    this.world.get(Users).update(user, { hasMaxedSmsVerificationRequests: true });
  }
}
