import { Component, computed, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { InputComponent } from '@shared/input/input.component';
import { startWith, switchMap } from 'rxjs';
import { notesReaders } from '../client';
import { NoteMeterComponent } from '../notes/note-meter.component';
import { noteStrength, type StrengthWords } from '../notes/note-strength';
import type { SupportHours } from '../support-hours';

/** For every client, whoever pays. */
export const RECOMMENDED_SHIFT_NOTE_LENGTH_FOR_HCP = 150;

const strengthWords: StrengthWords = [
  `${RECOMMENDED_SHIFT_NOTE_LENGTH_FOR_HCP} characters minimum (approx. 25 words).`,
  `Great start! Add more detail about your session. Aim for ${RECOMMENDED_SHIFT_NOTE_LENGTH_FOR_HCP} characters or more.`,
  'Nice one, you can keep going... 😀',
];

/** What good notes look like. */
const examples = {
  atHome:
    'Arrived at 9 am and mowed the lawn while Walter had his breakfast inside. Weeded the garden beds and swept the path so that he can walk there safely. We had a short chat about the roses before I left.',
  outing:
    'Took the bus to the library with Alex, who planned the trip with a travel app and told me when to get off. We chose two books and practised the way back. Alex was proud to lead the way.',
};

/** Where a worker describes the session, and sees how good the notes are by now. */
@Component({
  selector: 'app-notes-field',
  imports: [InputComponent, IonTextarea, NoteMeterComponent, ReactiveFormsModule],
  template: `
    <zelvo-input label="Describe your support session">
      <div class="description">
        <p>
          Include the <strong>support you provided,</strong> key <strong>activities</strong> and
          <strong>what was achieved</strong> during the session. Detailed notes help to avoid disputes and can assist
          clients with, or applying for, government funding to demonstrate their use of support services.
        </p>
        @if (isIncidentKeptOut()) {
          <p>
            <strong>Do not use this section for recording incidents</strong> that occurred or you became aware of during
            the support session. To ensure incidents are actioned promptly,
            <strong>use the dedicated 'Report incident' section</strong> further down the page.
          </p>
        }
        @if (readers(); as readers) {
          <p>
            <strong>These notes will be visible on your support hours and shared with {{ readers }}.</strong>
          </p>
        }
      </div>
      <div>
        <ion-textarea
          autocapitalize="sentences"
          autocorrect="on"
          [autoGrow]="true"
          [formControl]="control()"
          [placeholder]="example()"
          [rows]="4"
          [spellcheck]="true"
        />
        <app-note-meter [strength]="strength()" />
      </div>
      @if (!control().showError()) {
        <p class="misc meter">{{ strength().msg }}</p>
      }
      <p class="warn">
        {{
          control().hasError('required')
            ? "Support notes can't be blank"
            : 'Great start! Add more detail about your session. 150 characters minimum.'
        }}
      </p>
    </zelvo-input>
  `,
  styles: `
    zelvo-input {
      --zv-input-margin-top: 0;
      --zv-input-margin-bottom: 0;
      --zv-input-padding-start: 0;
      --zv-input-padding-end: 0;
    }
    .description p {
      margin-bottom: 0.5rem;
    }
    .meter {
      margin-top: 0.25rem;
      font-size: 0.875rem;
    }
  `,
})
export class NotesFieldComponent {
  readonly control = input.required<FormControl<string | null>>();
  readonly client = input<SupportHours['consumer']>();
  readonly isIncidentKeptOut = input(false);

  private readonly events = toSignal(
    toObservable(this.control).pipe(switchMap(({ events }) => events.pipe(startWith({})))),
  );
  protected readonly strength = computed(() => {
    this.events();
    return noteStrength(this.control().value, RECOMMENDED_SHIFT_NOTE_LENGTH_FOR_HCP, strengthWords);
  });
  protected readonly example = computed(() => (this.client()?.isHcpFunded ? examples.atHome : examples.outing));
  protected readonly readers = computed(() => notesReaders(this.client()));
}
