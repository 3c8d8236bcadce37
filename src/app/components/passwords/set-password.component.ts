import { TitleCasePipe } from '@shared/words/title-case.pipe';
import { ChangeDetectorRef, Component, computed, DestroyRef, inject, input, type OnInit, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  type AbstractControl,
  type AsyncValidatorFn,
  ControlContainer,
  FormControl,
  type FormGroup,
  type ValidationErrors,
  Validators,
} from '@angular/forms';
import { type PasswordStrength, ServicesProvider } from '@core/rest/services-provider';
import { IonInput } from '@ionic/angular/ion-input';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { InputComponent } from '@shared/input/input.component';
import { ReactiveFormsModule } from '@angular/forms';
import {
  catchError,
  combineLatest,
  distinctUntilChanged,
  map,
  merge,
  of,
  startWith,
  switchMap,
  tap,
  timer,
} from 'rxjs';
import { PasswordToggleComponent } from './password-toggle.component';

const pauseInTypingMs = 500;
const weakPassword = 'Please choose a stronger password. Try a mix of letters, numbers and symbols';

/** The password field of every form that sets one. It adds its controls to the form around it. */
@Component({
  selector: 'app-set-password',
  imports: [
    InputComponent,
    IonInput,
    IonProgressBar,
    IonSpinner,
    PasswordToggleComponent,
    ReactiveFormsModule,
    TitleCasePipe,
  ],
  templateUrl: './set-password.component.html',
  styleUrl: './set-password.component.scss',
})
export class SetPasswordComponent implements OnInit {
  private readonly container = inject(ControlContainer);
  private readonly servicesProvider = inject(ServicesProvider);
  private readonly changeDetector = inject(ChangeDetectorRef);
  private readonly destroyRef = inject(DestroyRef);

  readonly withConfirmation = input(true);
  /** The password may stay as it is: the checks apply only while something is typed. */
  readonly requiredIfNonEmpty = input(false);
  /** Whether a weak password is refused, or only remarked on. */
  readonly enforceStrength = input(true);

  protected password!: FormControl<string>;
  protected confirmPassword!: FormControl<string>;
  protected readonly passwordStrength = signal<PasswordStrength | null>(null);
  protected readonly isPasswordHidden = signal(true);
  protected readonly isConfirmPasswordHidden = signal(true);
  protected readonly passwordPlaceholder = computed(() =>
    this.withConfirmation() ? 'Enter a new password to change it' : 'Enter a password',
  );
  protected readonly strengthColour = computed(() => {
    const { category } = this.passwordStrength() ?? {};
    return category === 'strong' ? 'green-500' : category === 'moderate' ? 'orange-500' : 'red-500';
  });
  private readonly strengthCheck = this.passwordStrengthValidator();

  private get form(): FormGroup {
    return this.container.control as FormGroup;
  }

  protected get isMismatchShown(): boolean {
    return this.form.hasError('passwordMismatch') && (this.confirmPassword.dirty || this.confirmPassword.touched);
  }

  ngOnInit(): void {
    this.password = this.addControl('password');
    this.confirmPassword = this.withConfirmation() ? this.addControl('confirmPassword') : new FormControl();
    const untilDestroyed = takeUntilDestroyed<unknown>(this.destroyRef);
    merge(this.form.events, this.password.events, this.confirmPassword.events)
      .pipe(untilDestroyed)
      .subscribe(() => this.changeDetector.markForCheck());
    this.password.valueChanges
      .pipe(untilDestroyed)
      .subscribe(() => this.password.value.trim() || this.passwordStrength.set(null));
    if (!this.requiredIfNonEmpty()) return this.setValidators();
    combineLatest(
      [this.password, this.confirmPassword].map(control => control.valueChanges.pipe(startWith(control.value))),
    )
      .pipe(
        map(values => values.some(Boolean)),
        distinctUntilChanged(),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(isTyped => (isTyped ? this.setValidators() : this.removeValidators()));
  }

  setValidators(): void {
    this.password.addValidators(Validators.required);
    this.password.addAsyncValidators(this.strengthCheck);
    this.password.updateValueAndValidity();
    if (!this.withConfirmation()) return;
    this.confirmPassword.addValidators(Validators.required);
    this.confirmPassword.updateValueAndValidity();
    this.form.setValidators(this.confirmationValidator);
    this.form.updateValueAndValidity();
  }

  removeValidators(): void {
    for (const control of [this.password, this.confirmPassword]) {
      control.removeValidators(Validators.required);
      control.updateValueAndValidity();
    }
    this.form.updateValueAndValidity();
  }

  readonly confirmationValidator = (form: AbstractControl): ValidationErrors | null =>
    form.value.password === form.value.confirmPassword ? null : { passwordMismatch: true };

  /** The form drops the question about a password that has changed since. Blanks alone are no password. */
  passwordStrengthValidator(): AsyncValidatorFn {
    return ({ value }: AbstractControl<string>) =>
      value.trim()
        ? timer(pauseInTypingMs).pipe(
            switchMap(() => this.servicesProvider.checkPasswordStrength(value)),
            tap(strength => this.passwordStrength.set(strength)),
            map(({ msg }) => (msg && (this.enforceStrength() || msg !== weakPassword) ? { strength: msg } : null)),
            catchError(() => of({ strength: 'Something went wrong. Please try again later' })),
          )
        : of(null);
  }

  private addControl(name: string): FormControl<string> {
    this.form.addControl(name, new FormControl('', { nonNullable: true }));
    return this.form.get(name) as FormControl<string>;
  }
}
