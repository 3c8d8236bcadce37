import { type Observable, Subject } from 'rxjs';

/**
 * What a service tells those who show its records. Each method that changes something sends it through `after`, so that no
 * screen has to say what it did:
 *
 *     readonly changes = new Changes();
 *     save(id: string) { return this.changes.after(this.api.gqlMutation(saveDocument, { id })); }
 *
 * Whoever shows the records follows `changes.all$`.
 */
export class Changes<Change = void> {
  private readonly news = new Subject<Change>();
  readonly all$: Observable<Change> = this.news.asObservable();

  tell(change: Change): void {
    this.news.next(change);
  }

  /**
   * Gives what the work gives. Those who follow learn of its end, also of a failure: the answer may have been lost, or say
   * that the record is not as it is shown.
   */
  after<Result>(work: Promise<Result>, change: Change): Promise<Result> {
    return work.finally(() => this.tell(change));
  }
}
