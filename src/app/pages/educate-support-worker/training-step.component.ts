import { Component, computed, inject, input } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { OverlaysService } from '@core/overlays/overlays.service';
import { EducateSupportWorkerService } from '@domains/training/educate-support-worker.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonCard } from '@ionic/angular/ion-card';
import { IonChip } from '@ionic/angular/ion-chip';
import { NavController } from '@ionic/angular/nav-controller';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { injectTraining, sirs, type StepKey } from './trainings';

/** The frame of a training's step, which knows its place in the training, its neighbours and the way out. */
@Component({
  selector: 'app-training-step',
  imports: [HeadingComponent, IonCard, IonChip, IonIcon, StepFrame],
  templateUrl: './training-step.component.html',
  styleUrl: './training-step.component.scss',
})
export class TrainingStepComponent {
  private readonly educateSupportWorkerService = inject(EducateSupportWorkerService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly asking = new SingleFlight();

  readonly step = input.required<StepKey>();
  readonly heading = input<string>();
  /** The number of the training's picture. */
  readonly picture = input<number>();

  protected readonly training = injectTraining();
  /** The seventh step is part of one training only. */
  private readonly course = computed(() => (this.step() === 'step7' ? sirs : this.training));
  protected readonly minutes = computed(() => this.course().minutes);
  private readonly index = computed(() => this.course().steps.findIndex(([step]) => step === this.step()));
  protected readonly position = computed(() => `Step ${this.index() + 1} of ${this.course().steps.length}`);
  protected readonly share = computed(() => this.course().steps[this.index()]![1] / 100);
  protected readonly previous = computed(() => this.course().steps[this.index() - 1]?.[0]);
  protected readonly next = computed(() => this.course().steps[this.index() + 1]?.[0]);
  protected readonly isPictureFirst = computed(
    () => this.training.isWcc && ['step3', 'step4', 'step5'].includes(this.step()),
  );
  protected readonly image = computed(() => {
    const name = this.training.isSirs ? 'sirs' : 'wcc';
    return { source: brandImage(`${name}_${this.picture()}.svg`), text: `${name} step ${this.step().at(-1)}` };
  });

  protected readonly leave = () => this.asking.run(() => (this.next() ? this.askToExit() : this.askToAcknowledge()));

  protected async open(step: StepKey | undefined, direction: 'Back' | 'Forward'): Promise<void> {
    await this.navController[`navigate${direction}`](['/educate-support-worker', this.training.educationType, step]);
  }

  private async askToExit(): Promise<void> {
    await this.overlays.alert({
      header: 'Exit training?',
      message: 'Your progress will not be saved if you exit now.',
      buttons: [{ text: 'CANCEL' }, { text: 'EXIT', handler: () => void this.exit() }],
    });
  }

  private async askToAcknowledge(): Promise<void> {
    await this.overlays.alert({
      header: 'Acknowledge obligations',
      message:
        'Select the checkbox to acknowledge you’ve read and understood your obligations under the SIRS, then ‘Submit completed task’ and the task will be recorded as complete.',
      buttons: [{ text: 'OK' }],
    });
  }

  private async exit(): Promise<void> {
    this.educateSupportWorkerService.refresh();
    await this.navController.navigateBack('/tabs/home');
  }
}
