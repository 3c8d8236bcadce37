import { Component, computed, input } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { bothKinds, type CareExperience, experienceIcon } from './care-experience';
import { ChipListComponent } from './chip-list.component';

/** All that a worker has told about one area of experience. */
@Component({
  selector: 'app-experience-detail-modal',
  imports: [
    ChipListComponent,
    HeadingComponent,
    IonButtons,
    IonContent,
    IonHeader,
    IonIcon,
    IonTitle,
    IonToolbar,
    ModalBackComponent,
  ],
  template: `
    @let workerExperience = data();
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><app-modal-back /></ion-buttons>
        <ion-title><h1>Experience</h1></ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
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
    </ion-content>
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
