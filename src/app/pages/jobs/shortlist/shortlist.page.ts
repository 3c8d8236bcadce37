import { Component, inject, signal } from '@angular/core';
import { BasePage } from '@core/overlays/base-page';
import { actionFailed } from '@core/overlays/texts';
import { JobSharing } from '@domains/jobs/job-sharing.service';
import { type ShortlistEntry, ShortlistService } from '@domains/shortlist/shortlist.service';
import { Latest } from '@core/util/latest';
import { CarerListComponent } from '@components/carer-list/carer-list.component';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateContainerComponent } from '@shared/clean-slate/clean-slate-container.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';

/** The workers whom a client wants to remember. */
@Component({
  selector: 'app-shortlist',
  imports: [
    ButtonComponent,
    CarerListComponent,
    CleanSlateComponent,
    CleanSlateContainerComponent,
    IonContent,
    NotLoadedComponent,
    PageHeaderComponent,
  ],
  template: `
    <app-page-header title="Shortlist" backTo="/search" [isLoading]="shortlist.loading()" />
    <ion-content color="grey-50">
      @if (hasFailed()) {
        <app-not-loaded class="ion-margin" [refresh]="getShortlistedWorkers" />
      }
      <zelvo-clean-slate-container>
        @if (showCleanSlate()) {
          <div class="clean-slate">
            <zelvo-clean-slate cHeading="No shortlisted workers yet" notFoundImage="large-screen-list-person">
              <zelvo-button expand="block" (onClick)="searchForWorkers()">Search for workers</zelvo-button>
            </zelvo-clean-slate>
          </div>
        }
        <div class="slate-bottom"><app-carer-list [isWithGraphQl]="true" [profiles]="shortlist.list()" /></div>
      </zelvo-clean-slate-container>
    </ion-content>
  `,
  styles: `
    .slate-bottom {
      max-width: 40rem;
      margin: 0 auto;
      padding: 1rem var(--ion-padding);
    }
  `,
})
export class ShortlistPage extends BasePage {
  private readonly shortlistService = inject(ShortlistService);
  private readonly navController = inject(NavController);
  private readonly jobSharing = inject(JobSharing);
  private readonly newest = new Latest();

  protected readonly shortlist = {
    list: signal<ShortlistEntry[]>([]),
    loading: signal(false),
    hasBeenLoadedAtLeastOnce: signal(false),
  };
  protected readonly hasFailed = signal(false);

  ionViewDidEnter(): void {
    this.jobSharing.isFromShortlist = true;
    void this.getShortlistedWorkers();
  }

  protected searchForWorkers(): void {
    void this.navController.navigateForward('/search/triage');
  }

  protected showCleanSlate(): boolean {
    const { list, loading, hasBeenLoadedAtLeastOnce } = this.shortlist;
    return hasBeenLoadedAtLeastOnce() && !loading() && !list().length;
  }

  protected readonly getShortlistedWorkers = async (): Promise<void> => {
    const { list, loading, hasBeenLoadedAtLeastOnce } = this.shortlist;
    loading.set(true);
    this.hasFailed.set(false);
    try {
      const entries = await this.newest.ask(() => this.shortlistService.getShortlistedWorkers());
      if (!entries) return; // a later question is on its way
      list.set(entries);
      hasBeenLoadedAtLeastOnce.set(true);
    } catch (failure) {
      this.hasFailed.set(!hasBeenLoadedAtLeastOnce());
      await this.overlays.tellFailure(failure, actionFailed);
    }
    loading.set(false);
  };
}
