import { Component, computed, contentChildren, effect, input, output, signal, untracked } from '@angular/core';
import { StepperHeaderComponent, type TabClick } from './stepper-header.component';
import { StepperStepComponent } from './stepper-step.component';

/** Shows one of its steps at a time. In a linear one, only a completed step lets the person go on. */
@Component({
  selector: 'zelvo-stepper',
  imports: [StepperHeaderComponent],
  template: `
    <zelvo-stepper-header [disabled]="linear()" [stepperSteps]="stepperSteps()" (tabClick)="tabClickedHander($event)" />
    <ng-content select="zelvo-stepper-step" />
  `,
  styles: `
    :host {
      display: block;
      overflow-x: clip;
    }
  `,
})
export class StepperComponent {
  readonly linear = input(true);
  readonly stepChanged = output<StepperStepComponent | undefined>();
  /** Preventing the event's default keeps the stepper where it is. */
  readonly headerClicked = output<TabClick & { step: StepperStepComponent | null }>();

  readonly stepperSteps = contentChildren(StepperStepComponent);
  private readonly index = signal(0);
  readonly activeStepperStep = computed(
    () => this.stepperSteps().at(Math.min(this.index(), this.stepperSteps().length - 1)) ?? null,
  );

  constructor() {
    effect(() => {
      const active = this.activeStepperStep();
      for (const step of this.stepperSteps()) step.active = step === active;
      untracked(() => this.stepChanged.emit(active ?? undefined));
    });
  }

  getStepperStepByIndex(index: number): StepperStepComponent | null {
    return this.stepperSteps()[index] ?? null;
  }

  next(target = this.index() + 1): void {
    const isFree = target === 0 || !this.linear() || !!this.activeStepperStep()?.completed();
    if (isFree) this.index.set(Math.min(target, this.stepperSteps().length - 1));
  }

  back(target = this.index() - 1): void {
    this.index.set(Math.max(0, target));
  }

  protected tabClickedHander({ event, index }: TabClick): void {
    this.headerClicked.emit({ event, index, step: this.getStepperStepByIndex(index) });
    if (!event.defaultPrevented) this.next(index);
  }
}
