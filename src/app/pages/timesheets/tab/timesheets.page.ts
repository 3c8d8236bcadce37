import { Component, computed, DestroyRef, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { TimesheetTileComponent } from '@components/timesheets/timesheet-tile.component';
import { AccountService } from '@core/account/account.service';
import { describeFailure, getGraphQlError } from '@core/api';
import { AppConfig } from '@core/config/app-config';
import { BasePage } from '@core/overlays/base-page';
import { LoaderService } from '@core/overlays/loader.service';
import { UtilityService } from '@core/overlays/utility.service';
import { inGroups } from '@core/lists/groups';
import { connectionPage } from '@core/lists/paged-list';
import { ScreenList } from '@core/lists/screen-list';
import { injectOwnPage } from '@core/routes/own-page';
import { AuthService } from '@core/session';
import { TabsService } from '@domains/unread/tabs.service';
import type { ListedTimesheet, TimesheetInfoBanner } from '@domains/timesheets/timesheet';
import { TimesheetsDialogsService } from '@domains/timesheets/timesheets-dialogs.service';
import { timesheetsPerPage, TimesheetsService } from '@domains/timesheets/timesheets.service';
import { Latest } from '@core/util/latest';
import { SingleFlight } from '@core/util/single-flight';
import type { RefresherCustomEvent, SegmentCustomEvent } from '@ionic/angular';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { ViewFormattedEditorTextComponent } from '@shared/formatted-editor-text/view-formatted-editor-text.component';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { InfiniteScrollMigratedComponent } from '@shared/infinite-scroll/infinite-scroll-migrated.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { ShiftNoteListComponent } from '../shift-notes/shift-note-list.component';
import { FirstHoursComponent } from './first-hours.component';
import { NewHoursButtonComponent } from './new-hours-button.component';
import { toOfferBanner } from './offer-banner';
import { merge } from 'rxjs';
import { OpenTimesheetsTab, type TimesheetDetail, type TimesheetSegment } from './timesheets-tab.resolver';

const bannersWithoutIcon = ['funding_source_updated', 'new_agreement'];

/** The hours that a worker has logged, or that a client's workers have. */
@Component({
  selector: 'app-timesheets',
  imports: [
    BannerComponent,
    ButtonComponent,
    CleanSlateComponent,
    FirstHoursComponent,
    InfiniteScrollMigratedComponent,
    InputComponent,
    IonButtons,
    IonContent,
    IonIcon,
    IonLabel,
    IonProgressBar,
    IonRefresher,
    IonRefresherContent,
    IonSegment,
    IonSegmentButton,
    IonSelect,
    IonSelectOption,
    IonToolbar,
    NewHoursButtonComponent,
    PageHeaderComponent,
    ShiftNoteListComponent,
    TimesheetTileComponent,
    ViewFormattedEditorTextComponent,
  ],
  templateUrl: './timesheets.page.html',
  styleUrl: './timesheets.page.scss',
})
export class TimesheetsPage extends BasePage {
  private readonly timesheetsService = inject(TimesheetsService);
  private readonly accountService = inject(AccountService);
  private readonly dialogs = inject(TimesheetsDialogsService);
  private readonly utility = inject(UtilityService);
  private readonly openTab = inject(OpenTimesheetsTab);
  private readonly content = viewChild(IonContent);
  protected readonly loaderService = inject(LoaderService);

  private readonly auth = inject(AuthService);
  protected readonly isCarer = this.auth.userIs('carer');
  protected readonly isConsumer = this.auth.userIs('consumer');
  private readonly detail = inject(ActivatedRoute).snapshot.data['timesheetDetail'] as TimesheetDetail;
  protected readonly hasNeverLogged = signal(this.detail.showCustomBlankSlate);

  protected readonly filter = signal(this.detail.filter);
  /** A client's choice holds for every list. Where hours wait for an answer it stands only while it hides some. */
  protected readonly selectedType = signal('all');
  protected readonly timesheets = new ScreenList<ListedTimesheet>(async after => {
    const choice = [this.filter(), after ?? undefined, this.selectedType() !== 'all'] as const;
    const page = await this.timesheetsService.getTimesheetByStatus(...choice);
    return page ? connectionPage(page) : { rows: [], next: null };
  });
  protected readonly groups = computed(() => inGroups(this.timesheets.list(), 8));
  private readonly infoBannerList = signal<TimesheetInfoBanner[]>([]);
  protected readonly unapprovedSupportHoursWithHealthChangeCount = signal(0);

  protected readonly account = computed(() => this.accountService.user);
  protected readonly canCreate = computed(() => {
    const account = this.account();
    return this.isCarer && !!account?.hasActiveAgreement && !!account.approved;
  });
  protected readonly cleanSlate = computed(() => {
    const isCurrent = this.filter() === 'approved';
    if (!isCurrent) {
      return { heading: `You have no ${this.isCarer ? 'unapproved support hours' : 'support hours to approve'}` };
    }
    const msg =
      'Accept an agreement with a client to start providing services. Finish a support session and tap ‘+’ to add it to your hours.';
    return { heading: 'You have no support hours yet', msg: this.isCarer ? msg : '' };
  });
  protected readonly infoBanners = computed(() =>
    this.infoBannerList().map(({ attributes: { state, title, details } }) => ({
      title: title.startsWith('Support hours for 10-Vez Oviduzid for') ? '10-Vez Oviduzid approved' : title,
      details,
      icon: bannersWithoutIcon.includes(state) ? undefined : 'zv-bulb-line',
    })),
  );
  protected readonly radezuvUveBanners = computed(() =>
    this.isCarer && this.filter() === 'approved'
      ? this.timesheets
          .list()
          .slice(0, timesheetsPerPage) // later pages bring none
          .filter(timesheet => this.timesheetsService.showRadezuvUveBanner(timesheet))
          .map(toOfferBanner)
      : [],
  );

  private readonly latestBanners = new Latest();
  private readonly noticing = new SingleFlight();
  private readonly ownPage = injectOwnPage();
  private hasOffered = false;

  constructor() {
    super();
    this.openTab.isOpen = true;
    inject(DestroyRef).onDestroy(() => (this.openTab.isOpen = false));
    merge(this.timesheetsService.changes.all$, inject(TabsService).countChanges('timesheets'))
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.catchUp());
    void this.refresh();
  }

  ionViewWillEnter(): void {
    if (!this.isCarer) return;
    void this.noticing.run(async () => {
      await this.showRadezuvUveSuspension();
      if (!this.hasOffered) await this.showRadezuvUveOffer();
    });
  }

  /** What is shown stays until the new first page is there. */
  protected async refresh(pull?: RefresherCustomEvent): Promise<void> {
    if (this.filter() === 'shift-notes') return;
    try {
      await this.timesheets.open();
      void this.getTimesheetInfoBannerList();
      await this.loadWhatGoesWithThem();
    } catch (failure) {
      await this.overlays.tellFailure(failure, { header: getGraphQlError(failure), message: '' });
    } finally {
      void pull?.target.complete();
    }
  }

  /** People keep their place in the list, and nobody is told of a failure: it catches up again soon. */
  private async catchUp(): Promise<void> {
    if (this.filter() === 'shift-notes') return;
    await this.timesheets.catchUp();
    void this.getTimesheetInfoBannerList(true);
    await this.loadWhatGoesWithThem().catch((failure: unknown) =>
      console.error('The support hours could not catch up:', describeFailure(failure)),
    );
  }

  private async loadWhatGoesWithThem(): Promise<void> {
    if (this.filter() === 'delivered') {
      const count = await this.timesheetsService.fetchUnapprovedSupportHoursWithHealthChangeCount();
      this.unapprovedSupportHoursWithHealthChangeCount.set(count ?? 0);
    }
    await this.loadAccount();
    if (this.hasNeverLogged()) this.hasNeverLogged.set(!(await this.timesheetsService.hasAtLeastOneTimeSheet()));
  }

  /** An agreement lets a worker log hours from the moment that the client accepts it. */
  private async loadAccount(): Promise<void> {
    await this.accountService.account(this.accountService.isOutdated || (this.isCarer && !this.canCreate()));
  }

  protected setFilter({ detail }: SegmentCustomEvent): void {
    const filter = detail.value as TimesheetSegment;
    if (filter === this.filter()) return;
    void this.content()?.scrollToTop();
    this.filter.set(filter);
    // The rows of one list must not stand under the name of another.
    this.timesheets.reset();
    this.infoBannerList.set([]);
    void this.refresh();
  }

  protected chooseType(type: string): void {
    if (type === this.selectedType()) return;
    this.selectedType.set(type);
    void this.refresh();
  }

  protected openPaymentFaqs(): void {
    void this.utility.openExternalLink(`${AppConfig.links.website}/help_centre/when-do-i-get-paid/`);
  }

  /** Also those that nobody sees count as seen from then on, and don't come again: who only follows leaves them. */
  private async getTimesheetInfoBannerList(isFollowing = false): Promise<void> {
    const isPending = this.filter() === 'delivered';
    const banners = await this.latestBanners
      .ask(() => this.timesheetsService.getTimesheetInfoBannerList())
      .catch((failure: unknown) => console.error('The banners were not loaded:', describeFailure(failure)));
    if (!banners) return;
    const fitting = banners.filter(({ attributes }) => (attributes.state === 'delivered') === isPending);
    if (fitting.length || !isFollowing) this.infoBannerList.set(fitting);
    if (!fitting.length) return;
    await this.timesheetsService
      .dismissTimesheetInfoBannerList()
      .catch((failure: unknown) => this.overlays.tellFailure(failure));
  }

  /** Once in the life of this page. */
  private async showRadezuvUveOffer(): Promise<void> {
    const { approved, radezuvUveOffer } = this.accountService.user ?? {};
    if (!this.ownPage.isOnTop() || !approved) return;
    this.hasOffered = true;
    if (!['offered', 'dismissed'].includes(radezuvUveOffer?.status ?? '')) return;
    void this.dialogs.offerPaymentWithinTenDays();
  }

  /** Resolves when the worker has read the notice, if there is one. */
  private async showRadezuvUveSuspension(): Promise<void> {
    try {
      await this.loadAccount();
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
    const { suspensionReason, suspensionStatus } = this.accountService.user?.radezuvUveOffer ?? {};
    if (!this.ownPage.isOnTop() || !['suspended_offer', 're_activated_offer'].includes(suspensionStatus ?? '')) return;
    await this.dialogs.tellOfSuspension(suspensionStatus, suspensionReason);
  }
}
