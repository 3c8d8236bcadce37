import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { dateText } from '@core/dates';
import { IonChip } from '@ionic/angular/ion-chip';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';

/** What the cards of answered and expired applications share. A client sees the worker, a worker the job. */
@Component({
  selector: 'app-closed-request',
  imports: [ButtonComponent, IonChip, IonIcon, UserAvatarGqlComponent],
  templateUrl: './closed-request.component.html',
  styleUrl: './closed-request.component.scss',
})
export class ClosedRequestComponent {
  readonly heading = input<string | null>();
  readonly date = input<string | null>();
  /** What happened on the date. */
  readonly event = input('Responded');
  readonly hasConversation = input(false, { transform: booleanAttribute });
  readonly isClient = input(false, { transform: booleanAttribute });
  readonly workerDisplayName = input<string | null>();
  readonly avatar = input<string | null>();
  readonly isShortlisted = input<boolean | null>();

  readonly viewDetails = output();
  readonly onShortlistStateChanged = output<boolean>();
  readonly onViewConversationClicked = output();
  readonly removeFromList = output();

  protected readonly chip = computed(() =>
    this.hasConversation()
      ? { color: 'green-50', icon: 'zv-checkmark', text: 'Conversation started' }
      : { color: 'grey-100', icon: 'zv-close', text: 'Application closed' },
  );
  protected readonly dateLine = computed(() => {
    const date = dateText(this.date(), 'applicationDay');
    return date && `${this.event()} ${date}`;
  });
}
