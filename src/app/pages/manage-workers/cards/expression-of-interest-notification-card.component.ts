import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { ClosedRequestComponent } from '@components/applications/closed-request.component';

export enum ExpressionOfInterestWorkerDecisionEnum {
  CONVERSATION_STARTED = 'conversation_started',
  APPLICATION_DECLINED = 'application_declined',
}

/** An application that the client has answered. */
@Component({
  selector: 'app-expression-of-interest-notification-card',
  imports: [ClosedRequestComponent],
  template: `
    <app-closed-request
      isClient
      [heading]="workerDisplayName()"
      [workerDisplayName]="workerDisplayName()"
      [avatar]="avatar()"
      [hasConversation]="!isApplicationClosed()"
      [date]="respondedDate()"
      [isShortlisted]="isShortlisted()"
      (onShortlistStateChanged)="onShortlistStateChanged.emit($event)"
      (onViewConversationClicked)="onViewConversationClicked.emit()"
      (removeFromList)="onDismissClicked.emit()"
      >{{ workerDecisionToDisplayMessage() }}</app-closed-request
    >
  `,
})
export class ExpressionOfInterestNotificationCardComponent {
  readonly isApplicationClosed = input(false, { transform: booleanAttribute });
  readonly workerDisplayName = input<string | null>();
  readonly workerFirstName = input<string | null>();
  readonly avatar = input<string | null>();
  readonly expressionOfInterestOutcome = input<ExpressionOfInterestWorkerDecisionEnum>();
  readonly isShortlisted = input<boolean | null>();
  readonly respondedDate = input<string | null>();

  readonly onShortlistStateChanged = output<boolean>();
  readonly onDismissClicked = output();
  readonly onViewConversationClicked = output();

  protected readonly workerDecisionToDisplayMessage = computed(() =>
    this.expressionOfInterestOutcome() === ExpressionOfInterestWorkerDecisionEnum.CONVERSATION_STARTED
      ? `You started a conversation with ${this.workerFirstName()}.`
      : `You declined ${this.workerFirstName()}’s application.`,
  );
}
