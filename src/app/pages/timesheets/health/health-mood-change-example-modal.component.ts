/*
 * Shows a fixed page of sample notes in a dialog and closes it on request. The text is held in the
 * component as a list of titled groups, and the template loops twice over it, first to print a
 * heading per group and then a paragraph per sample. Nothing is loaded, entered or handed back, so
 * a change of wording is made here alone. The titles are plain text and have no link in this code
 * to the ids of a checklist.
 */
import { Component } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/** Shows workers what good notes about a client's health look like. */
@Component({
  selector: 'app-health-mood-change-example-modal',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent],
  template: `
    <app-dialog-frame title="Health and wellbeing notes">
      <p>Provide details of the Health and wellbeing notes you’ve observed eg,</p>
      @for (category of categories; track category.title) {
        <zelvo-heading heading="h2" headingStyle="h4">{{ category.title }}</zelvo-heading>
        @for (example of category.examples; track example) {
          <p>{{ example }}</p>
        }
      }
      <div class="buttons">
        <zelvo-button category="outline" expand="block" size="large" (onClick)="close()">Close</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
})
export class HealthMoodChangeExampleModalComponent {
  /**
   * Obtained as a field while the component is being built; the Close button calls the function
   * that it holds.
   */
  protected readonly close = injectCloseOwnModal();

  /**
   * Shown in the order written here. The template tracks a group by its title and a sample by its
   * own text, so titles have to differ from one another, and so do the samples within a group. Two
   * samples under one title, as for refused support, come out as two paragraphs below one heading.
   */
  protected readonly categories = [
    {
      title: 'Increased pain',
      examples: [
        'Example - Walter told me that his left knee hurt more than last week. He rested twice on the way to the shops and asked me to carry his bag home.',
      ],
    },
    {
      title: 'Mobility changes',
      examples: [
        'Example - Noreen needed my arm to get out of her chair today, which she usually does alone. She also held on to the wall in the hallway.',
      ],
    },
    {
      title: 'Weight change',
      examples: [
        'Example - I noticed that Bill’s trousers were loose and that he had made a new hole in his belt. He said that he hadn’t been trying to lose weight.',
      ],
    },
    {
      title: 'Appetite change',
      examples: [
        'Example - Shirley left most of the lunch that I cooked, although it was her favourite. The meals that I had put in the fridge on Monday were still there.',
      ],
    },
    {
      title: 'Mood change',
      examples: [
        'Example - Harold was quiet and cried when we looked at his photos. He is normally cheerful and likes to talk about them.',
      ],
    },
    {
      title: 'Decreased motivation',
      examples: [
        'Example - Elsie didn’t want to water her garden or go to her choir, and stayed in her dressing gown until I left. She told me that it all felt like too much effort.',
      ],
    },
    {
      title: 'Refusal of usual support program',
      examples: [
        'Example - Ron refused his shower for the second visit in a row. He said that he felt cold and wanted to be left alone.',
        'Example - Vera didn’t want to do the exercises from her physiotherapist. I offered to do them with her later, and she said no again.',
      ],
    },
    {
      title: 'Positive improvement',
      examples: [
        'Example - Ken walked to the letterbox and back without his frame for the first time since his fall. He was proud and wants to try the corner shop next week.',
      ],
    },
  ];
}
