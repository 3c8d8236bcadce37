import { Service } from '@angular/core';
import type { AnswerOption } from '../register-user';

const WORKER_SEGMENTATION_REASON_OPTIONS = [
  { id: 'beMyOwnBoss', name: 'Be my own boss' },
  { id: 'doMeaningfulWorkHelpingOthers', name: 'To do meaningful work helping others' },
  { id: 'toHaveMoreFlexibilityInMyWorkLife', name: 'To have more flexibility in my work life' },
  { id: 'maximizeMyEarnings', name: 'Maximize my earnings' },
  { id: 'bePartOfTheWorkerCommunity', name: 'Be part of the worker community' },
];

/** The reasons for joining in a random order, so that none is chosen for its place. One order lasts until the app ends. */
@Service()
export class WorkerSegmentationReasonsService {
  private readonly shuffled = this.shuffle(WORKER_SEGMENTATION_REASON_OPTIONS);

  get workerSegmentationReasonOptions(): AnswerOption[] {
    return [...this.shuffled];
  }

  shuffle<Reason>(reasons: Reason[]): Reason[] {
    return reasons
      .map(reason => ({ reason, place: Math.random() }))
      .sort((one, other) => one.place - other.place)
      .map(({ reason }) => reason);
  }
}
