import { Component, computed, inject, input } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { CollapsibleComponent } from '@shared/collapsible/collapsible.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import type { SupportedClient } from '../client';

/** What a worker has to report, to whom and how fast: that depends on who pays for the support. */
@Component({
  selector: 'app-incident-help',
  imports: [BannerComponent, ButtonComponent, CollapsibleComponent, OpenLinkButtonDirective],
  templateUrl: './incident-help.component.html',
  styles: `
    app-collapsible {
      display: block;
    }
    .panels {
      margin-block: 0.5rem 1rem;
    }
  `,
})
export class IncidentHelpComponent {
  private readonly utility = inject(UtilityService);

  readonly client = input<SupportedClient | null>();

  protected readonly isHcpFunded = computed(() => !!this.client()?.isHcpFunded);
  protected readonly isNdisFunded = computed(() => !!this.client()?.ndisFunded);
  /** Sentences that go on only where the government pays. */
  protected readonly fullStop = computed(() => (this.isHcpFunded() || this.isNdisFunded() ? '' : '.'));
  protected readonly paysPrivately = computed(() => !!this.client()?.privatlyFunded);
  protected readonly commission = AppConfig.ndisCommission;
  protected readonly commissionEmail = { ctaType: 'external', ctaLink: `mailto:${AppConfig.ndisCommission.email}` };

  protected openHelp(): void {
    const article = 'report-an-incident-for-support-workers';
    void this.utility.openExternalLink(`${AppConfig.links.website}/help_centre/${article}/`);
  }
}
