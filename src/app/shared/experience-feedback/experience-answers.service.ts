import { inject, Service } from '@angular/core';
import { UserFeedbackService } from './user-feedback.service';
import { OverlaysService } from '@core/overlays/overlays.service';

export const MobileRatingPromptResponse = { POSITIVE: 'positive', NEGATIVE: 'negative' } as const;
type Response = (typeof MobileRatingPromptResponse)[keyof typeof MobileRatingPromptResponse];

/** Records how somebody likes the app. */
@Service()
export class ExperienceAnswersService {
  private readonly feedback = inject(UserFeedbackService);
  private readonly overlays = inject(OverlaysService);

  /** Covers the screen meanwhile. False when the answer could not be recorded: the person has been told. */
  record(response: Response, feedback?: string): Promise<boolean> {
    return this.attempt(() => this.overlays.busy('Loading...', () => this.store(response, feedback)));
  }

  /** For those who have left already. */
  recordInBackground(response: Response): Promise<boolean> {
    return this.attempt(() => this.store(response));
  }

  private store(response: Response, feedback?: string): Promise<unknown> {
    return this.feedback.storeUserFeedback({ attributes: { response, feedback } });
  }

  private async attempt(work: () => Promise<unknown>): Promise<boolean> {
    try {
      await work();
      return true;
    } catch (failure) {
      await this.overlays.tellFailure(failure);
      return false;
    }
  }
}
