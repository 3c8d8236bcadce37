import { inject } from '@angular/core';
import { OnboardingService } from '@domains/onboarding/onboarding.service';
import { UtilityService } from '@core/overlays/utility.service';
import { SingleFlight } from '@core/util/single-flight';
import { environment } from '@env';
import { NavController } from '@ionic/angular/nav-controller';

/** The end of the set-up within the app: the worker goes on in the web app. */
export function injectFinishSetup(): () => Promise<void> {
  const onboardingService = inject(OnboardingService);
  const navController = inject(NavController);
  const utilityService = inject(UtilityService);
  const finishing = new SingleFlight();
  return () =>
    finishing.run(async () => {
      onboardingService.refresh();
      await navController.navigateRoot('/tabs/home');
      await utilityService.openExternalLink(`${environment.webAppUrl}/onboarding/your-bio`);
    });
}
