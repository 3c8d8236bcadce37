import { booleanAttribute, Component, computed, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { NumericInputComponent } from '@shared/numeric-input/numeric-input.component';
import { switchMap } from 'rxjs';

/** Asks for the share of each payment to set aside. */
@Component({
  selector: 'app-wallet-contribution-form',
  imports: [InputComponent, IonIcon, NumericInputComponent, ReactiveFormsModule],
  templateUrl: './wallet-contribution-form.component.html',
  styleUrl: './wallet-contribution-form.component.scss',
})
export class WalletContributionFormComponent {
  readonly contributionRateControl = input.required<FormControl<number | null>>();
  readonly formLabel = input('');
  readonly description = input('');
  readonly is10DWarningVisible = input(false, { transform: booleanAttribute });

  private readonly changes = toSignal(
    toObservable(this.contributionRateControl).pipe(switchMap(control => control.events)),
  );
  protected readonly message = computed(() => {
    this.changes();
    const control = this.contributionRateControl();
    if (!control.showError()) return '';
    if (control.hasError('required')) return 'Enter your contribution rate.';
    return control.hasError('min') || control.hasError('max')
      ? 'Please enter a contribution rate between 1% and 50%.'
      : 'Contribution rate cannot have more than 2 decimal places';
  });
}
