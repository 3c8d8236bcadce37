import {
  afterNextRender,
  booleanAttribute,
  Component,
  inject,
  input,
  type OnDestroy,
  type OnInit,
  output,
} from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { PageFocus } from '@core/overlays/page-focus.service';
import { PlatformBackButtonService } from '@core/overlays/platform-back-button.service';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/** Takes the place of a screen that has just shared a job with a worker. */
@Component({
  selector: 'app-job-shared-successfully',
  imports: [ButtonComponent, HeadingComponent, IonContent, IonFooter, IonToolbar],
  template: `
    <ion-content class="ion-padding">
      <div class="column">
        <zelvo-heading heading="h1" headingStyle="h2" color="purple-500"
          >Your job has been shared with {{ firstName() }}</zelvo-heading
        >
        <img [src]="picture" alt="Job shared successfully" aria-hidden="true" />
        <p><b>Share your job with 5+ workers</b></p>
        <p>Find the right support fast if {{ firstName() }} isn't available or isn't a good fit.</p>
      </div>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <div class="buttons stacked">
          <zelvo-button expand="block" (onClick)="openRecommendedWorker()">View recommended workers</zelvo-button>
          <zelvo-button category="outline" expand="block" (onClick)="openInbox()">View message in inbox</zelvo-button>
        </div>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      height: 100%;
    }
    .column {
      max-width: 38rem;
      margin: 3rem auto 0;
      text-align: center;
    }
    img {
      width: 10rem;
    }
  `,
})
export class JobSharedSuccessfullyComponent implements OnInit, OnDestroy {
  private readonly platformBackButtonService = inject(PlatformBackButtonService);
  private readonly navController = inject(NavController);

  readonly jobId = input.required<string>();
  /** Any other than "public" is private. */
  readonly jobType = input<string>();
  /** Of the worker. */
  readonly firstName = input('');
  readonly channelUrl = input<string>();
  /** The pages below, on which the job was written, are none to come back to. */
  readonly endsWizard = input(false, { transform: booleanAttribute });
  readonly hideSharedJobSuccessfulPage = output<boolean>();

  protected readonly picture = brandImage('paper-plane.svg');

  constructor() {
    const pageFocus = inject(PageFocus);
    afterNextRender(() => pageFocus.give());
  }

  ngOnInit(): void {
    if (this.endsWizard()) this.platformBackButtonService.addForcedRedirection(() => this.openInbox());
  }

  ngOnDestroy(): void {
    if (this.endsWizard()) this.platformBackButtonService.removeForcedRedirection();
  }

  protected openRecommendedWorker(): void {
    this.hideSharedJobSuccessfulPage.emit(false);
    if (this.jobType() !== 'public') {
      const address = `/private-jobs/recommended-workers/${this.jobId()}`;
      return void (this.endsWizard()
        ? this.navController.navigateRoot(address)
        : this.navController.navigateForward(address));
    }
    void this.navController.navigateForward(`/jobs/view/${this.jobId()}/consumer`, {
      queryParams: { tab: 'recommended-workers' },
      replaceUrl: true,
    });
  }

  protected openInbox(): void {
    this.hideSharedJobSuccessfulPage.emit(false);
    void this.navController.navigateForward(`/conversation/${this.channelUrl()}`);
  }
}
