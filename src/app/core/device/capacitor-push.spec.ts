import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { CapacitorPush } from './capacitor-push';
import { FirebaseMessaging } from './firebase-plugins';

vi.mock('@capacitor/core', () => ({ registerPlugin: () => ({ addListener: vi.fn() }) }));

it("gives Apple's token, which comes once a run, to every session of the run", async () => {
  sessionStorage.clear();
  let waiting: { token: string } | undefined = { token: 'A1' };
  vi.mocked(FirebaseMessaging.addListener).mockImplementation((async (_: string, emit: (event: unknown) => void) => {
    if (waiting) emit(waiting);
    waiting = undefined;
    return { remove: async () => {} };
  }) as never);
  expect(await firstValueFrom(new CapacitorPush().apnsToken$)).toBe('A1');
  expect(await firstValueFrom(new CapacitorPush().apnsToken$)).toBe('A1');
});
