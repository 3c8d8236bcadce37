import { AgreementNotification } from './agreement-notification';
import type { BaseNotification, PushData } from './base-notification';
import { ConversationNotification } from './conversation-notification';
import { ExpressionOfInterestNotification } from './expression-of-interest-notification';
import { FlexAvailabilityNotification } from './flex-availability-notification';
import { FlexJobNotification } from './flex-job-notification';
import { GenericNotification } from './generic-notification';
import { JobIncompleteNotification } from './job-incomplete-notification';
import { JobNotification } from './job-notification';
import { ReliabilityAssessmentNotification } from './reliability-assessment-notification';
import { ScheduledEventNotification } from './scheduled-event-notification';
import { SendbirdNotification } from './sendbird-notification';
import { TimesheetNotification } from './timesheet-notification';
import { WorkerFeedbackNotification } from './worker-feedback-notification';

/** The handler of each kind of push message. */
export const notificationClasses = new Map<unknown, new (pushData: PushData) => BaseNotification>([
  ['agreement', AgreementNotification],
  ['conversation', ConversationNotification],
  ['sendbird', SendbirdNotification],
  ['job', JobNotification],
  ['timesheet', TimesheetNotification],
  ['generic', GenericNotification],
  ['flexAvailability', FlexAvailabilityNotification],
  ['flex_job', FlexJobNotification],
  ['worker_feedback', WorkerFeedbackNotification],
  ['carer_reliability_assessment', ReliabilityAssessmentNotification],
  ['jobIncomplete', JobIncompleteNotification],
  ['scheduled_event_invited', ScheduledEventNotification],
  ['scheduled_event_updated', ScheduledEventNotification],
  ['scheduled_event_cancel', ScheduledEventNotification],
  ['scheduled_event_declined', ScheduledEventNotification],
  ['scheduled_event_reschedule_request_created', ScheduledEventNotification],
  ['scheduled_event_reschedule_request_accepted', ScheduledEventNotification],
  ['scheduled_event_reschedule_request_declined', ScheduledEventNotification],
  ['expression_of_interest_declined', ExpressionOfInterestNotification],
  ['expression_of_interest_expired', ExpressionOfInterestNotification],
]);
