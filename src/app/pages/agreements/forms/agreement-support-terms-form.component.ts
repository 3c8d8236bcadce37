/*
 * Holds four optional texts in one form group and reports them together. The terms input is
 * patched into the group by an effect, and onSupportTermsChange sends the whole group up through
 * valueChange. The group is the working copy; a parent that wants to keep the texts has to take
 * them from the output.
 */
import { Component, effect, inject, input, output } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import type { SupportTerms } from '@domains/agreements/offer';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { AgreementExamplesComponent } from './agreement-examples.component';
import { injectStreamlinedFlow } from './streamlined-flow';
import { minimumHoursLabels, termQuestions } from './support-terms';

/**
 * Non-nullable, so a reset gives '' rather than null and the raw value fits SupportTerms without a
 * conversion.
 */
const text = () => new FormControl('', { nonNullable: true });

/** Four texts on how the two work together; each may stay empty. */
@Component({
  selector: 'app-agreement-support-terms-form',
  imports: [
    AgreementExamplesComponent,
    ButtonComponent,
    HeadingComponent,
    InputComponent,
    IonIcon,
    IonTextarea,
    ReactiveFormsModule,
  ],
  templateUrl: './agreement-support-terms-form.component.html',
  styleUrl: './agreement-support-terms-form.component.scss',
})
export class AgreementSupportTermsFormComponent {
  private readonly utility = inject(UtilityService);

  /** The texts come from the worker's last agreement. */
  readonly isPreFilled = input(false);
  /**
   * May be partial: patchValue leaves a control alone when its key is absent, so {} clears
   * nothing.
   */
  readonly terms = input<Partial<SupportTerms>>({});
  readonly valueChange = output<SupportTerms>();

  protected readonly isStreamlinedFlowEnabled = injectStreamlinedFlow();
  protected readonly questions = termQuestions;
  protected readonly minimumHoursLabels = minimumHoursLabels;
  /**
   * The control names are the keys of SupportTerms. That lets terms be patched in and the raw
   * value be emitted without any mapping, and the Record type makes a forgotten or extra key a
   * compile error.
   */
  protected readonly form = new FormGroup<Record<keyof SupportTerms, FormControl<string>>>({
    termsCancellingSessions: text(),
    termsChangingSessions: text(),
    termsMinimumHours: text(),
    termsFeedback: text(),
  });

  constructor() {
    effect(() => this.form.patchValue(this.terms()));
  }

  /**
   * Emits all four texts, not just the edited one, so a receiver can replace its copy instead of
   * merging.
   */
  protected onSupportTermsChange(): void {
    this.valueChange.emit(this.form.getRawValue());
  }

  protected priceGuide(): void {
    void this.utility.openExternalLink(`${AppConfig.links.ndis}/providers/pricing-arrangements`);
  }
}
