import { DestroyRef, Directive, inject, type OnInit, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type AbstractControl, type FormGroup, NonNullableFormBuilder } from '@angular/forms';
import { refusalOf, refuse } from '@core/api/field-refusals';
import { invalidJob } from '@domains/jobs/job-notices';
import { OverlaysService } from '@core/overlays/overlays.service';
import type { PostJobObject } from '@domains/post-jobs/post-job-object';
import { PostJobsService } from '@domains/post-jobs/post-jobs.service';
import type { RefusedField } from '@domains/post-jobs/written-job';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { injectSaveWhenLeft } from '@core/session';
import { writeQuietly } from '@shared/forms/value-accessor';
import { injectSubmitStep } from '@shared/step-frame/submit-step';

/** The base of the pages on which a client writes a job. */
@Directive()
export abstract class PostJobStepPage {
  protected readonly postJobsService = inject(PostJobsService);
  protected readonly overlays = inject(OverlaysService);
  protected readonly analytics = inject(AnalyticsService);
  private readonly submitStep = injectSubmitStep();

  abstract readonly step: string;
  /** What the analytics side calls the page. */
  protected abstract readonly pageEvent?: string;
  protected readonly invalidAlert = invalidJob;
  /** How many of the back end's refusals the page looks at. */
  protected readonly refusalsShown: number = Infinity;
  /** What the page is about to fill in by itself. */
  protected filling?: Promise<unknown>;
  /** Otherwise with the next "Continue". */
  protected readonly showsRefusalsAtOnce: boolean = true;

  constructor() {
    injectSaveWhenLeft(() => this.postJobsService.passPendingChanges());
  }

  ionViewWillEnter(): void {
    if (this.pageEvent) this.tellPage(this.pageEvent);
  }

  ionViewWillLeave(): void {
    // What has been changed since is no longer refused.
    const { refused = [] } = this.postJobsService.current();
    const isRefused = ({ formControlName }: RefusedField, place: number) => {
      const control = place < this.refusalsShown && this.controlOf(formControlName);
      return !control || refusalOf(control);
    };
    this.postJobsService.setRefusedFields(refused.filter(isRefused));
  }

  /** Null for a field of another page. */
  protected controlOf(_name: string): AbstractControl | null {
    return null;
  }

  /** What the back end has against texts of this page. */
  protected showRefusals(): void {
    const { refused = [] } = this.postJobsService.current();
    for (const { formControlName, errorMessage } of refused.slice(0, this.refusalsShown)) {
      const control = this.controlOf(formControlName);
      if (!control) continue;
      refuse(control, errorMessage);
      if (!this.showsRefusalsAtOnce) control.markAsUntouched();
    }
  }

  protected continue(): Promise<void> {
    const { filling } = this;
    return this.submitStep({
      ...(filling && { prepare: () => filling }),
      check: () => this.isComplete(),
      incomplete: () => this.overlays.alert(this.invalidAlert),
      then: () => this.moveOn(),
    });
  }

  protected back(): Promise<void> {
    return this.postJobsService.redirectToPreviousStep(this.step);
  }

  /** Shows what is missing. */
  protected isComplete(): boolean {
    return true;
  }

  protected moveOn(): Promise<void> {
    return this.postJobsService.redirectToNextStep(this.step);
  }

  protected tellPage(name: string): void {
    const { draftId } = this.postJobsService.current();
    this.analytics.page(name, { draftId }, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
  }
}

/** The base of those with fields. Each time it opens, a page shows the job as it is by then. */
@Directive()
export abstract class PostJobFormPage extends PostJobStepPage implements OnInit {
  protected readonly fb = inject(NonNullableFormBuilder);
  private readonly destroyed = inject(DestroyRef);
  private readonly changes = signal(0);
  private isOpen = false;

  abstract readonly form: FormGroup;
  protected abstract fill(job: PostJobObject): void;
  protected abstract answers(): PostJobObject;

  ngOnInit(): void {
    this.form.valueChanges.pipe(takeUntilDestroyed(this.destroyed)).subscribe(() => {
      this.changes.update(count => count + 1);
      if (this.isOpen) this.postJobsService.updateSoon(() => this.answers());
    });
  }

  override ionViewWillEnter(): void {
    super.ionViewWillEnter();
    writeQuietly(() => this.fill(this.postJobsService.postJobsObject()));
    this.showRefusals();
    this.isOpen = true;
  }

  /** An answer that comes late is none of a page below another. */
  override ionViewWillLeave(): void {
    super.ionViewWillLeave();
    this.isOpen = false;
  }

  /** What the page fills in by itself is no change of the client's: it is kept when they go on. */
  protected suggest(write: () => void): void {
    const { isOpen } = this;
    this.isOpen = false;
    write();
    this.isOpen = isOpen;
  }

  protected override moveOn(): Promise<void> {
    this.postJobsService.updatePostJobsObject(this.answers());
    return super.moveOn();
  }

  /** For templates, which follow it. */
  protected get value(): this['form']['value'] {
    this.changes();
    return this.form.value;
  }

  protected override isComplete(): boolean {
    this.form.markAllAsTouched();
    return this.form.valid;
  }

  protected override controlOf(name: string): AbstractControl | null {
    return this.form.get(name);
  }
}
