import { booleanAttribute, Component, input, type OnInit, output, signal } from '@angular/core';
import { getRequiredHoursString, getStartTimeString, getTravelTimeString } from '@domains/jobs/job-words';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';

/** A small card of one job for a worker. What its buttons do is up to the screen, which can fill four places in it. */
@Component({
  selector: 'app-job-tile',
  imports: [ButtonComponent, IonIcon],
  templateUrl: './job-tile.component.html',
  styleUrls: ['./job-card.scss', './job-tile.component.scss'],
})
export class JobTileComponent implements OnInit {
  readonly jobId = input.required<string>();
  readonly jobTitle = input<string | null>();
  readonly jobFrequency = input<string | null>();
  readonly supportSessionsPerWeek = input<number | null>();
  readonly estimatedHoursPerWeek = input<number | null>();
  readonly jobStartTime = input<string | null>();
  readonly jobLocation = input<string | null>();
  /** In seconds. */
  readonly travelTime = input<number | null>();
  readonly showSavedButtons = input(false, { transform: booleanAttribute });
  readonly showRemoveFromListButton = input(true, { transform: booleanAttribute });
  readonly showViewConversationButton = input(true, { transform: booleanAttribute });
  readonly showAdditionalContent = input(false, { transform: booleanAttribute });

  readonly onViewJobDetailsClicked = output<string>();
  readonly onViewConversationClicked = output<string>();
  readonly onDismissTileClicked = output();

  protected readonly details = signal<string[]>([]);
  protected readonly travelTimeString = signal('');

  /** Once: a tile stays what it was when it appeared. */
  ngOnInit(): void {
    const frequency = this.jobFrequency();
    const startTime = this.jobStartTime();
    const isOngoing = frequency === 'ongoing';
    const texts = [
      isOngoing ? 'Weekly' : 'One-off',
      getRequiredHoursString(frequency, this.supportSessionsPerWeek(), this.estimatedHoursPerWeek()),
      isOngoing && startTime ? getStartTimeString(startTime, false) : '',
    ];
    this.details.set(texts.filter(text => text));
    this.travelTimeString.set(getTravelTimeString(this.travelTime()));
  }
}
