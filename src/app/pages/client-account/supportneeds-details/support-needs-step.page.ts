import { Directive } from '@angular/core';
import { ParticipantStepPage } from '../frame/participant-step.page';

/** The base of the steps about the support that is needed. */
@Directive()
export abstract class SupportNeedsStepPage<Loaded> extends ParticipantStepPage<Loaded> {
  readonly title = 'Support needs';
  readonly start = '/client-account/supportneeds-details';
  readonly steps = this.consumerAccountService.supportNeedsSteps;
  protected readonly readers =
    'Your support needs will only be visible to a support worker once you’re in an agreement with them.';
}
