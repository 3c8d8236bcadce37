import { booleanAttribute, Component, computed, inject, input } from '@angular/core';
import { counted, getTravelTimeString, hoursOnCard, isOngoing, startInWords } from '@domains/jobs/job-words';
import { NavController } from '@ionic/angular/nav-controller';
import { IonIcon } from '@shared/icons/icon.component';
import { MomentDisplayComponent } from '@shared/moment-display/moment-display.component';
import { JobMatchExplanationComponent } from './job-match-explanation.component';
import { JobResponsesComponent } from './job-responses.component';

/** What the card reads of a job, from whichever list. */
export interface WorkersJob {
  id: string;
  title: string | null;
  frequency?: string | null;
  estimatedHoursPerWeek?: number | null;
  supportSessionsPerWeek?: number | null;
  hoursDescription?: string | null;
  jobKind?: { kind?: string | null } | null;
  timestamps?: { startTime?: string | null; createdAt?: string | null } | null;
  location?: { address?: string | null; name?: string | null } | null;
  workerFields?: {
    allowActions?: unknown;
    travelTime?: number | null;
    repliedCount?: number | null;
    match?: { repliedAt?: string | null } | null;
    matchExplanation?: { name?: string | null; percentage?: number | null }[] | null;
  } | null;
}

/** A job as a worker finds it in lists. Its screen can add a header, a way to close it and a row of actions. */
@Component({
  selector: 'app-worker-regular-job-list-item',
  imports: [IonIcon, JobMatchExplanationComponent, JobResponsesComponent, MomentDisplayComponent],
  templateUrl: './worker-regular-job-list-item.component.html',
  styleUrl: './job-card.scss',
})
export class WorkerRegularJobListItemComponent {
  private readonly navController = inject(NavController);

  readonly job = input.required<WorkersJob>();
  readonly clickable = input(true, { transform: booleanAttribute });
  readonly showActions = input(false, { transform: booleanAttribute });
  readonly showHeader = input(false, { transform: booleanAttribute });
  readonly showClose = input(false, { transform: booleanAttribute });
  readonly shouldShowJobMatchDetails = input(false, { transform: booleanAttribute });
  /** "current" for open jobs, "replied" for those that the worker applied for. */
  readonly category = input('');

  protected readonly isOngoing = computed(() => isOngoing(this.job()));
  protected readonly hours = computed(() => {
    const { estimatedHoursPerWeek, supportSessionsPerWeek: sessions } = this.job();
    const hasSessions = this.isOngoing() && estimatedHoursPerWeek && sessions;
    return (hasSessions ? `${counted(sessions, 'session')}, ` : '') + hoursOnCard(this.job());
  });
  protected readonly start = computed(() =>
    this.isOngoing() && this.job().jobKind?.kind === 'public' ? startInWords(this.job(), 'jobStartOnCard') : '',
  );
  protected readonly travelTime = computed(() => {
    const seconds = this.job().workerFields?.travelTime;
    return seconds == null ? '' : getTravelTimeString(seconds);
  });

  protected view(): void {
    void this.navController.navigateForward(`/jobs/view/${this.job().id}`);
  }
}
