import { Service } from '@angular/core';
import { type Observable, Subject } from 'rxjs';

/** Lets screens ask the open inbox to read its list again. */
@Service()
export class InboxService {
  private readonly refreshRequests = new Subject<void>();

  refresh(): void {
    this.refreshRequests.next();
  }

  onRefreshList(): Observable<void> {
    return this.refreshRequests.asObservable();
  }
}
