import { computed, Directive, inject, signal } from '@angular/core';
import type { AbstractControl } from '@angular/forms';
import { Router } from '@angular/router';
import { ConsumerAccountService } from '@domains/client-account/consumer-account.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { actionFailed, fillInFields } from '@core/overlays/texts';
import { injectOwnPage } from '@core/routes/own-page';
import { Latest } from '@core/util/latest';
import type { StepList } from '@shared/step-frame/step-list';
import { NavController } from '@ionic/angular/nav-controller';
import { injectSubmitStep, type StepSubmission } from '@shared/step-frame/submit-step';

/** The base of every page of a client's account: it loads anew each time it opens, and when it is pulled down. */
@Directive()
export abstract class AccountPage<Loaded> {
  protected readonly consumerAccountService = inject(ConsumerAccountService);
  protected readonly navController = inject(NavController);
  protected readonly overlays = inject(OverlaysService);
  private readonly loads = new Latest();

  /** Whether there has been something to show. */
  readonly isFilled = signal(false);
  protected readonly state = signal<'loading' | 'loaded' | 'failed'>('loading');
  readonly isLoaded = computed(() => this.state() === 'loaded');
  readonly hasFailed = computed(() => this.state() === 'failed');

  /** On some pages an alert tells of it, too. */
  protected readonly alertsFailedLoad: boolean = false;

  /** All that the page shows: the record, and its lists to choose from. */
  protected abstract load(): Promise<Loaded>;
  protected abstract fill(loaded: NonNullable<Loaded>): void;

  /** What else must be known before the page can be used. */
  protected async prepare(): Promise<void> {}

  ionViewWillEnter(): void {
    void this.refresh();
  }

  /** What has not been told here must not overwrite the lists and records that other pages use by now. */
  ionViewWillLeave(): void {
    this.loads.drop();
  }

  readonly refresh = (): Promise<void> => (this.lastLoad = this.loadAnew());
  protected lastLoad?: Promise<void>;

  private async loadAnew(): Promise<void> {
    this.state.set('loading');
    try {
      const loaded = await this.loads.ask(async () => (await Promise.all([this.load(), this.prepare()]))[0]);
      if (loaded === undefined) return;
      if (!loaded) throw new Error('There is no such record');
      this.fill(loaded);
      this.isFilled.set(true);
      this.state.set('loaded');
    } catch (failure) {
      this.state.set('failed');
      if (this.alertsFailedLoad) await this.overlays.tellFailure(failure, actionFailed);
    }
  }
}

/** The base of the pages on which a client answers. What stands in the frame is the page's; the rest is here. */
@Directive()
export abstract class AccountStepPage<Loaded> extends AccountPage<Loaded> {
  private readonly ownPage = injectOwnPage();
  private readonly router = inject(Router);
  private readonly submitStep = injectSubmitStep();
  /** By something beside the account, such as a chat: the page comes back as it was left. */
  private isCovered = false;

  /** Of the whole section. */
  abstract readonly title: string;
  /** The section's list of steps. */
  abstract readonly start: string;
  abstract readonly steps: StepList;
  /** The page's key among them. */
  abstract readonly step: string;

  /** What Next does, mostly `submit` with what the page saves. */
  abstract next(): unknown;

  override ionViewWillEnter(): void {
    if (!this.isCovered || !this.isLoaded()) super.ionViewWillEnter();
  }

  override ionViewWillLeave(): void {
    super.ionViewWillLeave();
    this.isCovered = !this.router.url.startsWith('/client-account');
  }

  back(): Promise<unknown> {
    const previous = this.isListed() ? this.steps.previous(this.step) : undefined;
    return previous ? this.goBack(previous.address, this.steps.place(previous.key)) : this.goBack(this.start);
  }

  readonly toStart = () => this.goBack(this.start);

  /** Saves and goes on, but never before everything has been loaded: blanks would take the place of what is stored. */
  protected async submit({ then = () => this.openNext(), ...submission }: Partial<StepSubmission> = {}): Promise<void> {
    await this.submitStep({
      ready: () => this.isLoaded() || this.hasLoaded(),
      incomplete: () => this.tellIncomplete(),
      ...submission,
      then: () => {
        if (this.ownPage.isOnTop()) return then();
        this.isCovered = false; // it shows what is stored by then
      },
    });
  }

  private async hasLoaded(): Promise<boolean> {
    await this.lastLoad;
    if (this.hasFailed()) await this.overlays.tellFailure(undefined, actionFailed);
    return this.isLoaded();
  }

  protected tellIncomplete(): Promise<unknown> {
    return this.overlays.alert(notice('Invalid Data', fillInFields));
  }

  /** Shows what is missing. */
  protected isComplete(form: AbstractControl): boolean {
    form.markAllAsTouched();
    return form.valid;
  }

  protected openNext(): Promise<unknown> {
    const next = this.isListed() ? this.steps.next(this.step) : undefined;
    return next
      ? this.consumerAccountService.redirectToSpecificPath(next.address, this.steps.place(next.key))
      : this.openNextSection();
  }

  /** After the last step. */
  protected openNextSection(): Promise<unknown> {
    return this.toStart();
  }

  protected isListed(): boolean {
    return this.steps.steps().some(({ key }) => key === this.step);
  }

  protected goBack(path: string, currentStep?: number): Promise<unknown> {
    return this.navController.navigateBack(path, currentStep ? { queryParams: { currentStep } } : {});
  }
}
