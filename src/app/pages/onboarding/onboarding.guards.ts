import { inject } from '@angular/core';
import { type CanActivateChildFn, type CanActivateFn, Router } from '@angular/router';
import { OnboardingService } from '@domains/onboarding/onboarding.service';
import { injectStayAfter } from '@core/routes/guards';

const firstStep = '/onboarding/verify-mobile';

/** The set-up is for workers whom nobody has approved yet, and begins with the mobile number. */
export const OnboardingVerificationGuard: CanActivateFn = async (_, { url }) => {
  const router = inject(Router);
  const onboardingService = inject(OnboardingService);
  const stayAfter = injectStayAfter();
  try {
    const user = await onboardingService.checkUserVerifiedOrApproved();
    if (user?.approved) return router.parseUrl('/tabs/home');
    return user?.smsVerified || url === firstStep || router.parseUrl(firstStep);
  } catch (failure) {
    return stayAfter(failure);
  }
};

/** The set-up counts as started from the first step after the mobile number. */
export const OnboardingSetupGuard: CanActivateChildFn = async (_, { url }) => {
  if (url === firstStep) return true;
  const onboardingService = inject(OnboardingService);
  const stayAfter = injectStayAfter();
  try {
    await onboardingService.checkSetupStarted();
    return true;
  } catch (failure) {
    return stayAfter(failure);
  }
};
