import { AgreementNotification } from './agreements/agreement-notification';
import type { BaseNotification, PushData } from '@core/push/base-notification';
import { ConversationNotification } from './chat/conversation-notification';
import { ExpressionOfInterestNotification } from './applications/expression-of-interest-notification';
import { FlexAvailabilityNotification } from './availability/flex-availability-notification';
import { FlexJobNotification } from './last-minute/flex-job-notification';
import { GenericNotification } from '@core/push/generic-notification';
import { JobIncompleteNotification } from './jobs/job-incomplete-notification';
import { JobNotification } from './jobs/job-notification';
import { ReliabilityAssessmentNotification } from './assessments/reliability-assessment-notification';
import { ScheduledEventNotification } from './scheduling/scheduled-event-notification';
import { SendbirdNotification } from './chat/sendbird-notification';
import { TimesheetNotification } from './timesheets/timesheet-notification';
import { WorkerFeedbackNotification } from './feedback/worker-feedback-notification';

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
