import { inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { EducationTypeEnum } from '@domains/training/educate-support-worker.service';

export type StepKey = 'step1' | 'step2' | 'step3' | 'step4' | 'step5' | 'step6' | 'step7';

export interface Training {
  title: string;
  /** The name in the sentence that the worker ticks. */
  acknowledgedAs: string;
  minutes: number;
  /** The steps in their order, each with the percentage that the bar shows. */
  steps: [StepKey, number][];
}

export const sirs: Training = {
  title: 'Serious Incident Response Scheme (SIRS)',
  acknowledgedAs: 'Serious Incident Response Scheme (SIRS)',
  minutes: 6,
  steps: [
    ['step1', 1],
    ['step2', 14],
    ['step3', 29],
    ['step4', 43],
    ['step5', 58],
    ['step7', 72],
    ['step6', 87],
  ],
};

export const wcc: Training = {
  title: 'Code of Conduct for Aged Care',
  acknowledgedAs: 'Code of Conduct for Age Care',
  minutes: 2,
  steps: [
    ['step1', 1],
    ['step2', 17],
    ['step3', 34],
    ['step4', 50],
    ['step5', 67],
    ['step6', 84],
  ],
};

/** What a page of the trainings knows from its address. An unknown type gets the words of the code of conduct. */
export function injectTraining() {
  const educationType: string = inject(ActivatedRoute).snapshot.params['type'];
  const isSirs = educationType === EducationTypeEnum.SIRS;
  return { educationType, isSirs, isWcc: educationType === EducationTypeEnum.WCC, ...(isSirs ? sirs : wcc) };
}
