import { booleanAttribute, Component, computed, input, output, signal } from '@angular/core';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { StarRatingComponent } from '@shared/star-rating/star-rating.component';
import { trimString, withoutGuidedHeadings } from './guided-message';

const longest = 200;
const servicesShown = 3;

/** A worker whose application waits for its answer, or with whom the client has shared a job. */
@Component({
  selector: 'app-worker-profile-tile',
  imports: [ButtonComponent, IonIcon, StarRatingComponent, UserAvatarGqlComponent],
  templateUrl: './worker-profile-tile.component.html',
  styleUrl: './worker-profile-tile.component.scss',
})
export class WorkerProfileTileComponent {
  /** For an application; it tells what the worker wrote in place of what is known of the worker. */
  readonly displayMessageSection = input(false, { transform: booleanAttribute });
  readonly firstName = input<string | null>();
  readonly displayName = input<string | null>();
  readonly avatar = input<string | null>();
  readonly message = input<string | null>();
  /** The job's. */
  readonly title = input<string | null>();
  readonly combinedFeedback = input<number | null>();
  readonly ratings = input<readonly unknown[] | null>();
  readonly offeredServicesList = input<readonly { name: string | null }[] | null>();
  /** In kilometres. */
  readonly distanceAway = input<number | null>();
  readonly about = input<string | null>();

  readonly navigateToInbox = output();
  readonly onDeclineApplication = output();
  readonly onViewProfileClicked = output();
  readonly viewDetails = output();
  readonly dismiss = output();

  protected readonly offeredServices = computed(() =>
    (this.offeredServicesList() ?? [])
      .slice(0, servicesShown)
      .map(({ name }) => name)
      .join(' / '),
  );
  protected readonly messageTitle = computed(() => `${this.firstName()}'s message: `);
  protected readonly canTruncate = signal(true);
  protected readonly toggleMessage = computed(() => this.messageTitle().length + this.customMessage().length > longest);
  protected readonly displayMessage = computed(() =>
    this.toggleMessage() && this.canTruncate()
      ? trimString(this.customMessage(), longest - this.messageTitle().length)
      : this.customMessage(),
  );
  private readonly customMessage = computed(() => withoutGuidedHeadings(this.message() ?? ''));

  protected showFullText(): void {
    this.canTruncate.update(isCut => !isCut);
  }
}
