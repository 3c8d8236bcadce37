import { computed, Directive, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { getGraphQlError } from '@core/api';
import { AccountService } from '@core/account/account.service';
import { BasePage } from '@core/overlays/base-page';
import { injectOwnPage } from '@core/routes/own-page';
import { Latest } from '@core/util/latest';
import { ProfileSearchService } from '@domains/workers/profile-search.service';
import { NavController } from '@ionic/angular/nav-controller';
import { withServices } from './care-types';

/** The pages of the guided search, from its start on. */
const pages = ['triage', 'wwcc', 'careType', 'services/Allied', 'services/Personal', 'services/Social', 'gender'];
const placeOf = (address: string) => {
  const place = pages.findIndex(page => address.split(/[?;]/)[0] === `/search/${page}`);
  return place < 0 ? Infinity : place;
};

/** The base of the questions of a guided search. An answer counts at once: the footer tells how many workers match. */
@Directive()
export abstract class GuidedSearchPage extends BasePage {
  private readonly router = inject(Router);
  protected readonly navController = inject(NavController);
  protected readonly accountService = inject(AccountService);
  protected readonly profileSearchService = inject(ProfileSearchService);
  private readonly ownPage = injectOwnPage();
  private readonly counts = new Latest();
  private readonly address = this.router.url;

  /** Absent until the first count. */
  protected readonly totalMatches = signal<number | undefined>(undefined);
  /** The chosen kinds of support that have a page for their services. */
  protected readonly steps = computed(() =>
    withServices(this.profileSearchService.workerSearchAppliedFilters.advanced.myType),
  );
  /** The question about children comes before the others. */
  protected readonly earlierSteps = Number(this.accountService.isAnyParticipantUnder18());
  protected readonly totalPageCount = computed(() => this.steps().length + 2 + this.earlierSteps);

  /** Takes this page's answer back. */
  protected abstract resetAnswer(): void;

  /** However the person goes back, by the header, the phone or the browser: no answer stays that nobody sees any more. */
  ionViewWillLeave(): void {
    if (placeOf(this.router.url) < placeOf(this.address)) this.resetAnswer();
  }

  protected readonly skip = () => void this.navController.navigateForward('/search');

  protected answer(advanced: Record<string, string[]>): void {
    this.profileSearchService.workerSearchAppliedFilters = { advanced };
  }

  protected async count({ tellsFailure = false } = {}): Promise<void> {
    try {
      const matches = await this.counts.ask(() => this.profileSearchService.getWorkersMatchCount());
      if (matches !== undefined) this.totalMatches.set(matches);
    } catch (failure) {
      if (tellsFailure) this.tell(failure);
    }
  }

  protected tell(failure: unknown): void {
    if (this.ownPage.isOnTop()) void this.overlays.tellFailure(failure, { header: getGraphQlError(failure) });
  }

  /** On to the services of the kind of support after the given one, or to the last question. */
  protected async goOnAfter(careType?: string): Promise<void> {
    const next = this.steps()[this.steps().indexOf(careType ?? '') + 1];
    await this.navController.navigateForward(next ? `/search/services/${next}` : '/search/gender');
  }
}
