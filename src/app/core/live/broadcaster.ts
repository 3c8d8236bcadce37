import { Service } from '@angular/core';
import { filter, map, type Observable, Subject, takeUntil } from 'rxjs';

interface Message {
  key: string;
  data: unknown;
}

/** Carries messages through the app by name. Listeners hear what comes from now on. */
@Service()
export class Broadcaster {
  private messages = new Subject<Message>();
  private readonly silenced = new Subject<void>();

  broadcast(key: string, data: unknown): void {
    this.messages.next({ key, data });
  }

  on<Data>(key: string): Observable<Data> {
    return this.messages.pipe(
      takeUntil(this.silenced),
      filter(message => message.key === key),
      map(({ data }) => data as Data),
    );
  }

  /** Every listener so far hears nothing more. */
  off(): void {
    this.silenced.next();
  }
}
