import { Component, computed, input } from '@angular/core';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { bothKinds, type CareExperience, experienceIcon } from './care-experience';
import { ChipListComponent } from './chip-list.component';

/** All that a worker has told about one area of experience. */
@Component({
  selector: 'app-experience-detail-modal',
  imports: [ChipListComponent, DialogFrameComponent, HeadingComponent, IonIcon],
  template: `
    @let workerExperience = data();
    <app-dialog-frame title="Experience">
      <zelvo-heading heading="h2">{{ workerExperience.title }}</zelvo-heading>
      @if (kind(); as text) {
        <p class="kind"><ion-icon aria-hidden="true" [name]="icon()" />{{ text }}</p>
      }
      @if (workerExperience.experience?.length) {
        <zelvo-heading heading="h3">Main experience</zelvo-heading>
        <app-chip-list [entries]="workerExperience.experience!" />
      }
      <p class="white-space-pre-wrap">{{ workerExperience.description }}</p>
      @if (knowledge(); as names) {
        <zelvo-heading heading="h3">Knows about</zelvo-heading>
        <p>{{ names }}</p>
      }
    </app-dialog-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    .kind {
      display: flex;
      gap: 0.5rem;
      text-transform: capitalize;
    }
    ion-icon {
      flex: none;
      height: 1lh;
      font-size: 1.25rem;
    }
  `,
})
export class ExperienceDetailModalComponent {
  readonly data = input.required<CareExperience & { title: string }>();

  protected readonly icon = computed(() => experienceIcon(this.data()));
  protected readonly kind = computed(() => {
    const { kind } = this.data();
    if (!kind || kind === 'none') return '';
    return kind === 'both' ? bothKinds : `${kind} experience`;
  });
  protected readonly knowledge = computed(() =>
    this.data()
      .knowledge?.map(({ name }) => name)
      .join(', '),
  );
}
