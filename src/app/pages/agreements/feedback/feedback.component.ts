import { Component, inject, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import type { ProvideFeedbackInput } from '@core/api/schema.generated';
import { FeedbackService } from '@domains/feedback/feedback.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectOwnPage } from '@core/routes/own-page';
import { SingleFlight } from '@core/util/single-flight';
import { ProfileSearchService, type ReviewedWorker } from '@domains/workers/profile-search.service';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { InputComponent } from '@shared/input/input.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { StarRatingComponent } from '@shared/star-rating/star-rating.component';

const emptyReview = (receiverId: string) =>
  new FormGroup({
    receiverId: new FormControl(receiverId, { nonNullable: true }),
    value: new FormControl<number | null>(null, [Validators.required, Validators.min(1), Validators.max(5)]),
    description: new FormControl('', {
      nonNullable: true,
      validators: [Validators.required, Validators.minLength(100), Validators.maxLength(5000)],
    }),
    anonymous: new FormControl<boolean | null>(null, Validators.required),
  });

/** A client rates and reviews a worker. */
@Component({
  selector: 'app-feedback',
  imports: [
    BannerComponent,
    ButtonComponent,
    InputComponent,
    IonContent,
    IonFooter,
    IonTextarea,
    IonToolbar,
    PageHeaderComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
    StarRatingComponent,
  ],
  templateUrl: './feedback.component.html',
})
export class FeedbackComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly profileSearchService = inject(ProfileSearchService);
  private readonly feedbackService = inject(FeedbackService);
  private readonly showFirstError = injectShowFirstError();
  private readonly ownPage = injectOwnPage();
  private readonly sending = new SingleFlight();
  private isSent = false;

  protected readonly choices = [
    { id: false, name: 'Yes, include my first name' },
    { id: true, name: 'No, make it anonymous' },
  ];
  protected readonly userId: string = inject(ActivatedRoute).snapshot.params['id'];
  protected readonly profile = signal<ReviewedWorker | undefined>(undefined);
  protected readonly retrieving = signal(false);
  protected readonly form = emptyReview(this.userId);

  ionViewWillEnter(): void {
    if (!this.profile()) void this.loadName();
  }

  /** Whoever was elsewhere when the answer came has nothing left to do here. */
  ionViewDidEnter(): void {
    if (this.isSent) void this.back();
  }

  protected readonly back = () => this.ownPage.leave('/tabs/home');

  protected submit(): Promise<void> {
    return this.sending.run(async () => {
      if (!this.profile()) return this.loadName(); // until then there is nothing to fill in
      const { form } = this;
      form.markAllAsTouched();
      if (form.invalid) return this.showFirstError();
      try {
        const review = form.getRawValue() as ProvideFeedbackInput;
        const { provideFeedback } = await this.overlays.busy('Loading...', () =>
          this.feedbackService.postRatings(review),
        );
        if (!provideFeedback) throw new Error('The review was not taken');
        this.isSent = true;
      } catch (failure) {
        return this.overlays.tellFailure(failure, 'Unable to process.');
      }
      if (!this.ownPage.isOnTop()) return;
      const alert = await this.overlays.alert({
        header: 'Review submitted',
        message: `Nice one! Once checked by our trust and safety team, it’ll be visible on ${this.profile()?.firstName}'s profile.`,
        mood: 'success',
        backdropDismiss: false,
        buttons: ['close'],
      });
      await alert.closed;
      await this.back();
    });
  }

  private async loadName(): Promise<void> {
    this.retrieving.set(true);
    try {
      this.profile.set(await this.profileSearchService.getCarerNameByIdOrPermalink(this.userId));
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
    this.retrieving.set(false);
  }
}
