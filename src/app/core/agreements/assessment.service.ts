import { Service } from '@angular/core';
import { type Observable, Subject } from 'rxjs';

/** The evaluations that clients are asked for about their workers. */
@Service()
export class AssessmentService {
  private readonly refreshes = new Subject<void>();

  /** The client has answered one, or wants no more of them. */
  onRefreshData(): Observable<void> {
    return this.refreshes.asObservable();
  }

  refresh(): void {
    this.refreshes.next();
  }
}
