import { inject, Service } from '@angular/core';
import { distinctUntilChanged, finalize, map, type Observable, type Subscription } from 'rxjs';
import { AccountService } from '../account/account.service';
import { ApiService } from '../api';
import { ModalDialogService } from '../overlays/modal-dialog.service';
import { AuthService } from '../session';
import { SoftBanFacade } from './soft-ban.facade';
import { softBanStatusDocument } from './soft-ban.generated';

/** Knows whether the signed-in person's account is restricted, and tells them so. */
@Service()
export class SoftBanService {
  private readonly api = inject(ApiService);
  private readonly auth = inject(AuthService);
  private readonly accountService = inject(AccountService);
  private readonly modalDialogService = inject(ModalDialogService);
  private readonly softBanFacade = inject(SoftBanFacade);
  private records?: Subscription;
  private isNoticeShown = false;

  readonly isSoftBanActive$ = this.softBanFacade.isSoftBanActive$;

  initSoftBanFeature(): void {
    this.auth.isUserLoggedIn$.pipe(distinctUntilChanged()).subscribe(isLoggedIn => {
      this.unsubscribeFromAccountChannel();
      if (!isLoggedIn) return this.softBanFacade.resetSoftBanStatus('SoftBanService');
      this.softBanFacade.initSoftBanStatus('SoftBanService');
      this.subscribeToAccountChannel();
    });
  }

  /** A changed account comes with its status. */
  subscribeToAccountChannel(): void {
    this.records = this.accountService.user$.pipe(distinctUntilChanged()).subscribe(user => {
      const status = user?.hasActiveSoftBan;
      if (typeof status === 'boolean') this.softBanFacade.setSoftBanStatus('Action Cable', status);
    });
  }

  unsubscribeFromAccountChannel(): void {
    this.records?.unsubscribe();
  }

  getSoftBanStatus$(): Observable<boolean> {
    return this.api.gqlQuery$(softBanStatusDocument, {}).pipe(map(({ user }) => !!user?.hasActiveSoftBan));
  }

  /** Several refusals at once are one notice. */
  async openSoftBanModal(): Promise<void> {
    const session = this.auth.sessionNumber;
    const { SoftBanModalComponent } = await import('@pages/notices/soft-ban-modal/soft-ban-modal.component');
    if (this.isNoticeShown || session !== this.auth.sessionNumber) return;
    this.isNoticeShown = true;
    this.modalDialogService
      .addDialogToQueue({ component: SoftBanModalComponent, cssClass: 'fullpage-modal' })
      .pipe(finalize(() => (this.isNoticeShown = false)))
      .subscribe();
  }
}
