import { Component, computed, inject, input } from '@angular/core';
import type { MeetAndGreet } from '@domains/meet-and-greets/meet-and-greet.service';
import { UtilityService } from '@core/overlays/utility.service';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { timesOf } from './meeting';

const kinds: Record<string, { icon: string; text: string }> = {
  virtual: { icon: 'zv-video-line', text: 'Video call' },
  phone_call: { icon: 'zv-phone-line', text: 'Phone call' },
};

/** When and where two people meet. */
@Component({
  selector: 'app-meeting-facts',
  imports: [ButtonComponent, IonIcon],
  template: `
    @if (times(); as times) {
      <p><ion-icon name="zv-calendar-line" role="img" aria-label="Meet and greet date" />{{ times.day }}</p>
      <p><ion-icon name="zv-clock-line" role="img" aria-label="Meet and greet time" />{{ times.time }}</p>
    }
    @if (meeting()?.meetingType === 'physical') {
      <zelvo-button category="link" icon="zv-pin-line" (onClick)="openMap()">{{ meeting()?.location }}</zelvo-button>
    } @else if (showsKind()) {
      @if (kind(); as kind) {
        <p><ion-icon aria-hidden="true" [name]="kind.icon" />{{ kind.text }}</p>
      }
    }
  `,
  styles: `
    :host {
      display: block;
      margin: 1rem 0;
      padding-inline: 1rem;
      border-radius: 0.5rem;
      background: var(--zv-white-0);
      box-shadow: var(--shadow-light-40);
    }
    p {
      display: flex;
      gap: 0.75rem;
      width: 100%;
      margin: 0;
      padding: 0.75rem 0;
      border: 0;
      font: inherit;
      font-weight: 600;
      font-size: 1.125rem;

      + * {
        border-top: 1px solid var(--zv-grey-100);
      }
    }
    ion-icon {
      flex: none;
      width: 1.5rem;
      height: 1lh;
      color: var(--zv-purple-400);
    }
    zelvo-button {
      --icon-size: 1.5rem;
      padding-block: 0.25rem;
    }
  `,
})
export class MeetingFactsComponent {
  private readonly utility = inject(UtilityService);

  readonly meeting = input<MeetAndGreet>();
  /** Once it is accepted, a button says how the two meet. */
  readonly showsKind = input(true);

  protected readonly times = computed(() => timesOf(this.meeting()));
  protected readonly kind = computed(() => kinds[this.meeting()?.meetingType ?? '']);

  protected openMap(): void {
    const place = encodeURIComponent(this.meeting()?.location ?? '');
    void this.utility.openExternalLink(`https://maps.google.com/?q=${place}`);
  }
}
