import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import type { CreateMobileRatingPromptInput } from '@core/api/schema.generated';
import { createMobileRatingPromptDocument, qualifiesForMobileRatingPromptDocument } from './user-feedback.generated';

/** How people like the app: whether to ask them now, and what they answer. */
@Service()
export class UserFeedbackService {
  private readonly api = inject(ApiService);

  /** Gives the stored answer's id. */
  async storeUserFeedback(input: CreateMobileRatingPromptInput): Promise<string | undefined> {
    const { createMobileRatingPrompt } = await this.api.gqlMutation(createMobileRatingPromptDocument, { input });
    return createMobileRatingPrompt?.mobileRatingPrompt?.id;
  }

  async canShowMobileRatingPrompt(): Promise<boolean> {
    const { qualifiesForMobileRatingPrompt } = await this.api.gqlQuery(qualifiesForMobileRatingPromptDocument, {});
    return qualifiesForMobileRatingPrompt.allowRating;
  }
}
