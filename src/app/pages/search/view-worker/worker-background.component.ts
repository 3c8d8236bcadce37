import { Component, computed, inject, input } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { UtilityService } from '@core/overlays/utility.service';
import { SingleFlight } from '@core/util/single-flight';
import { environment } from '@env';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { bothKinds, type CareExperience, careExperienceKeys, experienceIcon } from './care-experience';
import { ChipListComponent } from './chip-list.component';
import type { ShownProfile } from './shown-profile';

type Names = { name?: string | null }[] | null | undefined;

const namesAtOnce = 2;

/** Who a worker is: badges, references, experience, and what they have told about themselves. */
@Component({
  selector: 'app-worker-background',
  imports: [ButtonComponent, ChipListComponent, HeadingComponent, IonIcon],
  templateUrl: './worker-background.component.html',
  styleUrls: ['./sections.scss', './worker-background.component.scss'],
})
export class WorkerBackgroundComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly utilityService = inject(UtilityService);
  private readonly navController = inject(NavController);
  private readonly opening = new SingleFlight<unknown>();

  readonly profile = input.required<ShownProfile>();
  readonly isViewingOwnProfile = input(false);
  readonly hasReferences = input(false);

  protected readonly flags = computed(() => this.profile().sectionVisibility?.careExperienceFlags);
  protected readonly references = computed(() =>
    this.hasReferences() ? this.profile().shareableReferencesSummary : undefined,
  );
  protected readonly missingExperience = computed(() =>
    [
      this.flags()?.fillProfessionalExperience && 'Enter your professional and personal experience.',
      this.flags()?.fillMainExperience && 'Enter your main experience areas.',
    ].filter(text => !!text),
  );
  protected readonly experiences = computed(() =>
    careExperienceKeys.flatMap(({ key, title }) => {
      const experience = this.profile().careExperienceAndKnowledge?.[key];
      if (!experience?.selected) return [];
      const kind = experience.kind === 'both' ? bothKinds : experience.kind;
      return { title, experience, kind, icon: experienceIcon(experience), knowledge: knowledgeOf(experience) };
    }),
  );
  protected readonly moreInformation = computed(() => {
    const { experiences, languages, culturalBackgrounds: origins, religion, interests, personalities } = this.profile();
    const expertise = [
      experiences?.agedCare,
      experiences?.chronicMedicalCondition,
      experiences?.general,
      experiences?.mentalHealth,
      experiences?.disability,
    ];
    const backgrounds = [
      origins?.asian,
      origins?.general,
      origins?.middleEast,
      origins?.southEastEurope,
      origins?.westEurope,
    ];
    const groups: [title: string, lists: Names[]][] = [
      ['First languages', [languages?.firstLanguages]],
      ['Second languages', [languages?.secondLanguages]],
      // The section about experience tells it better.
      ['Area of experience', this.flags()?.enabled ? [] : expertise],
      ['Cultural background', backgrounds],
      ['Religion', [religion]],
      ['Interests', [interests]],
      ['Personality', [personalities]],
    ];
    return groups
      .map(([title, lists]) => ({ title, entries: lists.flatMap(list => list ?? []) }))
      .filter(({ entries }) => entries.length);
  });

  protected experienceDetail(experience: CareExperience, title: string): void {
    void this.opening.run(async () => {
      const { ExperienceDetailModalComponent } = await import('./experience-detail-modal.component');
      return this.overlays.modal({
        component: ExperienceDetailModalComponent,
        cssClass: 'fullpage-modal',
        componentProps: { data: { ...experience, title } },
      });
    });
  }

  protected addExperience(): void {
    void this.utilityService.openExternalLink(`${environment.webAppUrl}/profile-building/experience`);
  }

  protected openReferences(): void {
    void this.navController.navigateForward('/tabs/home');
  }
}

function knowledgeOf({ knowledge }: CareExperience): string {
  const names = (knowledge ?? []).map(({ name }) => name);
  const others = names.length - namesAtOnce;
  const shown = names.slice(0, namesAtOnce).join(', ');
  return others > 0 ? `${shown} and ${others} more areas.` : shown;
}
