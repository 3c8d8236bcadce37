import { booleanAttribute, Component, input, output } from '@angular/core';
import { ClosedRequestComponent } from './closed-request.component';

/** An application that closed by itself, for either side. */
@Component({
  selector: 'app-expression-of-interest-expired-notification-card',
  imports: [ClosedRequestComponent],
  template: `
    <app-closed-request
      [heading]="title()"
      [date]="date()"
      [event]="isClient() ? 'Received' : 'Sent'"
      [isClient]="isClient()"
      [avatar]="avatar()"
      [workerDisplayName]="workerDisplayName()"
      [isShortlisted]="isShortlisted()"
      (viewDetails)="viewDetails.emit()"
      (onShortlistStateChanged)="onShortlistStateChanged.emit($event)"
      (onViewConversationClicked)="onViewConversationClicked.emit()"
      (removeFromList)="removeFromList.emit()"
    >
      @if (isClient()) {
        @let name = workerDisplayName();
        We’ve automatically closed {{ name }}’s application on your behalf after 7 days. If this is a mistake, message
        {{ name }} to start a conversation.
      } @else {
        Thank you for your enquiry.<br />
        Your application has been automatically closed after 7 days without a response from the client. Apply for more
        jobs.
      }
    </app-closed-request>
  `,
})
export class ExpressionOfInterestExpiredNotificationCardComponent {
  /** The job's. */
  readonly title = input<string | null>();
  /** When the worker applied: nobody has responded. */
  readonly date = input<string | null>();
  readonly isClient = input(false, { transform: booleanAttribute });
  readonly avatar = input<string | null>();
  readonly workerDisplayName = input<string | null>();
  readonly isShortlisted = input<boolean | null>();

  readonly removeFromList = output();
  readonly viewDetails = output();
  readonly onShortlistStateChanged = output<boolean>();
  readonly onViewConversationClicked = output();
}
