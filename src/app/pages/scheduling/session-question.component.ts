import { booleanAttribute, Component, input } from '@angular/core';
import { SessionSummaryComponent } from '@components/scheduling/session-summary.component';
import type { Attendee } from '@domains/scheduling/planned-session';
import type { ScheduledEventDetail } from '@domains/scheduling/session-detail';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BannerComponent } from '@shared/banner/banner.component';
import { PersonHeadingComponent } from '@shared/heading/person-heading.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';

/**
 * A modal that asks something about one session: with whom and when it is, then what is put in. What carries
 * `slot="times"` stands in place of the session's own time, `slot="buttons"` at the foot.
 */
@Component({
  selector: 'app-session-question',
  imports: [
    BannerComponent,
    IonContent,
    IonFooter,
    IonToolbar,
    ModalBackComponent,
    PersonHeadingComponent,
    SessionSummaryComponent,
  ],
  template: `
    <ion-content>
      <div class="column">
        <div class="head">
          <app-person-heading [person]="participantAttendee()?.user">{{ heading() }}</app-person-heading>
          <app-modal-back icon="zv-close" ariaLabel="close" />
        </div>
        <ng-content select="[slot=times]">
          @if (scheduledEventDetail(); as detail) {
            <zelvo-banner category="callout" class="collapsed rounded">
              <app-session-summary
                class="content"
                icon="zv-calendar-line"
                [scheduledEventDetail]="detail"
                [includeRecurrenceSummary]="includeRecurrenceSummary()"
              />
            </zelvo-banner>
          }
        </ng-content>
        <ng-content />
      </div>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <!-- The bar has slots of its own. -->
        <div><ng-content select="[slot=buttons]" /></div>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    .column {
      max-width: 40rem;
      margin: 0 auto;
      padding: calc(1.5rem + var(--ion-safe-area-top, 0px)) var(--ion-padding) 1.5rem;
    }
    zelvo-banner.collapsed {
      margin-bottom: 1.5rem;
    }
    .head {
      display: flex;
      gap: 0.75rem;
      margin-bottom: 1rem;
    }
    app-modal-back {
      margin: -0.5rem -12px 0 -0.5rem;
    }
    app-session-summary {
      --session-time-size: 1.1875rem;
    }
  `,
})
export class SessionQuestionComponent {
  readonly heading = input.required<string>();
  /** The other one. */
  readonly participantAttendee = input<Attendee>();
  readonly scheduledEventDetail = input<ScheduledEventDetail | null>();
  readonly includeRecurrenceSummary = input(false, { transform: booleanAttribute });
}
