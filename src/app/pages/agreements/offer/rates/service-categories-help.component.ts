/*
 * Offers two ways on for a worker who misses a service category: a request form, filled in with
 * the ids of both people, and a page of explanation. Both open through UtilityService as external
 * links. The request is a function of its own, so that it can be used without the component.
 */
import { Component, inject, input } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { environment } from '@env';
import { ButtonComponent } from '@shared/button/button.component';
import { CollapsibleComponent } from '@shared/collapsible/collapsible.component';

/** Opens the form on which a worker asks for a service that the client's plan does not name. */
export function injectServiceRequest() {
  // Injected here and not in the returned function, which runs on a click, when there is no
  // injection context any more. Call injectServiceRequest while a field or constructor is being
  // set up.
  const utility = inject(UtilityService);
  return (supportProviderUuid?: string | null, consumerUuid?: string | null) => {
    // An id that is missing becomes an empty parameter; without the fallback a null would be sent
    // as the word "null". Provider '7' with no consumer gives origin=platform&s=7&c=, and
    // URLSearchParams escapes whatever needs it.
    const query = new URLSearchParams({ origin: 'platform', s: supportProviderUuid ?? '', c: consumerUuid ?? '' });
    void utility.openExternalLink(`${environment.serviceRequestSurvey}?${query}`);
  };
}

/** What to do when the right service category is not among those above. */
@Component({
  selector: 'app-service-categories-help',
  imports: [ButtonComponent, CollapsibleComponent],
  template: `
    <app-collapsible
      class="alt-color no-line long-heading"
      title="Looking for another service category?"
      headingStyle="h5"
      [headingType]="headingType()"
      [isPanelExpanded]="false"
      [noPadding]="true"
    >
      <div class="content">
        <p>
          The service categories above are automatically supported for this client’s payments through Zelvo. Let us know
          if something is missing.
        </p>
        <zelvo-button category="link" (onClick)="requestService(supportProviderUuid(), consumerUuid())"
          >Request a service</zelvo-button
        >
      </div>
    </app-collapsible>
    <zelvo-button category="link" (onClick)="openMoreInfoAboutServiceCategoriesLink()"
      >More info about service categories</zelvo-button
    >
  `,
})
export class ServiceCategoriesHelpComponent {
  private readonly utility = inject(UtilityService);

  readonly headingType = input('h4');
  readonly consumerUuid = input<string | null>();
  readonly supportProviderUuid = input<string | null>();
  protected readonly requestService = injectServiceRequest();

  protected openMoreInfoAboutServiceCategoriesLink(): void {
    void this.utility.openExternalLink(`${AppConfig.links.website}/help_centre/ndis-support-items/`);
  }
}
