import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, type ValidatorFn, Validators } from '@angular/forms';
import { JobTextComponent, textRules } from '@components/jobs/job-text.component';
import { OverlaysService } from '@core/overlays/overlays.service';
import type { JobParticipant } from '@domains/post-jobs/post-job-object';
import { PostJobRequests } from '@domains/post-jobs/post-job-requests.service';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { JobTextExamplesComponent } from './job-text-examples.component';

const text = (...rules: ValidatorFn[]) => new FormControl('', { nonNullable: true, validators: rules });

export const supportDetailsForm = () =>
  new FormGroup({
    title: text(Validators.required),
    jobDescription: text(Validators.required, ...textRules),
    consumerDescription: text(...textRules),
    participant: new FormControl<JobParticipant | null>(null, Validators.required),
  });

/** The fields in which a client describes the job and the person who receives support. */
@Component({
  selector: 'app-support-details-shared',
  imports: [InputComponent, IonIcon, IonTextarea, JobTextComponent, JobTextExamplesComponent, ReactiveFormsModule],
  templateUrl: './support-details-shared.component.html',
  styleUrl: './support-details-shared.component.scss',
})
export class SupportDetailsSharedComponent implements OnInit {
  private readonly requests = inject(PostJobRequests);
  private readonly overlays = inject(OverlaysService);

  readonly form = input.required<ReturnType<typeof supportDetailsForm>>();

  private readonly participant = signal<JobParticipant | null>(null);
  protected readonly firstName = computed(() => this.participant()?.firstName ?? '');

  protected readonly jobExamples = [
    [
      'I need help with my son’s afternoons, from the school gate until dinner.',
      'I’d like someone to sit with him while he does his homework.',
      'I want him to see how to join in with others at the park and in shops.',
    ],
    [
      'I need a hand to get ready for my physiotherapy, with dressing and with the toilet.',
      'I’d like to be driven there, waited for and driven home.',
      'I’d enjoy another hour or two together afterwards, for a walk or in the garden.',
    ],
  ];
  protected readonly personExamples = [
    [
      'I live by myself and like it that way, but some days I need help around the house. I get anxious when I don’t know who is at the door, so please tell me who is coming.',
    ],
    [
      'Mum lives with my father and their cat. She has dementia and needs help every day, since even her own rooms can confuse her. Put a musical on and she sings every word.',
    ],
  ];

  ngOnInit(): void {
    void this.getParticipantDetails();
  }

  /** Whether it is known who receives the support, without whom there is no job. Who could not be read is asked for again. */
  async knowsParticipant(): Promise<boolean> {
    return !!this.form().value.participant || this.getParticipantDetails();
  }

  private async getParticipantDetails(): Promise<boolean> {
    try {
      const participant = await this.requests.getParticipantDetails();
      this.participant.set(participant);
      this.form().controls.participant.setValue(participant);
      return true;
    } catch (failure) {
      await this.overlays.tellFailure(failure);
      return false;
    }
  }
}
