/*
 * Takes a worker's application for a job and sends it, from one free message or from three guided
 * questions. `jobResponseForm` picks the form, and the counters, the check and the text that is
 * sent all follow it. Whatever is typed goes at once into `ApplicationLetters` under the job's id,
 * so it survives the component until it is sent. `submit` checks the form and calls `jobHandler`,
 * which sends through `SendOnce`; `onClose` then emits true only for an accepted application.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, DestroyRef, ElementRef, inject, input, type OnInit, output, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { type FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { AccountService } from '@core/account/account.service';
import { describeFailure, GraphQlErrorCode, hasGraphQlErrorCode } from '@core/api';
import { SendOnce } from '@core/api/send-once.service';
import type { JobResponseAnswerAttributes } from '@core/api/schema.generated';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { BasePage } from '@core/overlays/base-page';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { notice } from '@core/overlays/plain-alerts';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { SingleFlight } from '@core/util/single-flight';
import { ProfileSearchService } from '@domains/workers/profile-search.service';
import { JobApplicationAnalyticsEvents } from '@components/jobs/job-analytics';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { defaultIfEmpty, firstValueFrom, startWith, switchMap } from 'rxjs';
import { ApplicationLetters, type Letter } from './application-letters.service';

/** Nobody can change an application that has arrived. */
class EarlierLetterArrived extends Error {}

/**
 * Both are needed, as `minLength` passes an empty value. A text of 24 characters fails and one of
 * 25 passes; spaces count.
 */
const written = [Validators.required, Validators.minLength(25)];

/** What a worker says in place of one free message, before they have worked through the app for the first time. */
const questionsFor = (client: string) =>
  [
    {
      name: 'introduction',
      label: `1. Introduce yourself to ${client}`,
      description: 'Include your interests, experiences and qualifications.',
      placeholder: `Hi ${client}, my name is...`,
    },
    {
      name: 'skills',
      label: `2. Supporting ${client} (optional)`,
      description: 'What skills do you have to complete this job?',
      placeholder: 'I can help you with...',
    },
    {
      name: 'availability',
      label: '3. Your availability (optional)',
      description: `When can you assist ${client}? Keep in mind the scheduled time for the job.`,
      placeholder: 'I am available...',
    },
  ] as const;

/** The message with which a worker applies for a job. */
@Component({
  selector: 'app-regular-job-response',
  imports: [
    ButtonComponent,
    HeadingComponent,
    InputComponent,
    IonIcon,
    IonTextarea,
    NgTemplateOutlet,
    ReactiveFormsModule,
  ],
  templateUrl: './job-response.component.html',
  styleUrl: './job-response.component.scss',
})
export class JobResponse extends BasePage implements OnInit {
  private readonly jobsService = inject(JobsService);
  private readonly accountService = inject(AccountService);
  private readonly profileSearchService = inject(ProfileSearchService);
  private readonly modalDialogService = inject(ModalDialogService);
  private readonly analyticsService = inject(AnalyticsService);
  private readonly navController = inject(NavController);
  private readonly destroyRef = inject(DestroyRef);
  private readonly showFirstError = injectShowFirstError();
  /**
   * Shared by all the forms and keyed by job, so a letter for one job doesn't turn up in another.
   */
  private readonly letters = inject(ApplicationLetters);
  private readonly sendOnce = inject(SendOnce);
  private readonly sending = new SingleFlight();
  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly job = input.required<PostedJob>();
  /** Whether the application was sent. */
  readonly onClose = output<boolean>();

  private readonly plainForm = this.fb.nonNullable.group({ message: ['', written] });
  /**
   * Only the introduction has validators; the other two answers may stay empty and are then left
   * out of the message. The names of the fields also serve as the answer types in
   * `createJobResponseAnswers`.
   */
  private readonly guidedForm = this.fb.nonNullable.group({
    introduction: ['', written],
    skills: '',
    availability: '',
  });
  /**
   * Starts as false, so the plain form is there at once and the guided one replaces it only when
   * `chooseShape` has its answer.
   */
  protected readonly isCarerApprovedWithoutFirstTimesheet = signal(false);
  protected readonly jobResponseForm = computed((): FormGroup =>
    this.isCarerApprovedWithoutFirstTimesheet() ? this.guidedForm : this.plainForm,
  );
  protected readonly isFormSubmitted = signal(false);
  protected readonly lastJobResponseAnswerIntroduction = signal('');
  protected readonly client = computed(() => this.job().client?.truncatedName ?? '');
  protected readonly firstApplicationGuidanceQuestions = computed(() => questionsFor(this.client()));
  /**
   * `valueChanges` doesn't emit what a form already holds, so `startWith` supplies it; otherwise a
   * restored text would count as empty until the next key. `switchMap` lets go of the old form
   * when the shape changes.
   */
  protected readonly texts = toSignal(
    toObservable(this.jobResponseForm).pipe(
      switchMap(form => form.valueChanges.pipe(startWith(form.getRawValue() as Record<string, string>))),
    ),
  );

  ngOnInit(): void {
    // The required input can't be read in the constructor yet, which is why the restoring happens
    // here.
    const { id } = this.job();
    for (const form of [this.plainForm, this.guidedForm] as FormGroup[]) {
      form.markAsDirty(); // what was written before was typed as well: the app doesn't start anew over it
      // `patchValue` skips names that a form doesn't have, so the same letter serves both:
      // `message` goes to the plain form, the rest to the guided one.
      form.patchValue(this.letters.get(id) ?? {});
      // Subscribed after the patch, so restoring doesn't write the letter back.
      const texts$ = form.valueChanges.pipe(takeUntilDestroyed(this.destroyRef));
      // Merged, as each form reports only its own fields. After `skills` is typed, a `message`
      // stored earlier is still there.
      texts$.subscribe((texts: Letter) => this.letters.set(id, { ...this.letters.get(id), ...texts }));
    }
    void this.chooseShape();
  }

  protected lengthOf(name: string): number {
    // Zero also before `texts` has its first value and for a name that the current form doesn't
    // have.
    return this.texts()?.[name]?.length ?? 0;
  }

  protected cancel(): void {
    // The letter isn't deleted, so the worker finds it when they open the form for this job again.
    this.onClose.emit(false);
  }

  protected submit(): Promise<void> {
    return this.sending.run(async () => {
      this.isFormSubmitted.set(true);
      const form = this.jobResponseForm();
      if (form.invalid) {
        // Also marks the fields that the worker never visited, so that their errors can show.
        form.markAllAsTouched();
        return this.showFirstError();
      }
      // After a failure nothing is emitted, so the form isn't reported as closed and the words
      // stay in it.
      if (await this.overlays.busy('Sending..', () => this.jobHandler())) this.onClose.emit(true);
    });
  }

  protected openTipsForApplicationMessageModal(): void {
    // The modal's code is fetched only when somebody asks for the tips.
    void import('./application-tips-modal.component').then(({ ApplicationTipsModalComponent: component }) =>
      this.modalDialogService.addDialogToQueue({ component, cssClass: 'fullpage-modal' }, 'application-tips'),
    );
  }

  /** Who has never worked through the app is led by questions. What was typed meanwhile begins the first answer. */
  private async chooseShape(): Promise<void> {
    try {
      // `firstValueFrom` rejects when a stream ends without a value; with the default, that case
      // means the plain form and not an error.
      const isNew = this.profileSearchService.getApprovedCarerWithoutFirstTimesheet$().pipe(defaultIfEmpty(false));
      if (!(await firstValueFrom(isNew))) return;
    } catch (failure) {
      // The plain form is already on show and works without this answer, so the failure is only
      // logged.
      return console.error('Nobody knows whether the worker needs questions:', describeFailure(failure));
    }
    const { introduction } = this.guidedForm.controls;
    introduction.setValue(this.plainForm.getRawValue().message || introduction.value);
    // Switched after the introduction has its value, so the guided form appears already filled.
    this.isCarerApprovedWithoutFirstTimesheet.set(true);
    this.prefillIntroductionAnswer();
  }

  /**
   * Offers the introduction from the worker's last application as a start, but only for an empty
   * field that they haven't touched.
   */
  private prefillIntroductionAnswer(): void {
    const { introduction } = this.guidedForm.controls;
    this.jobsService
      .getLastJobResponseAnswers$()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: answers => {
          const last = answers.find(({ answerType }) => answerType === 'introduction')?.content;
          // Checked when the answer arrives, not when it is asked for, as the worker can type in
          // between. `dirty` covers somebody who typed and deleted it all again. Marking the whole
          // group dirty in `ngOnInit` doesn't mark its controls, so this flag still speaks of the
          // field alone.
          if (!last || introduction.value || introduction.dirty) return;
          introduction.setValue(last);
          this.lastJobResponseAnswerIntroduction.set(last);
        },
        error: failure => console.error('The last introduction could not be read:', describeFailure(failure)),
      });
  }

  /** False when the application was not accepted, of which the worker is told. */
  private async jobHandler(): Promise<boolean> {
    const { id, uuid, title, client } = this.job();
    // Not awaited, so neither its delay nor its failure holds up the application itself.
    this.createJobResponseAnswers();
    this.analyticsService.track(JobApplicationAnalyticsEvents.jobApplicationSent, {
      uuid: client?.uuid,
      job_id: uuid,
      source: 'discover_jobs',
    });
    try {
      const message = { to: this.client(), title: title ?? '', message: this.messageText() };
      // The key ties the attempts to this job, and `findApplication` can say whether one has
      // arrived. `correct` always rejects, since an application that arrived can't be replaced;
      // the rejection lands in the catch below, where `tell` explains it.
      await this.sendOnce.run<unknown, string>(
        `application ${id}`,
        () => this.jobsService.reply(id, { message }),
        () => this.findApplication(id),
        { words: message.message, correct: () => Promise.reject(new EarlierLetterArrived()) },
      );
      // Only after success. After any failure the letter stays, which the notice in `tell` about
      // the earlier message relies on.
      this.letters.delete(id);
      return true;
    } catch (failure) {
      await this.tell(failure);
      return false;
    }
  }

  /**
   * Asks for the job afresh. Without a job or its worker fields the result is undefined and not
   * false: it isn't known whether a message was sent.
   */
  private async findApplication(id: string): Promise<boolean | null | undefined> {
    const job = await this.jobsService.getPostedJobDetailsById(id);
    return job?.workerFields?.userHasSentMessage;
  }

  /**
   * From the special cases to the general one. For a suspended worker there is no message here,
   * only the way to the root; what fits no case gets the common words about trying later.
   */
  private async tell(failure: unknown): Promise<void> {
    if (failure instanceof EarlierLetterArrived) {
      const words = `${this.client()} can read what you wrote first. Your new words are still here, for your next message.`;
      await this.overlays.alert(notice('Your earlier message has arrived', words));
    } else if (hasGraphQlErrorCode(failure, GraphQlErrorCode.ACTOR_SUSPENDED)) {
      await this.navController.navigateRoot('/');
    } else if (hasGraphQlErrorCode(failure, GraphQlErrorCode.TARGET_SUSPENDED)) {
      await this.overlays.alert(
        notice('Job unavailable', 'This job is no longer available. Please try responding to another job posting.'),
      );
    } else await this.overlays.tellFailure(failure, 'Could not send message, please retry later.');
  }

  /**
   * Makes one text out of the guided answers. With the first name Sam, the introduction "Hello",
   * no skills and the availability "Mondays " it gives "Introducing Sam: ", "Hello", an empty
   * line, "Sam's availability:" and "Mondays", each on its own line.
   */
  private messageText(): string {
    if (!this.isCarerApprovedWithoutFirstTimesheet()) return this.plainForm.getRawValue().message;
    const { introduction, skills, availability } = this.guidedForm.getRawValue();
    const name = this.accountService.user?.firstName ?? '';
    const parts = [
      [`Introducing ${name}: `, introduction],
      [`How ${name} can provide support:`, skills],
      [`${name}'s availability:`, availability],
    ].map(([heading, answer]) => [heading, answer!.trimEnd()]);
    // The trimming above comes first, so an answer of mere spaces is dropped with its heading. The
    // introduction, at index 0, stays in any case.
    return parts
      .filter(([, answer], index) => !index || answer)
      .map(part => part.join('\n'))
      .join('\n\n');
  }

  /** For the next application. Whether that works doesn't matter to this one. */
  private createJobResponseAnswers(): void {
    const postedJobId = this.job().id;
    // Empty answers are left out. A plain message is stored as `description` and guided answers
    // under their field names, so only a guided application adds an `introduction` for
    // `prefillIntroductionAnswer` to find.
    const answers = Object.entries(this.jobResponseForm().getRawValue())
      .filter(([, content]) => content)
      .map(([name, content]) => ({ content, postedJobId, answerType: name === 'message' ? 'description' : name }));
    // Not tied to `destroyRef`, unlike the other subscriptions here: the form may close right
    // after sending, and the request should still finish.
    this.jobsService
      .createJobResponseAnswers$(answers as JobResponseAnswerAttributes[])
      .subscribe({ error: failure => console.error('The answers were not kept:', describeFailure(failure)) });
  }
}
