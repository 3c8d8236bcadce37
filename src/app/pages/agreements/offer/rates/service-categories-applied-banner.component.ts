/*
 * Sorts an agreement's service categories into those to name as applied and the available ones
 * left over. Both lists are computed from the inputs, the second from the first, so a change of
 * either flag carries through to both.
 */
import { Component, computed, input } from '@angular/core';
import type { ServiceCategory } from '@domains/agreements/offer';
import { BannerComponent } from '@shared/banner/banner.component';
import { ServiceCategoriesHelpComponent } from './service-categories-help.component';

/** Tells a worker that the rates of an older agreement have got service categories. */
@Component({
  selector: 'app-service-categories-applied-banner',
  imports: [BannerComponent, ServiceCategoriesHelpComponent],
  templateUrl: './service-categories-applied-banner.component.html',
  styles: `
    zelvo-banner {
      margin-inline: 0;
    }
  `,
})
export class ServiceCategoriesAppliedBannerComponent {
  readonly availableBudgetSupportTypes = input<ServiceCategory[]>([]);
  readonly defaultBudgetSupportTypes = input<ServiceCategory[]>([]);
  readonly specialisedBudgetSupportTypes = input<ServiceCategory[]>([]);
  readonly hasSupportTypesBeenAllocatedToExistingAgreement = input(false);
  readonly hasSpecialisedSupportItemBeenAddedAsAvailableButNotSelectedBySPToAnyRate = input(false);
  readonly clientFirstName = input<string | null>();
  readonly consumerUuid = input<string | null>();
  readonly supportProviderUuid = input<string | null>();

  /**
   * Until categories have been allocated to the agreement, the defaults count as applied.
   * Afterwards only the specialised ones can, and only while the second flag is set; otherwise the
   * list is empty.
   */
  protected readonly appliedBudgetSupportTypes = computed(() => {
    if (!this.hasSupportTypesBeenAllocatedToExistingAgreement()) return this.defaultBudgetSupportTypes();
    return this.hasSpecialisedSupportItemBeenAddedAsAvailableButNotSelectedBySPToAnyRate()
      ? this.specialisedBudgetSupportTypes()
      : [];
  });
  protected readonly otherBudgetSupportTypesAvailable = computed(() => {
    const applied = this.appliedBudgetSupportTypes().map(({ id }) => id);
    // Compared by id, so separate objects for one category still match: 1, 2 and 3 available with
    // 1 applied leaves 2 and 3. The empty case needs its own branch, since the filter would
    // otherwise let the whole available list through.
    return applied.length ? this.availableBudgetSupportTypes().filter(({ id }) => !applied.includes(id)) : [];
  });
}
