import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { getGraphQlError } from '@core/api';
import { LoaderService } from '@core/overlays/loader.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { Latest } from '@core/util/latest';
import { SingleFlight } from '@core/util/single-flight';
import { ProfileSearchService, type WorkerFilterCategory } from '@domains/workers/profile-search.service';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { WorkerServiceTermsComponent } from '@shared/worker-services/worker-service-terms.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';

type Group = WorkerFilterCategory['subcategories'][number];
type Filter = Group['filters'][number];

/** The list of a search that takes a group's ticks; several groups can share one. Others have a list of their own name. */
const fields: Record<string, string> = {
  review_children_check_verified: 'reviewChildrenCheckVerified',
  services_social_and_domestic: 'services',
  services_personal_care: 'services',
  services_allied_health: 'services',
  experience_general: 'careKnowledge',
  experience_disability: 'careKnowledge',
  experience_mental: 'careKnowledge',
  experience_aged: 'careKnowledge',
  experience_chronic: 'careKnowledge',
  my_type: 'myType',
  available_days: 'availableDays',
  cultural_backgrounds: 'culturalBackgrounds',
};
const fieldOf = ({ code }: Group) => fields[code] ?? code;

/** Its one box is answered by yes or no, not by being in a list. */
const childrenCheck = 'review_children_check_verified';
const shortest = 4;
const isCollapsible = ({ code, filters }: Group) => code !== 'available_days' && filters.length > shortest;

/** Narrows a search for workers. Each change counts at once, for the search below and for the number on the button. */
@Component({
  selector: 'app-worker-search-filters',
  imports: [
    DialogFrameComponent,
    ButtonComponent,
    HeadingComponent,
    InputComponent,
    IonCheckbox,
    IonIcon,
    IonSelect,
    IonSelectOption,
  ],
  templateUrl: './worker-search-filters.component.html',
  styleUrl: './worker-search-filters.component.scss',
})
export class WorkerSearchFiltersComponent implements OnInit {
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly profileSearchService = inject(ProfileSearchService);
  protected readonly loaderService = inject(LoaderService);
  protected readonly close = injectCloseOwnModal();
  private readonly counts = new Latest();
  private readonly opening = new SingleFlight<unknown>();

  readonly searchFiltersList = input<WorkerFilterCategory[]>([]);
  readonly totalMatches = input(0);

  protected readonly matches = signal(0);
  /** The codes of the groups that show all their boxes. */
  private readonly open = signal<string[]>([]);
  /** By the group's code, the boxes that it shows while it is closed. They stay while somebody ticks. */
  private readonly kept = signal<Record<string, string[]>>({});
  private readonly applied = computed(() => this.profileSearchService.workerSearchAppliedFilters.advanced);

  protected readonly gender = computed(() => this.applied().gender[0] ?? 'nopref');
  protected readonly categories = computed(() =>
    this.searchFiltersList().map(({ name, subcategories }) => ({
      name,
      groups: subcategories.map(group => ({ group, ...this.layOut(group) })),
    })),
  );

  ngOnInit(): void {
    this.matches.set(this.totalMatches());
    this.keepBoxes();
  }

  protected choose(group: Group, filter: Filter, isTicked: boolean): void {
    const field = fieldOf(group);
    const ticked = (other: Filter) =>
      other.sortValue === filter.sortValue ? isTicked : this.isTicked(group, other.sortValue);
    if (group.code === childrenCheck) this.apply({ [field]: group.filters.map(box => String(ticked(box))) });
    else {
      const family = this.searchFiltersList()
        .flatMap(({ subcategories }) => subcategories)
        .filter(other => fieldOf(other) === field);
      const values = family.flatMap(({ filters }) => filters.filter(ticked).map(({ sortValue }) => sortValue));
      this.apply({ [field]: [...new Set(values)] });
    }
  }

  protected chooseGender(gender: string): void {
    if (gender !== this.gender()) this.apply({ gender: [gender] });
  }

  protected clearAllAppliedFilters(): void {
    this.apply(Object.fromEntries(Object.keys(this.applied()).map(field => [field, []])));
    this.keepBoxes();
  }

  protected toggle(group: Group): void {
    const { code } = group;
    this.open.update(codes => (codes.includes(code) ? codes.filter(other => other !== code) : [...codes, code]));
    this.keepBoxes([group]);
  }

  protected showServiceDetail({ name, dialog }: Filter): void {
    void this.opening.run(() =>
      this.overlays.popover({
        component: WorkerServiceTermsComponent,
        componentProps: { dialog, serviceName: name },
        translucent: true,
      }),
    );
  }

  protected async goToSearchByName(): Promise<void> {
    await this.close();
    await this.navController.navigateForward('/search/worker-search-name');
  }

  /** A closed group shows what is ticked in it, or a few boxes to begin with. */
  private keepBoxes(groups = this.searchFiltersList().flatMap(({ subcategories }) => subcategories)): void {
    const boxes = groups.map(group => {
      const ticked = group.filters.filter(({ sortValue }) => this.isTicked(group, sortValue));
      const shown = ticked.length ? ticked : group.filters.slice(0, shortest);
      return [group.code, shown.map(({ sortValue }) => sortValue)];
    });
    this.kept.update(kept => ({ ...kept, ...Object.fromEntries(boxes) }));
  }

  private layOut(group: Group) {
    const boxes = group.filters.map(filter => ({ filter, isTicked: this.isTicked(group, filter.sortValue) }));
    const canOpen = isCollapsible(group);
    const isOpen = !canOpen || this.open().includes(group.code);
    const kept = this.kept()[group.code];
    const isShown = ({ filter, isTicked }: (typeof boxes)[number]) => isTicked || kept?.includes(filter.sortValue);
    return { canOpen, isOpen, boxes: isOpen ? boxes : boxes.filter(isShown) };
  }

  private isTicked(group: Group, value: string): boolean {
    const values = this.applied()[fieldOf(group)] ?? [];
    return group.code === childrenCheck ? values[0] === 'true' : values.includes(value);
  }

  private apply(advanced: Record<string, string[]>): void {
    this.profileSearchService.workerSearchAppliedFilters = { advanced };
    void this.count();
  }

  private async count(): Promise<void> {
    try {
      const matches = await this.counts.ask(() => this.profileSearchService.getWorkersMatchCount());
      if (matches !== undefined) this.matches.set(matches);
    } catch (failure) {
      await this.overlays.tellFailure(failure, { header: getGraphQlError(failure) });
    }
  }
}
