import { Component, computed, inject, signal } from '@angular/core';
import { AccountService, type AccountUser } from '@core/account/account.service';
import { BasePage } from '@core/overlays/base-page';
import { LoaderService } from '@core/overlays/loader.service';
import { Latest } from '@core/util/latest';
import { ProfileSearchService, type SearchedSuburb } from '@domains/workers/profile-search.service';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { SuburbSelectorModalInputComponent } from '@shared/auto-complete/suburb-selector-modal-input.component';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { careTypes } from './care-types';

type PreviousSearch = NonNullable<AccountUser['previousSearchStructured']>;

const noPreference = 'Nopref';

/** Where the search for a worker starts: by a suburb, or by what the client looked for last. */
@Component({
  selector: 'app-search-triage',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonContent,
    IonIcon,
    PageHeaderComponent,
    SuburbSelectorModalInputComponent,
  ],
  templateUrl: './search-triage.page.html',
  styleUrl: './search-triage.page.scss',
})
export class SearchTriagePage extends BasePage {
  private readonly navController = inject(NavController);
  private readonly accountService = inject(AccountService);
  private readonly profileSearchService = inject(ProfileSearchService);
  protected readonly loaderService = inject(LoaderService);
  private readonly loads = new Latest();
  private defaultSuburb = Promise.resolve();

  protected readonly suburbName = computed(
    () => this.profileSearchService.workerSearchAppliedFilters.suburb.txt || 'No suburb',
  );
  protected readonly previousSearchObj = signal<PreviousSearch | null>(null);
  /** Names of services by their ids. */
  protected readonly servicesMap = signal(new Map<string, string>());
  protected readonly selectedCareTypeNames = computed(() => {
    const keys = (this.previousSearchObj()?.advanced?.myType ?? []).toSorted();
    return keys.flatMap(key => careTypes.find(type => type.key === key)?.title ?? []).join(', ');
  });
  protected readonly preferredGender = computed(() => {
    const [gender] = this.previousSearchObj()?.advanced?.gender ?? [];
    return gender && gender !== noPreference ? { text: gender, icon: `zv-${gender.toLowerCase()}-line` } : null;
  });

  ionViewWillEnter(): void {
    this.defaultSuburb = this.profileSearchService.setDefaultSuburb();
    void this.loadPreviousSearch();
  }

  ionViewWillLeave(): void {
    this.loads.drop();
  }

  protected suburbChanged(suburb: SearchedSuburb): void {
    this.profileSearchService.workerSearchAppliedFilters = { suburb: { txt: suburb.txt, idx: suburb.idx } };
  }

  protected async next(): Promise<void> {
    await this.defaultSuburb;
    const { advanced } = this.profileSearchService.workerSearchAppliedFilters;
    this.profileSearchService.workerSearchAppliedFilters = {
      advanced: Object.fromEntries(Object.keys(advanced).map(name => [name, []])),
    };
    const hasChild = this.accountService.isAnyParticipantUnder18();
    await this.navController.navigateForward(hasChild ? '/search/wwcc' : '/search/careType');
  }

  /** Looks for the same again. */
  protected async previousSearch({ advanced, suburb }: PreviousSearch): Promise<void> {
    const previous = (advanced ?? {}) as Record<string, string[] | null>;
    const lists = Object.keys(this.profileSearchService.workerSearchAppliedFilters.advanced);
    const [gender = 'nopref'] = previous['gender'] ?? [];
    this.profileSearchService.workerSearchAppliedFilters = {
      suburb: { txt: suburb?.txt, idx: suburb?.idx },
      advanced: {
        ...Object.fromEntries(lists.map(name => [name, previous[name] ?? []])),
        gender: [gender.toLowerCase()],
      },
    };
    await this.navController.navigateForward('/search');
  }

  private async loadPreviousSearch(): Promise<void> {
    try {
      const account = await this.loads.ask(() => this.accountService.account(true));
      if (!account) return;
      const previous = account.previousSearchStructured;
      this.previousSearchObj.set(previous && { ...previous, suburb: withoutPostcode(previous.suburb) });
      if (!previous?.advanced?.services?.length) return;
      const lists = await this.loads.ask(() =>
        Promise.all(careTypes.map(({ category }) => this.profileSearchService.getServicesList(category))),
      );
      if (lists) this.servicesMap.set(new Map(lists.flat().map(({ id, name }) => [id, name.toLowerCase()])));
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }
}

const withoutPostcode = (suburb: PreviousSearch['suburb']) =>
  suburb && { ...suburb, txt: suburb.txt?.replace(/\d/g, '').trim() ?? null };
