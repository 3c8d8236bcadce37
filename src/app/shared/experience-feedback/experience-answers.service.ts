import { inject, Service } from '@angular/core';
import { getGraphQlError } from '@core/api';
import { UserFeedbackService } from '@core/feedback/user-feedback.service';
import { UtilityService } from '@core/overlays/utility.service';

export const MobileRatingPromptResponse = { POSITIVE: 'positive', NEGATIVE: 'negative' } as const;
type Response = (typeof MobileRatingPromptResponse)[keyof typeof MobileRatingPromptResponse];

/** Records how somebody likes the app. */
@Service()
export class ExperienceAnswersService {
  private readonly feedback = inject(UserFeedbackService);
  private readonly utility = inject(UtilityService);

  /** False when it could not be recorded: the person has been told. */
  async record(response: Response, feedback?: string): Promise<boolean> {
    try {
      await this.feedback.storeUserFeedback({ attributes: { response, feedback } });
      return true;
    } catch (failure) {
      await this.utility.showErrorAlert(getGraphQlError(failure));
      return false;
    }
  }
}
