import { Service, signal } from '@angular/core';
import { Subject } from 'rxjs';

/** Tells screens whether a request is on its way. */
@Service()
export class LoaderService {
  private readonly inProgress = signal(false);
  private readonly changes = new Subject<boolean>();
  readonly isLoading$ = this.changes.asObservable();

  /** A signal behind a plain field, so that templates that read it follow it. */
  get isLoadingInProgress(): boolean {
    return this.inProgress();
  }

  set isLoadingInProgress(value: boolean) {
    this.inProgress.set(value);
  }

  show(): void {
    this.changes.next(true);
    this.isLoadingInProgress = true;
  }

  hide(): void {
    this.changes.next(false);
    this.isLoadingInProgress = false;
  }
}
