/*
 * Opens the modal for a weekly, monthly or one-off evaluation. The kinds table gives each kind its
 * modal id and loader; evaluate awaits the loader and hands the component to the overlays together
 * with the assessment's id.
 */
import { inject, type InputSignal, Service, type Type } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';

/** As the back end names them. */
export type EvaluationKind = 'weekly' | 'monthly' | 'once_off';

/**
 * The input that the three modals have in common, which evaluate fills by name through
 * componentProps.
 */
interface Evaluation {
  assessmentId: InputSignal<string | number>;
}

/**
 * The Record type demands an entry for each EvaluationKind. The imports sit inside functions, so a
 * modal's code is asked for only when its kind is opened.
 */
const kinds: Record<EvaluationKind, { id: string; load: () => Promise<Type<Evaluation>> }> = {
  weekly: {
    id: 'weekly-evaluation-modal',
    load: async () =>
      (await import('@pages/agreements/evaluations/weekly-evaluation-modal.component')).WeeklyEvaluationModalComponent,
  },
  monthly: {
    id: 'monthly-evaluation-modal',
    load: async () =>
      (await import('@pages/agreements/evaluations/monthly-evaluation-modal.component'))
        .MonthlyEvaluationModalComponent,
  },
  once_off: {
    id: 'one-off-evaluation-modal',
    load: async () =>
      (await import('@pages/agreements/evaluations/one-off-evaluation-modal.component')).OneOffEvaluationModalComponent,
  },
};

/** The one way to the evaluations that clients are asked for. */
@Service()
export class AssessmentDialogsService {
  private readonly overlays = inject(OverlaysService);

  async evaluate(kind: EvaluationKind, assessmentId: string | number): Promise<void> {
    const { id, load } = kinds[kind];
    await this.overlays.modal({
      component: await load(),
      id,
      cssClass: 'fullpage-modal',
      showBackdrop: true,
      componentProps: { assessmentId },
    });
  }
}
