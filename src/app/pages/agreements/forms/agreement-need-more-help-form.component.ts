import { Component, computed, inject, input } from '@angular/core';
import type { OfferClient } from '@domains/agreements/offer';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/** The guide to agreements, and what the client's provider organisation will get to see. */
@Component({
  selector: 'app-agreement-need-more-help-form',
  imports: [ButtonComponent, HeadingComponent],
  template: `
    @if (isHeadingSectionVisible()) {
      <zelvo-heading heading="h2">Need more help?</zelvo-heading>
      <zelvo-button alignLeft category="link" icon="zv-external-link" iconSlot="end" (onClick)="openGuide()"
        >View our service agreement guide
      </zelvo-button>
    }
    @if (otherUser()?.coordinator?.truncatedName; as coordinator) {
      @let client = otherUser()!.displayName;
      <section class="zelvo-note">
        <zelvo-heading heading="h3">Information sharing</zelvo-heading>
        <p>The client is {{ client }} by {{ organisation() }} with the help from {{ coordinator }}.</p>
        <p>By offering this agreement to {{ client }}:</p>
        <ol>
          <li>
            I understand that the documents on my profile, including my police check, will now be available to
            {{ organisation() }}.
          </li>
          <li>
            I understand that client information in my support notes or incident reports will be available to
            {{ organisation() }}.
          </li>
        </ol>
      </section>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    section {
      margin-block: 1.5rem;
    }
    ol {
      display: grid;
      gap: 0.5rem;
      padding-inline-start: 1.5rem;
    }
  `,
})
export class AgreementNeedMoreHelpFormComponent {
  private readonly utility = inject(UtilityService);

  readonly otherUser = input<Pick<OfferClient, 'displayName' | 'organisation' | 'coordinator'> | null>();
  /** In place of the name that the client's record has. */
  readonly organisationName = input<string | null>();
  readonly isHeadingSectionVisible = input(true);

  protected readonly organisation = computed(
    () => this.organisationName() ?? this.otherUser()?.organisation?.businessName ?? '',
  );

  protected openGuide(): void {
    void this.utility.openExternalLink(
      `${AppConfig.links.website}/help_centre/what-should-i-include-in-my-service-agreement/`,
    );
  }
}
