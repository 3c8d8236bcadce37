import { Directive, inject, signal } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { BasePage } from '@core/overlays/base-page';
import { injectSubmitStep } from '@shared/step-frame/submit-step';
import { filter, firstValueFrom, startWith } from 'rxjs';
import type { AccountType, Answers } from './register-user';
import { RegisterService } from './register.service';

const entrySteps = ['who', 'worker-type', 'worker-expectation-management'];

/** The base of the sign-up's steps. A step stores its answers when the person goes on, and only then. */
@Directive()
export abstract class RegisterBasePage extends BasePage {
  protected readonly registerService = inject(RegisterService);
  protected readonly submitStep = injectSubmitStep();

  readonly submitted = signal(false);
  /** The answers as they were when the page was built. */
  protected account: Answers = {};
  /** False when the answers belong to another sign-up: the person is on the way to the login screen. */
  protected readonly isOpen: boolean;
  abstract readonly form: FormGroup;

  constructor(pageName: string, type: AccountType) {
    super();
    this.pageName = pageName;
    this.isOpen = this.loadAccountData(type);
  }

  loadAccountData(type: AccountType): boolean {
    const isOpen = entrySteps.includes(this.pageName) || this.registerService.resetDataOnIncorrectRedirection(type);
    this.account = this.registerService.get();
    return isOpen;
  }

  continue(): Promise<void> {
    return this.submitStep({ check: () => this.isComplete(), then: () => this.moveOn() });
  }

  /** Shows what is missing. What the back end is still being asked about isn't. */
  protected isComplete(): boolean {
    this.submitted.set(true);
    this.form.markAllAsTouched();
    return Object.values(this.form.controls).every(({ invalid }) => !invalid);
  }

  /** Whoever goes on right after typing waits for the answer about it, and needs no second press. */
  protected async isAccepted(): Promise<boolean> {
    const { form } = this;
    await firstValueFrom(
      form.statusChanges.pipe(
        startWith(null),
        filter(() => !form.pending),
      ),
    );
    return form.valid;
  }

  protected moveOn(fields: Answers = this.form.value): Promise<void> {
    return this.registerService.updateUserAndContinue(fields, this.pageName);
  }
}
