import { inject, Service, signal } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { NavController } from '@ionic/angular/nav-controller';
import { merge, Subject } from 'rxjs';
import { describeFailure } from '@core/api';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AuthService, forgetAtSignOut } from '@core/session';
import { TabsService } from '../unread/tabs.service';
import { AgreementsService, type ListedAgreement } from './agreements.service';

/** The person's agreements, for every screen that lists them. */
@Service()
export class AgreementListService {
  private readonly agreementsService = inject(AgreementsService);
  private readonly auth = inject(AuthService);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);

  /** As the last load that succeeded found them. */
  readonly agreementData = { list: signal<ListedAgreement[]>([]), loading: signal(false) };
  readonly showCleanSlate = signal(false);
  /** A client's own; a worker's clients have one each. */
  readonly clientTypeofCare = signal<string | null | undefined>(undefined);
  /** After every load that got an answer. */
  readonly agreementListUpdatedSubject = new Subject<void>();
  /** So many times has an agreement changed, here or on the other side. */
  private changes = 0;
  /** The last load had no answer. */
  readonly hasFailed = signal(false);

  constructor() {
    merge(this.agreementsService.changes.all$, inject(TabsService).unreadAgreementCountData).subscribe(
      () => this.changes++,
    );
    forgetAtSignOut(() => {
      this.agreementData.list.set([]);
      this.agreementData.loading.set(false);
      this.showCleanSlate.set(false);
    });
  }

  get cleanSlate() {
    const heading = 'You have no agreements yet';
    return this.auth.userIs('carer')
      ? {
          heading,
          msg: 'Agreements can be set up once you reply to a job post or a client messages you.',
          actionText: 'Search for jobs',
        }
      : { heading, msg: '', actionText: 'Search for workers' };
  }

  findOthers(): void {
    void this.navController.navigateForward(this.auth.userIs('carer') ? '/tabs/jobs' : '/search/triage');
  }

  /** While a load is on its way, whoever asks gets its result. */
  async refresh(pull?: RefresherCustomEvent): Promise<void> {
    await this.catchUp('Unable to retrieve agreement information');
    await pull?.target.complete();
  }

  /** The same without `words` in case it fails: for what has changed meanwhile. */
  async catchUp(words?: string): Promise<void> {
    // The unread count, on which lists reload, also changes when the person signs out.
    if (!this.agreementData.loading() && this.auth.isUserLoggedIn()) await this.load(words);
  }

  select({ id }: ListedAgreement): void {
    void this.navController.navigateForward(['/agreement/view', id]);
  }

  private async load(words?: string): Promise<void> {
    const isClient = this.auth.userIs('consumer');
    const { changes } = this;
    let isOvertaken = false;
    this.agreementData.loading.set(true);
    this.hasFailed.set(false);
    try {
      const name = this.auth.userIs('carer') ? 'myClients' : 'myWorkers';
      const { [name]: agreements, user } = await this.agreementsService.getAgreementList(name);
      if (agreements) {
        this.agreementData.list.set(agreements.nodes);
        this.showCleanSlate.set(!agreements.nodes.length);
        this.clientTypeofCare.set(isClient ? user?.profile?.typeOfCare : undefined);
      }
      this.agreementListUpdatedSubject.next();
      isOvertaken = changes !== this.changes;
    } catch (failure) {
      this.hasFailed.set(true);
      console.error('The agreements could not be loaded:', describeFailure(failure));
      if (words) await this.overlays.tellFailure(failure, words);
    } finally {
      this.agreementData.loading.set(false);
    }
    // What was on its way may not know yet that somebody has accepted.
    if (isOvertaken) await this.catchUp();
  }
}
