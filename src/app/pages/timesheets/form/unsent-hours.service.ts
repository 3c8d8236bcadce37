import { inject, Service } from '@angular/core';
import { describeFailure } from '@core/api';
import { AuthService } from '@core/session';
import { StorageService } from '@core/storage/storage.service';

interface Kept<Entries> {
  ownerId: string;
  place: string;
  keptAt: number;
  entries: Entries;
}

const key = 'unsentHours';
/** Later, the hours are better read anew. */
const longestMs = 7 * 24 * 60 * 60 * 1000;

/**
 * Keeps what a worker has typed and not sent: the phone may end the app at any time, and a session may expire. Only the
 * same person finds it again, where it was typed.
 */
@Service()
export class UnsentHoursService {
  private readonly auth = inject(AuthService);
  private readonly storage = inject(StorageService);

  async keep<Entries>(place: string, entries: Entries): Promise<void> {
    const ownerId = this.ownerId();
    if (ownerId) await this.quietly(() => this.storage.set(key, { ownerId, place, entries, keptAt: Date.now() }));
  }

  async find<Entries>(place: string): Promise<Entries | undefined> {
    const kept = await this.quietly(async () => {
      await this.storage.ready();
      return this.storage.get<Kept<Entries>>(key);
    });
    const isHere = kept?.place === place && kept.ownerId === this.ownerId();
    return isHere && Date.now() - kept.keptAt < longestMs ? kept.entries : undefined;
  }

  /** The hours were sent or given up. Does nothing when it was the session that ended. */
  async forget(): Promise<void> {
    if (this.ownerId()) await this.quietly(() => this.storage.remove(key));
  }

  private ownerId(): string | undefined {
    const id = this.auth.getUser()?.custom.id;
    return id === undefined ? undefined : String(id);
  }

  /** Without it, the hours can be logged all the same. */
  private async quietly<Result>(work: () => Promise<Result>): Promise<Result | undefined> {
    try {
      return await work();
    } catch (failure) {
      console.error('Unsent support hours could not be kept or read:', describeFailure(failure));
      return undefined;
    }
  }
}
