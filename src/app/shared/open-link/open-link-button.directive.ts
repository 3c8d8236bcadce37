import { Directive, inject, input, output } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { UtilityService } from '@core/overlays/utility.service';
import { ServicesProvider } from '@core/rest/services-provider';
import { SingleFlight } from '@core/util/single-flight';
import { RequiredInputs } from '../forms/required-inputs';
import { InternalLinksService } from './internal-links.service';

/** What the back end asks the app to do when a person presses a tile, a prompt or a reminder. */
export interface LinkRecord {
  /** "internal", "ping", or anything else for an address outside the app. */
  ctaType?: string | null;
  /** The key of a place in the app, a path of the API, or an address. */
  ctaLink?: string | null;
  ctaData?: unknown;
}

@RequiredInputs(['link'])
@Directive({ selector: '[zelvoOpenLinkButton]', host: { '(click)': 'onClick()' } })
export class OpenLinkButtonDirective {
  private readonly overlays = inject(OverlaysService);
  private readonly internalLinks = inject(InternalLinksService);
  private readonly services = inject(ServicesProvider);
  private readonly utility = inject(UtilityService);
  private readonly opening = new SingleFlight();

  readonly link = input<LinkRecord | null>();
  /** Whether the back end did what a "ping" asked for; nothing for the other links. */
  readonly onActionCompletion = output<boolean | void>();

  protected onClick(): void {
    const link = this.link();
    if (link) void this.opening.run(() => this.open(link));
  }

  private async open({ ctaType, ctaLink, ctaData }: LinkRecord): Promise<void> {
    const target = ctaLink ?? '';
    try {
      if (ctaType === 'ping') {
        this.onActionCompletion.emit(await this.services.backendGetCall(target));
        return;
      }
      const opened =
        ctaType === 'internal'
          ? this.internalLinks.openInternalLink(target, ctaData as { id?: unknown })
          : this.utility.openExternalLink(target);
      this.onActionCompletion.emit();
      await opened;
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }
}
