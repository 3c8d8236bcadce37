import { Service } from '@angular/core';
import { type Observable, of } from 'rxjs';

@Service()
export class ChatService {
  /** How many chat messages are unread; null after the connection has closed. */
  getUnreadCount(): Observable<number | null> {
    return of(0);
  }
}
