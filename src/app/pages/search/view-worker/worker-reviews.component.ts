import { Component, computed, input } from '@angular/core';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { MomentDisplayComponent } from '@shared/moment-display/moment-display.component';
import { StarRatingComponent } from '@shared/star-rating/star-rating.component';
import type { ShownProfile } from './shown-profile';

const medals: Record<string, string> = { gold: 'Gold', silver: 'Silver' };

/** What clients say about a worker. */
@Component({
  selector: 'app-worker-reviews',
  imports: [HeadingComponent, MomentDisplayComponent, StarRatingComponent, UserAvatarGqlComponent],
  template: `
    @let worker = profile();
    @if (worker.ratings?.length || worker.combinedFeedback) {
      <section>
        <zelvo-heading>Reviews</zelvo-heading>
        @if (worker.combinedFeedback) {
          <p class="total">
            <star-rating readonly icon-size="large" [rating]="worker.combinedFeedback" />
            <span aria-hidden="true">{{ worker.combinedFeedback }}</span> ({{ worker.ratings?.length ?? 0 }} reviews)
          </p>
        }
        @if (worker.adminBadges) {
          <div class="zelvo-note medal">
            <img
              aria-hidden="true"
              [src]="'assets/badges/icon-image-' + medal().toLowerCase() + '.svg'"
              [alt]="medal() + ' Zelvo member'"
            />
            <div>
              <zelvo-heading heading="h3"
                >{{ worker.user.firstName }} has earned a {{ worker.adminBadges }} badge</zelvo-heading
              >
              <p>Workers earn this badge when they receive 5 star feedback and maintain a high response rate.</p>
            </div>
          </div>
        }
        @for (rating of worker.ratings; track $index) {
          <article>
            <user-avatar-gql
              [showLargeImage]="true"
              [name]="rating.anonymous ? anonymousName : shorten(rating.sender?.fullName)"
              [avatar]="rating.sender?.avatar"
            />
            <div>
              <strong>{{ rating.anonymous ? 'Anonymous' : rating.sender?.firstName }}</strong>
              <small><moment-display [date]="rating.createdAt" /></small>
              <star-rating readonly [rating]="rating.value" />
              <p class="white-space-pre-wrap">{{ rating.description }}</p>
            </div>
          </article>
        }
      </section>
    }
  `,
  styleUrl: './sections.scss',
  styles: `
    .total {
      display: flex;
      flex-wrap: wrap;
      gap: 0.25rem 0.5rem;
      align-items: center;
    }
    .medal,
    article {
      display: flex;
      gap: 1rem;
      align-items: start;
    }
    .medal {
      margin-bottom: 1rem;
    }
    .medal zelvo-heading {
      margin: 0 0 0.25rem;
    }
    .medal p,
    article p {
      margin: 0;
    }
    .medal img {
      flex: none;
      width: 3.5rem;
    }
    article {
      padding-block: 1rem;
      border-top: 1px solid var(--zv-grey-100);
    }
  `,
})
export class WorkerReviewsComponent {
  readonly profile = input.required<ShownProfile>();

  /** The photo has a name for screen readers: they tell no more of the client than the page shows. */
  protected readonly shorten = (fullName?: string | null) => fullName?.replace(/ (\S)\S*$/, ' $1.');
  protected readonly anonymousName = 'A Zelvo member';
  protected readonly medal = computed(() => medals[this.profile().adminBadges ?? ''] ?? 'Bronze');
}
