import { computed, Directive, inject, signal } from '@angular/core';
import { OnboardingService, type OnboardingStatus } from '@domains/onboarding/onboarding.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { NavController } from '@ionic/angular/nav-controller';
import { injectSubmitStep } from '@shared/step-frame/submit-step';

/** The base of the steps that show how much of the set-up is done. */
@Directive()
export abstract class OnboardingBasePage {
  protected readonly onboardingService = inject(OnboardingService);
  protected readonly navController = inject(NavController);
  protected readonly overlays = inject(OverlaysService);
  protected readonly submitStep = injectSubmitStep();

  protected readonly onboardingStatus = signal<OnboardingStatus | null | undefined>(null);
  protected readonly share = computed(() => (this.onboardingStatus()?.percentage ?? 0) / 100);

  protected readonly goHome = () => this.navController.navigateBack('/tabs/home');

  protected async loadStatus(): Promise<void> {
    try {
      this.onboardingStatus.set(await this.onboardingService.getOnboardingStatus());
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }
}
