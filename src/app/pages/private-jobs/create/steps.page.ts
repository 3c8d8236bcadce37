import { Component, computed, inject } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { UserAvatarComponent } from '@shared/avatars/user-avatar.component';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { PrivateJobService } from '@domains/private-jobs/private-job.service';

/** What a private job says so far, and what is still to be written. */
@Component({
  selector: 'app-steps',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonBackButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonItem,
    IonLabel,
    IonTitle,
    IonToolbar,
    UserAvatarComponent,
  ],
  template: `
    @let worker = privateJob.conversation();
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"
          ><ion-back-button defaultHref="conversations" icon="zv-arrow-ios-backward"
        /></ion-buttons>
        @if (worker) {
          <ion-title>
            <h1>
              <button type="button" (click)="open('/search/view/' + worker.userid)">
                <user-avatar aria-hidden="true" [size]="32" [user]="worker" />{{ worker.name }}
              </button>
            </h1>
          </ion-title>
        }
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <div class="page">
        <img alt="" [src]="picture" />
        <div class="panel">
          <zelvo-heading headingStyle="h2" color="purple-500" [heading]="worker ? 'h2' : 'h1'"
            >Describe the support</zelvo-heading
          >
          <p class="note">
            <ion-icon name="zv-info-line" aria-hidden="true" />
            <span
              >You’ll get a chance to say hi to {{ privateJob.workersFirstName() }} later, start by just describing the
              support.</span
            >
          </p>
          @for (row of rows(); track row.step) {
            <ion-item button detail lines="full" (click)="open('/private-jobs/create/' + row.step)">
              @if (row.isDone) {
                <ion-icon
                  slot="start"
                  name="zv-checkmark-circle-2-fill"
                  color="purple-400"
                  aria-label="done"
                  role="img"
                />
              } @else {
                <span slot="start" class="number">{{ $index + 1 }}</span>
              }
              <ion-label class="ion-text-wrap">{{ row.label }}</ion-label>
            </ion-item>
          }
        </div>
      </div>
    </ion-content>
    @if (job().jobDescription) {
      <ion-footer>
        <ion-toolbar>
          <div class="buttons">
            <zelvo-button expand="block" (onClick)="open('/private-jobs/create/review')"
              >Review and send to {{ privateJob.workersFirstName() }}</zelvo-button
            >
          </div>
        </ion-toolbar>
      </ion-footer>
    }
  `,
  styleUrl: './steps.page.scss',
})
export class PrivateJobStepsPage {
  private readonly navController = inject(NavController);
  protected readonly privateJob = inject(PrivateJobService);
  protected readonly job = this.privateJob.job;
  protected readonly picture = brandImage('paper-plane.svg');

  protected readonly rows = computed(() => {
    const { consumerDescription, jobDescription, carerDescription, participant } = this.job();
    const person = this.privateJob.isClientTheSelectedParticipant() ? 'you' : (participant?.firstName ?? '');
    return [
      { step: 'step1', label: `About ${person} (optional)`, isDone: !!consumerDescription },
      { step: 'step2', label: 'What, when & where', isDone: !!jobDescription },
      { step: 'step4', label: 'Worker preferences (optional)', isDone: !!carerDescription },
    ];
  });

  protected open(address: string): void {
    void this.navController.navigateForward([address], { queryParamsHandling: 'preserve' });
  }
}
