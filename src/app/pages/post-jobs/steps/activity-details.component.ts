import { Component, ElementRef, inject, signal, viewChild } from '@angular/core';
import type { FormControl, ValidatorFn } from '@angular/forms';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { injectIntoSight } from '@core/util/into-sight';
import type { PostJobObject } from '@domains/post-jobs/post-job-object';
import { PostJobRequests, type StaticQuestion } from '@domains/post-jobs/post-job-requests.service';
import { IonInput } from '@ionic/angular/ion-input';
import { BannerComponent } from '@shared/banner/banner.component';
import { CheckboxGroupComponent } from '@shared/checkbox-group/checkbox-group.component';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { JobPostFrameComponent } from '../frame/job-post-frame.component';
import { PostJobFormPage } from '../post-job-step.page';
import { BestWorkersBannerComponent } from '../sections/best-workers-banner.component';

type Answer = string | string[] | null;

interface Question {
  name: keyof PostJobObject;
  label: string;
  hasSeveralAnswers?: boolean;
}

const pages = {
  social: {
    step: 'socialAndCommunitySupportDetails',
    heading: 'Social and community support details',
    pageEvent: 'client_jobpost_services_socialandcommunity',
    questions: [
      { name: 'supportLocation', label: 'Where would you like support? (optional)' },
      {
        name: 'supportKind',
        label: 'What types of activities would you like support with? (optional)',
        hasSeveralAnswers: true,
      },
    ],
  },
  transport: {
    step: 'transportDetails',
    heading: 'Transport details',
    pageEvent: 'client_jobpost_services_transport',
    questions: [
      { name: 'transportKind', label: 'What type of transport would you like? (optional)', hasSeveralAnswers: true },
      { name: 'transportLocation', label: 'Where will you be travelling? (optional)', hasSeveralAnswers: true },
      { name: 'vehicleRequirement', label: 'Do you have any requirements for the worker’s vehicle? (optional)' },
    ],
  },
  housework: {
    step: 'lightHouseworkDetails',
    heading: 'Light housework details',
    pageEvent: 'client_jobpost_services_lighthousework',
    questions: [
      { name: 'houseworkKind', label: 'What type of housework would you like? (optional)', hasSeveralAnswers: true },
      {
        name: 'houseworkEquipment',
        label: 'Will the worker need to bring their own equipment and supplies? (optional)',
      },
    ],
  },
} satisfies Record<string, { questions: Question[] } & Record<string, unknown>>;

const detailsRules = Validators.compose([Validators.required, Validators.minLength(10), Validators.maxLength(150)])!;
const requiredForVehicle: ValidatorFn = control =>
  control.parent?.get('vehicleRequirement')?.value === 'yes' ? detailsRules(control) : null;

/** More about some services: company, driving or housework. Nothing has to be answered. */
@Component({
  selector: 'app-activity-details',
  imports: [
    BannerComponent,
    BestWorkersBannerComponent,
    CheckboxGroupComponent,
    InputComponent,
    IonInput,
    JobPostFrameComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './activity-details.component.html',
})
export class ActivityDetailsComponent extends PostJobFormPage {
  private readonly requests = inject(PostJobRequests);
  private readonly bringIntoSight = injectIntoSight();
  private readonly detailsField = viewChild('detailsField', { read: ElementRef<HTMLElement> });
  protected readonly kind = inject(ActivatedRoute).snapshot.data['questions'] as keyof typeof pages;
  protected readonly page = pages[this.kind];
  private readonly questions: Question[] = this.page.questions;

  readonly step = this.page.step;
  /** Told once: whoever comes back has been here. */
  protected pageEvent?: string = this.page.pageEvent;

  readonly form = this.fb.group<Record<string, FormControl<Answer>>>({
    ...Object.fromEntries(this.questions.map(({ name }) => [name, this.fb.control<Answer>(null)])),
    ...(this.kind === 'transport' && {
      vehicleRequirementDetails: this.fb.control<Answer>(null, requiredForVehicle),
    }),
  });
  protected readonly asked = signal<(Question & { options: { id: string; name: string }[] })[]>([]);
  protected readonly details = this.form.controls['vehicleRequirementDetails'];

  override async ionViewWillEnter(): Promise<void> {
    super.ionViewWillEnter();
    this.pageEvent = undefined;
    if (!this.asked().length) await this.getQuestions();
  }

  protected isShown({ name }: Question): boolean {
    return name !== 'vehicleRequirement' || this.listOf('transportKind').includes('workers');
  }

  /** A copy: the ticks write into the list that they get. */
  protected listOf(name: string): string[] {
    return [this.value[name] ?? []].flat();
  }

  protected changeList(name: string, values: string[]): void {
    this.form.controls[name]!.setValue([...values]);
  }

  protected fill(job: PostJobObject): void {
    const answers = Object.keys(this.form.controls).map(name => [name, job[name as keyof PostJobObject] ?? null]);
    this.form.reset(Object.fromEntries(answers));
    this.checkDetails();
  }

  protected answers(): PostJobObject {
    return this.form.getRawValue();
  }

  protected askForDetails(): void {
    this.checkDetails();
    this.bringIntoSight(() => this.detailsField()?.nativeElement);
  }

  private checkDetails(): void {
    this.details?.updateValueAndValidity();
  }

  protected get detailsLength(): number {
    return this.value['vehicleRequirementDetails']?.length ?? 0;
  }

  private async getQuestions(): Promise<void> {
    try {
      const found = await this.requests.getClientPostedJobStaticQuestions(this.kind);
      const optionsOf = (name: string) => found.find(question => question.name === name)?.options.map(toOption) ?? [];
      this.asked.set(this.questions.map(question => ({ ...question, options: optionsOf(question.name) })));
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }
}

const toOption = ({ value, label }: StaticQuestion['options'][number]) => ({ id: value, name: label });
