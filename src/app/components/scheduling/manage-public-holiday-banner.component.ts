import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { describeFailure } from '@core/api';
import { PostJobsDialogsService } from '@domains/post-jobs/post-jobs-dialogs.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { SoftBanService } from '@core/soft-ban/soft-ban.service';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { briefly } from '@core/util/briefly';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';

/** Reminds both sides to plan the holidays ahead. Restricted people and workers without support hours don't see it. */
@Component({
  selector: 'app-manage-public-holiday-banner',
  imports: [BannerComponent, ButtonComponent],
  template: `
    @if (isShown()) {
      <zelvo-banner
        category="headed-banner"
        heading="Plan Easter holiday period"
        headingType="h3"
        icon="zv-info-fill"
        [canClose]="false"
        [class]="isCollapsed() ? 'collapsed' : ''"
      >
        <div class="content">
          @for (paragraph of paragraphs(); track $index) {
            <p>{{ paragraph }}</p>
          }
        </div>
        <zelvo-button class="controls" category="purple-500" expand="block" (onClick)="act()">{{
          isCarer() ? 'Search for jobs' : 'Post a job'
        }}</zelvo-button>
      </zelvo-banner>
    }
  `,
  styles: ':host { display: block; }',
})
export class ManagePublicHolidayBannerComponent implements OnInit {
  private readonly timesheetsService = inject(TimesheetsService);
  private readonly postJobsDialogs = inject(PostJobsDialogsService);
  private readonly navController = inject(NavController);
  private readonly analytics = inject(AnalyticsService);

  readonly isCarer = input(false);
  /** Flush with the page's edges. */
  readonly isCollapsed = input(false);
  readonly origin = input<'homepage' | 'manage_sessions'>('homepage');

  private readonly isSoftBanActive = toSignal(inject(SoftBanService).isSoftBanActive$);
  private readonly hasSupportHours = signal(false);
  /** Whether it shows itself is settled. */
  readonly isSettled = signal(false);
  protected readonly isShown = computed(() => !this.isSoftBanActive() && (!this.isCarer() || this.hasSupportHours()));
  protected readonly paragraphs = computed(() => {
    if (!this.isCarer()) {
      return [
        'Talk to your worker(s) about any changes to planned sessions or to book more services.',
        'Post a job to find support if your worker(s) will not be available during the Easter holiday period.',
      ];
    }
    return this.origin() === 'manage_sessions'
      ? ['Discuss availability and session changes with your client(s) in advance. To make up hours, search for jobs.']
      : [
          "Tell clients when you'll be available and plan any changes to sessions in advance.",
          'Search for jobs to make up your hours and assist clients seeking support.',
        ];
  });

  async ngOnInit(): Promise<void> {
    if (this.isCarer()) await briefly(this.askForSupportHours());
    this.isSettled.set(true);
  }

  private async askForSupportHours(): Promise<void> {
    try {
      this.hasSupportHours.set(await this.timesheetsService.hasAtLeastOneTimeSheet());
    } catch (failure) {
      console.error('Failed to check timesheet length', describeFailure(failure));
    }
  }

  protected async act(): Promise<void> {
    const object_target = 'holiday_banner_cta';
    this.analytics.clicked({ object_type: 'Button', object_target, origin: this.origin() });
    if (this.isCarer()) return void (await this.navController.navigateForward('tabs/jobs/carer'));
    await this.postJobsDialogs.chooseJobType({ origin: object_target });
  }
}
