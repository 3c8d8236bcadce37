import { NgTemplateOutlet } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type AbstractControl, FormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import type { YourName } from '@domains/onboarding/onboarding.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { IonInput } from '@ionic/angular/ion-input';
import { PersonNameDirective } from '@shared/forms/person-name.directive';
import { writeQuietly } from '@shared/forms/value-accessor';
import { CollapsibleComponent } from '@shared/collapsible/collapsible.component';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { firstNameRules, letters } from '@shared/validators/person-name';
import { OnboardingBasePage } from '../onboarding-base.page';
import { OnboardingHeaderComponent } from '../onboarding-header.component';

const requiredName = [Validators.required, letters];

/** The worker's names, and the legal ones when they differ. */
@Component({
  selector: 'app-your-name',
  imports: [
    CollapsibleComponent,
    InputComponent,
    IonInput,
    NgTemplateOutlet,
    OnboardingHeaderComponent,
    PersonNameDirective,
    RadioGroupComponent,
    ReactiveFormsModule,
    StepFrame,
  ],
  templateUrl: './your-name.component.html',
})
export class YourNameComponent extends OnboardingBasePage {
  private readonly analytics = inject(AnalyticsService);

  protected readonly form = inject(FormBuilder).nonNullable.group({
    firstName: ['', firstNameRules],
    middleName: ['', letters],
    lastName: ['', requiredName],
    usePreferredNamesForLegal: [null as boolean | null, Validators.required],
    legalFirstName: '',
    legalMiddleName: '',
    legalLastName: '',
  });
  protected readonly names = [
    { name: 'firstName', label: 'First name', missing: 'Provide a first name', autocomplete: 'given-name' },
    { name: 'middleName', label: 'Middle name', autocomplete: 'additional-name' },
    { name: 'lastName', label: 'Last name', missing: 'Provide a last name', autocomplete: 'family-name' },
  ] as const;
  protected readonly legalNames = [
    { name: 'legalFirstName', label: 'Legal first name', missing: 'Provide a legal first name' },
    { name: 'legalMiddleName', label: 'Legal middle name' },
    { name: 'legalLastName', label: 'Legal last name', missing: 'Provide a legal last name' },
  ] as const;
  protected readonly answers = [
    { id: true, name: 'Yes' },
    { id: false, name: 'No' },
  ];
  protected readonly hasOtherLegalName = signal(false);

  /** Fails when the names could not be read. */
  private loading?: Promise<void>;

  constructor() {
    super();
    this.form.controls.usePreferredNamesForLegal.valueChanges
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.applyLegalNamesRule());
  }

  ionViewWillEnter(): void {
    this.loading = this.load();
    this.loading.catch(() => {}); // read again before anything is saved
    void this.loadStatus();
  }

  protected updateOnboarding(): Promise<void> {
    return this.submitStep({
      check: () => this.isComplete(),
      save: async () => {
        await this.loading?.catch(() => this.load());
        if (!this.isComplete()) return false;
        return !!(await this.onboardingService.updateOnboardingDetails(this.form.getRawValue(), 'yourName'));
      },
      then: () => {
        this.form.markAsPristine();
        return this.moveOn();
      },
    });
  }

  private isComplete(): boolean {
    this.form.markAllAsTouched();
    return this.form.valid;
  }

  private async load(): Promise<void> {
    const names = await this.onboardingService.getOnboardingDetails('yourName');
    if (names) this.fill(names);
  }

  /** What the worker has typed meanwhile stays. */
  private fill(names: YourName): void {
    writeQuietly(() => {
      for (const [name, control] of Object.entries<AbstractControl>(this.form.controls)) {
        const value = names[name as keyof YourName] ?? '';
        if (control.pristine) control.reset(typeof value === 'string' ? value.trim() : value);
      }
    });
    this.applyLegalNamesRule();
  }

  private applyLegalNamesRule(): void {
    const { usePreferredNamesForLegal, legalFirstName, legalMiddleName, legalLastName } = this.form.controls;
    const isLegalName = usePreferredNamesForLegal.value === true;
    this.hasOtherLegalName.set(usePreferredNamesForLegal.value === false);
    legalMiddleName.setValidators(letters);
    for (const control of [legalFirstName, legalLastName]) control.setValidators(isLegalName ? null : requiredName);
    for (const control of [legalFirstName, legalMiddleName, legalLastName]) {
      if (isLegalName) control.setValue('');
      control.markAsUntouched(); // nothing is wrong with a field that has only just appeared
      control.updateValueAndValidity();
    }
  }

  private async moveOn(): Promise<void> {
    if (!this.onboardingStatus()?.status?.name) {
      const properties = { step: 'name', userType: 'SP' };
      this.analytics.track('User Approval Step Completed', properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    }
    await this.navController.navigateForward('/onboarding/profile-photo');
  }
}
