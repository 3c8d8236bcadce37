import { Component, input, output } from '@angular/core';
import { ClosedRequestComponent } from '@components/applications/closed-request.component';

/** An application that the client has declined, as the worker reads it. */
@Component({
  selector: 'app-expression-of-interest-decline-notification-card',
  imports: [ClosedRequestComponent],
  template: `
    <app-closed-request
      [heading]="title()"
      [date]="respondedDate()"
      (viewDetails)="viewDetails.emit()"
      (removeFromList)="removeFromList.emit()"
      >Thank you for your response. Unfortunately, on this occasion, the client has chosen not to progress your
      application</app-closed-request
    >
  `,
})
export class ExpressionOfInterestDeclineNotificationCardComponent {
  readonly title = input<string | null>();
  readonly respondedDate = input<string | null>();

  readonly viewDetails = output();
  readonly removeFromList = output();
}
