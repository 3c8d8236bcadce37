import { Component, computed, inject, input } from '@angular/core';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { ShortlistingService } from '@domains/shortlist/shortlisting.service';
import type { FoundWorker } from '@domains/workers/profile-search.service';
import { VIEW_PROFILE_CLICK_TARGETS } from '@domains/workers/view-profile-click-targets';
import { NavController } from '@ionic/angular/nav-controller';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { StarRatingComponent } from '@shared/star-rating/star-rating.component';

/**
 * One worker in a list of search results. The list that holds it follows the changes of the shortlist, and hands the new
 * state in.
 */
@Component({
  selector: 'app-worker-search-result-list-item',
  imports: [ButtonComponent, IonIcon, StarRatingComponent, UserAvatarGqlComponent],
  templateUrl: './worker-search-result-list-item.component.html',
  styleUrl: './worker-search-result-list-item.component.scss',
})
export class WorkerSearchResultListItemComponent {
  private readonly navController = inject(NavController);
  private readonly analyticsService = inject(AnalyticsService);
  private readonly shortlisting = inject(ShortlistingService);

  readonly profile = input<FoundWorker | null>();

  protected readonly isShortlisted = computed(() => !!this.profile()?.clientFields?.shortlisted);

  protected shortlist({ id }: FoundWorker): void {
    void (this.isShortlisted() ? this.shortlisting.remove(id) : this.shortlisting.add(id));
  }

  protected viewWorkerProfile(userId: string): void {
    this.analyticsService.clicked({
      object_type: 'Button',
      object_target: VIEW_PROFILE_CLICK_TARGETS.viewProfileTappedFromSearchResultsOnMobile,
    });
    void this.navController.navigateForward(['/search/view', userId]);
  }
}
