import { inject, Service } from '@angular/core';
import { BehaviorSubject, distinctUntilChanged, map, type Observable, Subject, Subscription } from 'rxjs';
import { LiveChannels } from '@core/live/live-channels';
import { forgetAtSignOut } from '@core/session';
import { StorageService } from '@core/storage/storage.service';

/** What is new for the signed-in person, as the back end counts it. */
export interface UnreadCounts {
  agreements?: number;
  timesheets?: number;
  jobs?: number;
  reviews?: number;
}

const unreadChannel = 'UnreadChannel';

/** The unread counts behind the tab bar's badges, and whether the Workers tab has been visited. */
@Service()
export class TabsService {
  private readonly liveChannels = inject(LiveChannels);
  private readonly storage = inject(StorageService);

  private readonly unreadAgreementCountSource = new BehaviorSubject(0);
  readonly unreadAgreementCountData = this.unreadAgreementCountSource.asObservable();

  private readonly manageWorkersVisitedKey = 'managed_workers_visited_newFeatureModalTimeLimit';
  private readonly manageWorkersVisitedSubject = new Subject<boolean>();
  readonly isManageWorkersVisited$ = this.manageWorkersVisitedSubject.asObservable();

  private unreadChannelSub = Subscription.EMPTY;

  constructor() {
    forgetAtSignOut(() => this.updateUnreadAgreementcount(0));
  }

  /** Stays in the channel, whoever listens. */
  subscribeToUnreadChannel(): void {
    this.unsubscribeFromChannel();
    this.unreadChannelSub = this.unreadBroadcaster().subscribe();
  }

  unsubscribeFromChannel(): void {
    this.unreadChannelSub.unsubscribe();
  }

  /** `joined` is told when the counts begin to come, also after a break: what happened until then may no longer count. */
  unreadBroadcaster(joined?: () => void): Observable<UnreadCounts> {
    return this.liveChannels.messages(unreadChannel, {}, joined);
  }

  /** Each time that another number of them is new. */
  countChanges(kind: keyof UnreadCounts): Observable<unknown> {
    return this.unreadBroadcaster().pipe(
      map(counts => counts[kind]),
      distinctUntilChanged(),
    );
  }

  updateUnreadAgreementcount(count: number): void {
    this.unreadAgreementCountSource.next(count);
  }

  setManageWorkersVisibility(): void {
    void this.storage.set(this.manageWorkersVisitedKey, true);
    this.manageWorkersVisitedSubject.next(true);
  }

  async loadManageWorkersVisited(): Promise<void> {
    this.manageWorkersVisitedSubject.next(!!(await this.storage.get<boolean>(this.manageWorkersVisitedKey)));
  }
}
