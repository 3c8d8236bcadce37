/*
 * Asks for a contribution rate and a payout account, and saves them as a new plan or as changes to
 * an existing one. A set-up has two steps: the account controls stay disabled until the rate is
 * accepted, and goNext then enables them. An existing plan fills the form at the start. The type
 * of account decides which controls take part, and subscriptions tidy the typed numbers and ask
 * for a confirmation of a changed account. Saving closes the dialog, while a failure leaves it
 * open with its values.
 */
import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  input,
  type OnInit,
  signal,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { AccountService } from '@core/account/account.service';
import { describeFailure } from '@core/api';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { notice } from '@core/overlays/plain-alerts';
import { UtilityService } from '@core/overlays/utility.service';
import { SingleFlight } from '@core/util/single-flight';
import { environment } from '@env';
import { IonInput } from '@ionic/angular/ion-input';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { ButtonComponent } from '@shared/button/button.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { MaxLengthDirective } from '@shared/max-length/max-length.directive';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { merge } from 'rxjs';
import { BsbNumberPipe, formatBsbNumber, unformatBsbNumber } from '../bsb-number';
import { contributionError, contributionRateControl } from '../contribution/contribution-rate';
import { WalletContributionFormComponent } from '../contribution/wallet-contribution-form.component';
import type { NewWallet } from '../contribution/wallet-contribution.component';
import { ConfirmationBoxComponent } from '../dialogs/confirmation-box.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { InfoNoteComponent } from '../dialogs/info-note.component';
import { TaxAndSuperSyncService } from '../tax-and-super-sync.service';
import {
  AccountTypeEnum,
  type PayoutAccount,
  type Wallet,
  WalletKind,
  WalletStatusEnum,
  type WorkerBankAccount,
} from '../wallet';

const { ANOTHER_BANK_ACCOUNT, DEFAULT_BANK_ACCOUNT } = AccountTypeEnum;

/** Of workers who are paid out on the day: how much of each payment goes to super or tax, and to which account. */
@Component({
  selector: 'app-tax-and-super-sync-set-up-plan-dialog',
  imports: [
    BsbNumberPipe,
    ButtonComponent,
    ConfirmationBoxComponent,
    DialogFrameComponent,
    HeadingComponent,
    InfoNoteComponent,
    InputComponent,
    IonIcon,
    IonInput,
    IonToggle,
    MaxLengthDirective,
    RadioGroupComponent,
    ReactiveFormsModule,
    WalletContributionFormComponent,
  ],
  templateUrl: './set-up-plan-dialog.component.html',
  styleUrl: './set-up-plan-dialog.component.scss',
})
export class TaxAndSuperSyncSetUpPlanDialogComponent implements OnInit {
  private readonly accountService = inject(AccountService);
  /** With what the back end has taken. */
  readonly closeModal = injectCloseOwnModal<object>();
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly featureFlagFacade = inject(FeatureFlagFacade);
  private readonly injector = inject(Injector);
  private readonly overlays = inject(OverlaysService);
  private readonly showFirstError = injectShowFirstError();
  private readonly taxAndSuperSyncService = inject(TaxAndSuperSyncService);
  private readonly utility = inject(UtilityService);
  private readonly saving = new SingleFlight();
  /**
   * Apart from saving, so that leaving has a guard of its own.
   */
  private readonly leaving = new SingleFlight();

  readonly action = input.required<'setup' | 'manage'>();
  readonly wallet = input.required<NewWallet>();

  protected readonly isSetup = computed(() => this.action() === 'setup');
  protected readonly isSuper = computed(() => this.wallet().kind === WalletKind.SUPER);
  protected readonly isPayoutDestinationPresent = computed(() => !!this.wallet().walletPayoutDestination);
  protected readonly isPayoutDestinationFormVisible = signal(false);
  protected readonly isRadezuvUveWarningVisible = signal(false);
  protected readonly bankAccountDetails = signal<WorkerBankAccount | null>(null);

  protected readonly accountTypes = [
    {
      value: ANOTHER_BANK_ACCOUNT,
      name: 'Another bank account',
      description: 'An additional account you nominate.',
    },
    {
      value: DEFAULT_BANK_ACCOUNT,
      name: 'My default account',
      description: 'The bank account into which you receive your earnings on Zelvo.',
    },
  ];

  /** What is not asked is disabled, and so neither checked nor sent. */
  readonly form = new FormGroup({
    contributionRate: contributionRateControl(0),
    accountName: new FormControl('', [
      Validators.required,
      Validators.minLength(3),
      Validators.maxLength(64),
      Validators.pattern(/^[a-zA-Z0-9 ]*$/),
    ]),
    accountNumber: new FormControl('', [
      Validators.required,
      Validators.minLength(6),
      Validators.maxLength(9),
      Validators.pattern(/^[0-9]*$/),
    ]),
    bsbNumber: new FormControl('', [Validators.required, Validators.pattern(/^\d{3}-\d{3}$/)]),
    checkedBankAccountDetails: new FormControl(false, { nonNullable: true, validators: Validators.requiredTrue }),
    status: new FormControl(true, { nonNullable: true }),
  });
  protected readonly controls = this.form.controls;
  /** A type that is none of the two to choose from stays until one is chosen. */
  protected readonly accountType = signal<AccountTypeEnum>(ANOTHER_BANK_ACCOUNT);
  /**
   * Null when the saved type is not on offer: a plan to a super fund has no choice marked, while
   * accountType still holds the type. It stands outside the form, so null does not make the form
   * invalid.
   */
  protected readonly chosenAccountType = new FormControl<AccountTypeEnum | null>(ANOTHER_BANK_ACCOUNT);
  /**
   * valueChanges does not give the present value on subscribing, hence the initial one, equal to
   * the control's.
   */
  protected readonly isActive = toSignal(this.controls.status.valueChanges, { initialValue: true });
  protected readonly isCheckWanted = signal(false);

  constructor() {
    this.chosenAccountType.valueChanges.pipe(takeUntilDestroyed()).subscribe(type => {
      // Skips a choice that is already in force. Without this, marking the saved type in ngOnInit
      // would empty the account fields just filled.
      if (type && type !== this.accountType()) this.handleAccountTypeChange(type);
    });
    const { accountNumber, bsbNumber } = this.controls;
    bsbNumber.valueChanges.pipe(takeUntilDestroyed()).subscribe(text => {
      // Typing 082057 sets 082-057. That fires this once more, but the text then equals its
      // formatted form and the round ends.
      if (text && text !== formatBsbNumber(text)) bsbNumber.setValue(formatBsbNumber(text));
    });
    accountNumber.valueChanges.pipe(takeUntilDestroyed()).subscribe(text => {
      // For tax, 20 458 837 becomes 20458837; the number of a super wallet is left as typed. The
      // second round finds no other characters and stops.
      if (!this.isSuper() && text && /\D/.test(text)) accountNumber.setValue(text.replace(/\D/g, ''));
    });
    // Disabling a control emits its value too. Without the look at enabled, that would ask for a
    // confirmation where no account is entered.
    merge(accountNumber.valueChanges, bsbNumber.valueChanges)
      .pipe(takeUntilDestroyed())
      .subscribe(() => accountNumber.enabled && this.wantCheck(true));
  }

  ngOnInit(): void {
    // Not waited for: the form can be used before it is known whether to warn.
    void this.decideWarning();
    this.controls.contributionRate.setValue(this.wallet().contributionRate);
    // Leaves the rate as the only value that can be invalid in the first step of a set-up.
    for (const control of this.accountControls) control.disable();
    if (this.isSetup()) return;

    const { status, walletPayoutDestination } = this.wallet();
    const account = walletPayoutDestination?.account;
    // Without a destination the switch starts on, whatever the status. With one, 'paused' turns it
    // off.
    this.controls.status.setValue(!walletPayoutDestination || status === WalletStatusEnum.ACTIVE);
    // Before the choice is marked below, so that the subscription finds the type already in force.
    this.handleAccountTypeChange(account?.type ?? ANOTHER_BANK_ACCOUNT, account);
    this.chosenAccountType.setValue(this.accountTypes.find(({ value }) => value === this.accountType())?.value ?? null);
    // Filling in the saved number has asked for a confirmation like any change. An account that
    // was only loaded needs none until its number or BSB is edited.
    this.wantCheck(false);
    void this.getUserBankAccountDetails();
  }

  protected goNext(): void {
    this.form.markAllAsTouched();
    // The account controls are still disabled here, so the rate alone can be wrong and the alert
    // can speak of it.
    if (this.form.invalid)
      return void this.overlays.alert(contributionError(`${this.isSuper() ? 'Super' : 'Tax'} contribution`));
    void this.getUserBankAccountDetails();
    // Enables the account fields, empty, together with the confirmation. From here on a save needs
    // them.
    this.handleAccountTypeChange(ANOTHER_BANK_ACCOUNT);
    this.isPayoutDestinationFormVisible.set(true);
    // The heading of the second step is there only after rendering. The injector is passed because
    // a click runs outside an injection context.
    afterNextRender(() => this.showStart(), { injector: this.injector });
  }

  /** The button that led here is gone, and with it the focus. */
  private showStart(): void {
    const heading = this.element.querySelector('h1');
    if (!heading) return;
    // A heading takes no focus by itself; -1 lets code focus it without making it a stop for the
    // Tab key.
    heading.tabIndex = -1;
    heading.style.outline = 'none';
    heading.focus();
  }

  protected onSave(): Promise<void> {
    return this.saving.run(async () => {
      // Disabled controls are left out of this, so a plan to the default account is not held up by
      // empty fields.
      if (this.form.invalid) {
        this.form.markAllAsTouched();
        this.showFirstError();
        await this.overlays.alert(notice('We found an error', 'Check the info you provided and try again.'));
        return;
      }
      try {
        const save = (): Promise<object | null> => (this.isSetup() ? this.setupPlan() : this.managePlan());
        // Reached only when the save has succeeded. Null becomes undefined, and the dialog then
        // closes without a result.
        await this.closeModal((await this.overlays.busy('', save)) ?? undefined);
      } catch (failure) {
        await this.overlays.tellFailure(failure);
      }
    });
  }

  protected readonly onCancel = (): Promise<void> =>
    this.leaving.run(async () => {
      // Values set by code do not make a control dirty. A new type of account also resets its
      // fields to untouched and clean, so the choice has to be asked for itself.
      const hasChanges = this.form.dirty || this.chosenAccountType.dirty;
      const header = 'Discard unsaved changes?';
      const question = { header, message: '', yes: 'DISCARD', no: 'GO BACK', isYesFirst: true };
      // Without changes there is no question; with them, only a yes closes the dialog.
      if (!hasChanges || (await this.overlays.ask(question))) await this.closeModal();
    });

  protected openBankAccountPage(): void {
    void this.utility.openExternalLink(`${environment.webAppUrl}/profile-building/bank-account`);
  }

  private async setupPlan() {
    const { kind } = this.wallet();
    const contributionRate = Number(this.controls.contributionRate.value);
    // Comes first because the destination needs the id of the wallet. If the destination then
    // fails, the next save asks for the wallet again with the same kind and the rate in the form.
    const wallet = await this.taxAndSuperSyncService.findOrCreateWallet({ contributionRate, kind });
    return this.taxAndSuperSyncService.createWalletPayoutDestination(this.getWalletPayoutDestinationPayload(wallet!));
  }

  private async managePlan() {
    // Rate, status and destination go out in one call, unlike in a set-up: the wallet exists and
    // its id is known.
    const plan = await this.taxAndSuperSyncService.managePlan({
      contributionRate: Number(this.controls.contributionRate.value),
      status: this.controls.status.value ? WalletStatusEnum.ACTIVE : WalletStatusEnum.PAUSED,
      walletPayoutDestination: this.getWalletPayoutDestinationPayload(this.wallet() as Wallet),
    });
    return plan?.walletPayoutDestination ?? null;
  }

  private getWalletPayoutDestinationPayload({ id, kind }: Pick<Wallet, 'id' | 'kind'>) {
    // form.value omits disabled controls. For any type but another bank account, name and number
    // are therefore undefined and are not sent as empty text.
    const { accountName, accountNumber, bsbNumber } = this.form.value;
    // Not the marked choice, which is null for a plan to a super fund and would lose its type.
    const accountType = this.accountType();
    return { accountName, accountNumber, bsbNumber: unformatBsbNumber(bsbNumber), accountType, walletId: id, kind };
  }

  /** Only an account that was saved fills the fields. */
  private handleAccountTypeChange(type: AccountTypeEnum, saved?: PayoutAccount | null): void {
    this.accountType.set(type);
    const isAnother = type === ANOTHER_BANK_ACCOUNT;
    const { accountName, accountNumber, bsbNumber } = this.controls;
    // Reset and not setValue, so that emptied fields do not show errors left from the account
    // before.
    accountName.reset(saved?.name ?? '');
    accountNumber.reset(saved?.number ?? '');
    // A saved 082057 has to become 082-057, or the pattern would refuse an account nobody has
    // touched.
    bsbNumber.reset(formatBsbNumber(saved?.bsbNumber));
    // Enabling the number emits its value and so asks for the confirmation; disabling it does not.
    // The call below settles the matter for both cases.
    for (const control of this.accountControls) control[isAnother ? 'enable' : 'disable']();
    this.wantCheck(isAnother);
  }

  private get accountControls() {
    const { accountName, accountNumber, bsbNumber, checkedBankAccountDetails } = this.controls;
    return [accountName, accountNumber, bsbNumber, checkedBankAccountDetails];
  }

  /** The worker confirms each new account. */
  private wantCheck(isWanted: boolean): void {
    // The signal and the enabled state of the check change together below. Leaving early spares a
    // tick when the wish is the same as before.
    if (isWanted === this.isCheckWanted()) return;
    const { checkedBankAccountDetails } = this.controls;
    this.isCheckWanted.set(isWanted);
    // A tick does not outlive its account: whenever the check comes or goes it starts at false.
    // Disabled, it no longer blocks the form; enabled, it does until it is ticked.
    checkedBankAccountDetails.reset(false);
    checkedBankAccountDetails[isWanted ? 'enable' : 'disable']();
  }

  private async getUserBankAccountDetails(): Promise<void> {
    try {
      // Null is a proper answer here. After a failure the details stay as they were and the form
      // can still be used.
      this.bankAccountDetails.set(await this.taxAndSuperSyncService.getUserBankAccuontDetail());
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  private async decideWarning(): Promise<void> {
    const key = FeatureFlagKey.PROCESS_TASS_CONTRIBUTIONS_VIA_10_DAY_PAYMENTS;
    try {
      const { radezuvUveOffer } = await this.accountService.account();
      const flags = await this.featureFlagFacade.isFeatureEnabled([key]);
      // Both conditions are needed: the flag is off and the offer is still open. An offer that was
      // taken up, or none, gives false.
      this.isRadezuvUveWarningVisible.set(!flags[key] && radezuvUveOffer?.status === 'offered');
    } catch (failure) {
      // Only logged, unlike failures of saving, since the plan can be saved without this. The
      // warning stays hidden, as it began.
      console.error('Nobody can tell whether payment within ten days was offered.', describeFailure(failure));
    }
  }
}
