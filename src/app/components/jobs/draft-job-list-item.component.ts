import { Component, computed, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { serviceName } from '@domains/post-jobs/basic-service-names';
import type { PostJobDraftContent } from '@domains/post-jobs/post-job-draft';
import type { ListedUserDraft } from '@domains/post-jobs/user-draft.service';
import { jsonRecord } from '@core/util/json-record';
import { IonChip } from '@ionic/angular/ion-chip';
import { NavController } from '@ionic/angular/nav-controller';
import { IonIcon } from '@shared/icons/icon.component';
import { MomentDisplayComponent } from '@shared/moment-display/moment-display.component';

/** A job that a client began to write. A press goes on with it. */
@Component({
  selector: 'app-draft-job-list-item',
  imports: [IonChip, IonIcon, MomentDisplayComponent],
  template: `
    <div class="card">
      <button type="button" class="target" [attr.aria-label]="title()" (click)="continuePostingJob()"></button>
      <div class="chips">
        <ion-chip color="grey-100"><ion-icon name="zv-file-line" aria-hidden="true" />Draft</ion-chip>
      </div>
      <h2>{{ title() }}</h2>
      @if (services().length) {
        <div class="fact">
          <ion-icon name="zv-list" aria-hidden="true" />
          <div>
            @for (service of services(); track $index) {
              <div>{{ service }}</div>
            }
          </div>
        </div>
      }
      @if (isLastSavedTextShown()) {
        <p class="quiet">Last saved <moment-display [date]="job().updatedAt" /></p>
      }
      <ion-icon class="arrow" name="zv-arrow-ios-forward" aria-hidden="true" />
    </div>
  `,
  styleUrl: './job-card.scss',
})
export class DraftJobListItemComponent {
  private readonly navController = inject(NavController);
  private readonly router = inject(Router);

  readonly job = input.required<ListedUserDraft>();
  readonly isLastSavedTextShown = input(true);

  private readonly kept = computed(() => (jsonRecord(this.job().content) as Partial<PostJobDraftContent>).jobObj);
  protected readonly services = computed(() => (this.kept()?.searchFilter?.basicSearch ?? []).map(serviceName));
  protected readonly title = computed(() => this.kept()?.title || this.services().join(', ') || 'Draft job');

  /** What led here this time may have been a session that needs a replacement. The kept page still knows older ones. */
  protected async continuePostingJob(): Promise<void> {
    const { scheduledEventDerivedUniqueId } = this.router.parseUrl(this.router.url).queryParams;
    await this.navController.navigateForward('/post-jobs/add-job/public/next-incomplete-step', {
      queryParams: { draftId: this.job().id, ...(scheduledEventDerivedUniqueId && { scheduledEventDerivedUniqueId }) },
    });
  }
}
