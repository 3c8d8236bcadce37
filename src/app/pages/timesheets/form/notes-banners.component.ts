import { Component, computed, inject, input } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { AuthService } from '@core/session';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { CollapsibleComponent } from '@shared/collapsible/collapsible.component';
import { IonIcon } from '@shared/icons/icon.component';
import type { SupportHours } from '../support-hours';

const { links, support } = AppConfig;

/** Under saved notes: thanks for the worker, and for the client why there are notes at all. */
@Component({
  selector: 'app-notes-banners',
  imports: [BannerComponent, ButtonComponent, CollapsibleComponent, IonIcon],
  template: `
    @if (isWorker) {
      @if (timesheet().consumer?.isHcpFunded) {
        <zelvo-banner category="callout" class="collapsed rounded" color="cream-50">
          <div class="content thanks">
            <ion-icon aria-hidden="true" name="zv-info-line" />
            <div>
              <strong>Thanks for your notes</strong>
              @if (hasHealthNotes()) {
                <p>
                  Your notes reflect your professionalism and show the great work you’ve done. Health and wellbeing
                  notes are an important safeguard for your client and your support notes can assist them to demonstrate
                  their use of supports and progress towards goals.
                </p>
              } @else {
                <p>
                  Your support notes reflect your professionalism and show the great work you’ve done and can assist
                  clients with government funding to demonstrate their use of supports and progress towards goals.
                </p>
              }
            </div>
          </div>
        </zelvo-banner>
      }
    } @else {
      <app-collapsible
        class="rounded alt-color no-line"
        color="cream-50"
        headingType="h4"
        icon="zv-info-line"
        title="Why does my worker provide notes?"
        [isPanelExpanded]="false"
      >
        <div class="content">
          <p>Your worker is required to provide notes for your session under Zelvo’s Terms of Use.</p>
          <zelvo-button category="link" (onClick)="open(terms)">Zelvo Terms of Use</zelvo-button>
          <p>Notes are:</p>
          <ul>
            <li>A record of services provided during a support session in case of an incident or dispute.</li>
            <li>Required under the NDIS and the Aged Care Quality and Safety Standards.</li>
            <li>
              A way you can demonstrate your use of supports if you have, or are applying for, government funding.
            </li>
          </ul>
          <zelvo-button category="link" (onClick)="open(standards)"
            >Aged Care Quality and Safety Standards</zelvo-button
          >
          <p>
            The information provided in the support notes also assists Zelvo in raising invoices, verifying services and
            identifying trust and safety-related matters.
          </p>
          <p>
            Notes should be professional and objective. If you believe that the notes are not an accurate record of your
            session, speak to your support worker to request they amend and re-submit their notes for approval. If you
            are unable to resolve the issue and believe the notes are misrepresentative of the support provided and
            activities that took place during the support session contact:
          </p>
          <zelvo-button category="link" (onClick)="open('mailto:' + email)">{{ email }}</zelvo-button>
        </div>
      </app-collapsible>
    }
  `,
  styles: `
    app-collapsible {
      --ion-margin: 0;
    }
    .thanks {
      display: flex;
      gap: 0.625rem;
    }
    .thanks p {
      margin: 0.25rem 0 0;
    }
    ion-icon {
      flex: none;
      width: 1.5rem;
      height: 1lh;
    }
    zelvo-button {
      display: block;
      margin-bottom: 0.5rem;
    }
  `,
})
export class NotesBannersComponent {
  private readonly utility = inject(UtilityService);
  protected readonly isWorker = inject(AuthService).userIs('carer');

  readonly timesheet = input.required<SupportHours>();

  protected readonly terms = `${links.website}/terms-of-use/`;
  protected readonly standards = `${links.agedCareCommission}/consumers/standards`;
  protected readonly email = support.trustAndSafetyEmail;
  protected readonly hasHealthNotes = computed(() => {
    const { supportHealthChange } = this.timesheet();
    return !!supportHealthChange && !supportHealthChange.noObservation;
  });

  protected open(address: string): void {
    void this.utility.openExternalLink(address);
  }
}
