import { Component, computed, inject, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import type { Details } from '@domains/client-account/consumer-account.service';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { writeQuietly } from '@shared/forms/value-accessor';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { PersonalStepPage } from './personal-step.page';
import { RestrictivePracticesComponent } from './restrictive-practices.component';

type User = Details<'behaviourSupportPlan'>;

const restrictive = 'restrictive_behaviour_support';

@Component({
  selector: 'app-behaviour-support-plan',
  imports: [AccountStepComponent, ButtonComponent, InputComponent, RadioGroupComponent, ReactiveFormsModule],
  template: `
    <app-account-step [page]="this" heading="Behaviour support plan">
      <zelvo-button category="link" icon="zv-external-link" iconSlot="end" (onClick)="explain()"
        >What is a behaviour support plan?</zelvo-button
      >
      <form [formGroup]="form">
        <zelvo-input noBorder [label]="question()">
          <zv-radio-group
            formControlName="behaviourSupportPlan"
            [options]="answers"
            (ionChange)="behaviourSupportPlanChanged()"
          />
          <p class="warn">Select a behaviour support plan</p>
        </zelvo-input>
      </form>
    </app-account-step>
  `,
  styles: `
    zelvo-button {
      justify-self: start;
    }
  `,
})
export class BehaviourSupportPlanComponent extends PersonalStepPage<User> {
  private readonly utilityService = inject(UtilityService);
  private readonly telling = new SingleFlight();

  readonly step = 'behaviourSupportPlan';
  readonly form = new FormGroup({
    behaviourSupportPlan: new FormControl('', { nonNullable: true, validators: Validators.required }),
  });
  protected readonly answers = [
    { id: 'no_behaviour_support', name: 'No' },
    { id: 'non_restrictive_behaviour_support', name: 'Yes, and does not involve restrictive practices' },
    { id: restrictive, name: 'Yes, and it does involve restrictive practices' },
  ];
  private readonly user = signal<User>(null);
  protected readonly question = computed(() => {
    const profile = this.user()?.profile;
    return profile?.participantRelationship === 'Self'
      ? 'Do you have a positive behaviour support plan?'
      : `Does ${profile?.participantAttributes?.firstName ?? ''} have a positive behaviour support plan?`;
  });

  protected load(): Promise<User> {
    return this.consumerAccountService.getConsumerDetails('behaviourSupportPlan');
  }

  protected fill(user: NonNullable<User>): void {
    this.user.set(user);
    writeQuietly(() => this.form.reset({ behaviourSupportPlan: user.profile?.behaviourSupportPlan ?? '' }));
  }

  next(): Promise<void> {
    return this.submit({
      check: () => this.isComplete(this.form),
      save: () =>
        this.consumerAccountService.updateConsumerDetails({
          profile: { id: this.user()?.profile?.id, ...this.form.getRawValue() },
        }),
    });
  }

  protected explain(): void {
    void this.utilityService.openExternalLink(`${AppConfig.links.ndisCommission}/participants/behaviour-support`);
  }

  /** Tells what the marketplace can't provide. The answer counts all the same. */
  protected behaviourSupportPlanChanged(): void {
    if (this.form.getRawValue().behaviourSupportPlan !== restrictive) return;
    void this.telling.run(async () => {
      const modal = await this.overlays.modal({
        component: RestrictivePracticesComponent,
        cssClass: 'fullpage-modal',
      });
      await modal.closed;
    });
  }
}
