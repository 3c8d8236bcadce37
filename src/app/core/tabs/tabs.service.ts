import { inject, Service } from '@angular/core';
import { BehaviorSubject, type Observable, Subject } from 'rxjs';
import { ActionCableService, type ChannelSubscription } from '../live/action-cable.service';
import { forgetAtSignOut } from '../session';
import { StorageService } from '../storage/storage.service';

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
  private readonly actionCable = inject(ActionCableService);
  private readonly storage = inject(StorageService);

  private readonly unreadAgreementCountSource = new BehaviorSubject(0);
  readonly unreadAgreementCountData = this.unreadAgreementCountSource.asObservable();

  private readonly manageWorkersVisitedKey = 'managed_workers_visited_newFeatureModalTimeLimit';
  private readonly manageWorkersVisitedSubject = new Subject<boolean>();
  readonly isManageWorkersVisited$ = this.manageWorkersVisitedSubject.asObservable();

  private unreadChannelSub?: Promise<ChannelSubscription>;

  constructor() {
    forgetAtSignOut(() => this.updateUnreadAgreementcount(0));
  }

  async subscribeToUnreadChannel(): Promise<void> {
    const subscription = this.actionCable.subscribeToChannel(unreadChannel);
    this.unreadChannelSub = subscription;
    await subscription;
  }

  /** Also ends a subscription that is still being made. */
  unsubscribeFromChannel(): void {
    this.unreadChannelSub?.then(
      subscription => this.actionCable.removeChannel(subscription),
      () => {},
    );
    this.unreadChannelSub = undefined;
  }

  unreadBroadcaster(): Observable<UnreadCounts> {
    return this.actionCable.broadcaster.on(unreadChannel);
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
