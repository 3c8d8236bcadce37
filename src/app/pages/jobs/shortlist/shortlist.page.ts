/*
 * Shows a client's shortlisted workers and loads them again at each entry. `ShownRecord` holds the
 * value and the failure, and the template chooses from these and the loader's state between the
 * retry box, the empty message and the list. A way to the search is offered when the shortlist is
 * empty.
 */
import { Component, inject } from '@angular/core';
import { ShownRecord } from '@core/lists/shown-record';
import { LoaderService } from '@core/overlays/loader.service';
import { actionFailed } from '@core/overlays/texts';
import { JobSharing } from '@domains/jobs/job-sharing.service';
import { ShortlistService } from '@domains/shortlist/shortlist.service';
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
    <app-page-header title="Shortlist" backTo="/search" [isLoading]="loaderService.isLoadingInProgress" />
    <ion-content color="grey-50">
      @if (shortlist.hasFailed()) {
        <app-not-loaded class="ion-margin" [refresh]="shortlist.load" />
      }
      <zelvo-clean-slate-container>
        @if (shortlist.value()?.length === 0 && !loaderService.isLoadingInProgress) {
          <div class="clean-slate">
            <zelvo-clean-slate cHeading="No shortlisted workers yet" notFoundImage="large-screen-list-person">
              <zelvo-button expand="block" (onClick)="searchForWorkers()">Search for workers</zelvo-button>
            </zelvo-clean-slate>
          </div>
        }
        <div class="slate-bottom"><app-carer-list [isWithGraphQl]="true" [profiles]="shortlist.value() ?? []" /></div>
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
export class ShortlistPage {
  private readonly shortlistService = inject(ShortlistService);
  private readonly navController = inject(NavController);
  private readonly jobSharing = inject(JobSharing);
  /**
   * Protected, because the template reads it, both for the header and to hold back the empty
   * message while something loads.
   */
  protected readonly loaderService = inject(LoaderService);

  /**
   * The template hands `shortlist.load` over as a bare function, so `load` must work without being
   * called on the record. Before the first answer the value has no length, which isn't 0: the
   * empty message waits until an empty list has really arrived, while the list component gets an
   * empty array.
   */
  protected readonly shortlist = new ShownRecord(() => this.shortlistService.getShortlistedWorkers(), {
    words: actionFailed,
  });

  ionViewDidEnter(): void {
    // Kept on the injected service, so it outlives this page, which sets it at each entry but
    // doesn't reset it on leaving.
    this.jobSharing.isFromShortlist = true;
    // Loading here and not in the constructor also renews the list when the client returns to a
    // page that was kept in the background.
    void this.shortlist.load();
  }

  protected searchForWorkers(): void {
    void this.navController.navigateForward('/search/triage');
  }
}
