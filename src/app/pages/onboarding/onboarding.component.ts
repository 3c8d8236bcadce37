import { Component } from '@angular/core';

/** The set-up's own address. Every link leads to one of its steps. */
@Component({ selector: 'app-onboarding', template: '' })
export class OnboardingComponent {}
