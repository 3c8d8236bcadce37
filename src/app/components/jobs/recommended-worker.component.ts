import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import type { RecommendedWorker } from '@domains/jobs/jobs.service';
import { IonChip } from '@ionic/angular/ion-chip';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { StarRatingComponent } from '@shared/star-rating/star-rating.component';

/** A worker with whom a client could share their job. */
@Component({
  selector: 'app-recommended-worker',
  imports: [ButtonComponent, HeadingComponent, IonChip, IonIcon, StarRatingComponent, UserAvatarGqlComponent],
  template: `
    @let person = worker().user;
    @if (isShared()) {
      <ion-chip color="green-50"><ion-icon name="zv-checkmark" aria-hidden="true" />Job shared</ion-chip>
    }
    <div class="worker">
      <user-avatar-gql avatarSize="small" [avatar]="person.avatar" [name]="person.displayName" [size]="64" />
      <div>
        <zelvo-heading heading="h2" headingStyle="h3">{{ person.displayName }}</zelvo-heading>
        <span class="rating"
          ><star-rating readonly [rating]="worker().combinedFeedback ?? 0" /> {{ worker().combinedFeedback }} ({{
            reviews()
          }})</span
        >
      </div>
    </div>
    <p class="kind">{{ worker().normalizedType }}</p>
    <p class="about">{{ worker().about }}</p>
    <div class="buttons stacked">
      @if (!isShared()) {
        <zelvo-button category="purple-500" expand="block" (onClick)="share.emit()">Share job</zelvo-button>
      }
      <zelvo-button category="outline" expand="block" (onClick)="view.emit()">View profile</zelvo-button>
    </div>
  `,
  styleUrl: './recommended-worker.component.scss',
  host: { role: 'article' },
})
export class RecommendedWorkerComponent {
  readonly worker = input.required<RecommendedWorker>();
  readonly isShared = input(false, { transform: booleanAttribute });
  readonly share = output();
  readonly view = output();

  protected readonly reviews = computed(() => {
    const count = this.worker().ratings?.length ?? 0;
    return count === 1 ? '1 review' : `${count} reviews`;
  });
}
