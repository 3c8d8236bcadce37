import { inject, Service } from '@angular/core';
import { describeFailure } from '@core/api';
import { AuthService } from '@core/session';
import { StorageService } from '@core/storage/storage.service';
import { Turns } from '@core/util/turns';

interface Kept {
  ownerId: string;
  place: string;
  keptAt: number;
  entries: unknown;
}

const key = 'unsentHours';
/** Later, the hours are better read anew. */
const longestMs = 7 * 24 * 60 * 60 * 1000;

/**
 * Keeps the new hours that a worker has typed and not sent, or sent without an answer: the phone may end the app at any
 * time, and a session may expire. Only the same person finds them again, where they were typed.
 */
@Service()
export class UnsentHoursService {
  private readonly auth = inject(AuthService);
  private readonly storage = inject(StorageService);
  private readonly turns = new Turns();

  async find<Entries>(place: string): Promise<Entries | undefined> {
    const kept = await this.quietly(() => this.read());
    return kept?.find(one => one.place === place && one.ownerId === this.ownerId())?.entries as Entries | undefined;
  }

  forget(place: string): Promise<void> {
    return this.keep(place);
  }

  async keep(place: string, entries?: unknown): Promise<void> {
    const ownerId = this.ownerId();
    if (!ownerId) return;
    await this.quietly(() =>
      this.turns.take(async () => {
        const others = (await this.read()).filter(one => one.place !== place || one.ownerId !== ownerId);
        const own = entries === undefined ? [] : [{ ownerId, place, entries, keptAt: Date.now() }];
        await this.storage.set(key, [...others, ...own]);
      }),
    );
  }

  private async read(): Promise<Kept[]> {
    await this.storage.ready();
    const all = (await this.storage.get<Kept[]>(key)) ?? [];
    return all.filter(({ keptAt }) => Date.now() - keptAt < longestMs);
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
