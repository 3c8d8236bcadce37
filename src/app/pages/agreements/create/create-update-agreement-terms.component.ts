import { Component, computed, inject, signal } from '@angular/core';
import { AgreementsService } from '@domains/agreements/agreements.service';
import type { SupportTerms } from '@domains/agreements/offer';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AgreementNeedMoreHelpFormComponent } from '../forms/agreement-need-more-help-form.component';
import { AgreementSupportTermsFormComponent } from '../forms/agreement-support-terms-form.component';
import { lastTerms, noTerms } from '../forms/support-terms';
import { CreateUpdateAgreementService } from './create-update-agreement.service';

/** The worker's terms, which begin as those of the last agreement. */
@Component({
  selector: 'app-create-update-agreement-terms',
  imports: [AgreementNeedMoreHelpFormComponent, AgreementSupportTermsFormComponent],
  template: `
    <app-agreement-support-terms-form
      [isPreFilled]="isSupportTermsPreFilled()"
      [terms]="defaultSupportTermsValues()"
      (valueChange)="supportTermsChanged($event)"
    />
    <app-agreement-need-more-help-form [otherUser]="client()" />
  `,
})
export class CreateUpdateAgreementTermsComponent {
  private readonly createUpdateAgreementService = inject(CreateUpdateAgreementService);
  private readonly agreementsService = inject(AgreementsService);
  private readonly overlays = inject(OverlaysService);

  protected readonly client = computed(() => this.createUpdateAgreementService.agreementData()?.otherUser);
  protected readonly defaultSupportTermsValues = signal(noTerms);
  protected readonly isSupportTermsPreFilled = computed(() =>
    Object.values(this.defaultSupportTermsValues()).some(Boolean),
  );

  constructor() {
    void this.preFill();
  }

  protected supportTermsChanged(terms: SupportTerms): void {
    this.createUpdateAgreementService.updateAgreementData({
      supportCancel: terms.termsCancellingSessions,
      supportChange: terms.termsChangingSessions,
      supportMinHours: terms.termsMinimumHours,
      supportFeedback: terms.termsFeedback,
    });
  }

  private async preFill(): Promise<void> {
    try {
      this.defaultSupportTermsValues.set(await lastTerms(this.agreementsService));
      this.supportTermsChanged(this.defaultSupportTermsValues());
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }
}
