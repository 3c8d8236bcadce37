import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type AbstractControl, ReactiveFormsModule, type ValidationErrors, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { AppConfig } from '@core/config/app-config';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonInput } from '@ionic/angular/ion-input';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import { StepFrame } from '@shared/step-frame/step-frame';
import { map, type Observable, of, switchMap, tap, timer } from 'rxjs';
import { RegisterBasePage } from '../register-base.page';

const { website } = AppConfig.links;
const { SEGMENT_SERVICE } = AnalyticsServicesNameEnum;
const pauseInTypingMs = 750;

/** Shows the answers once more, asks for consent, and creates the account. */
@Component({
  selector: 'app-preview',
  imports: [
    ButtonComponent,
    HeadingComponent,
    InputComponent,
    IonCheckbox,
    IonInput,
    OpenLinkButtonDirective,
    ReactiveFormsModule,
    StepFrame,
  ],
  templateUrl: './preview.component.html',
  styleUrl: './preview.component.scss',
})
export class PreviewComponent extends RegisterBasePage {
  private readonly analytics = inject(AnalyticsService);

  protected readonly links = [
    { text: 'Terms & Conditions', link: { ctaLink: `${website}/terms-of-use/` } },
    { text: 'Privacy Policy', link: { ctaLink: `${website}/privacy-policy/` } },
  ];
  protected readonly isClient = this.account.account_type === 'consumer';
  protected readonly consent = this.getConsent();
  protected readonly summary = this.summarise();
  /** The back end's record of the last code that was checked. */
  private readonly voucher = signal(this.account.voucher ?? null);
  readonly form = this.fb.nonNullable.group({
    consent_to_collect_sensitive_information: [false, Validators.requiredTrue],
    opt_in_marketing: [false],
    voucher_code: this.fb.nonNullable.control((this.isClient && this.account.voucher_code) || '', {
      asyncValidators: control => this.voucherValidator(control),
    }),
  });
  private readonly code = toSignal(this.form.controls.voucher_code.valueChanges.pipe(map(code => code.trim())), {
    initialValue: this.form.getRawValue().voucher_code,
  });
  /** In dollars, for the code that stands in the field. */
  protected readonly credit = computed(() => {
    const voucher = this.voucher();
    return voucher?.voucher_code === this.code() ? voucher.amount : undefined;
  });

  constructor() {
    super('preview', inject(ActivatedRoute).snapshot.params['type']);
  }

  /** Whoever comes back to correct the address agrees anew. */
  ionViewWillEnter(): void {
    if (!this.registerService.get().userAlreadyExist) return;
    this.registerService.updateProperties({ userAlreadyExist: undefined });
    this.submitted.set(false);
    this.form.controls.consent_to_collect_sensitive_information.reset();
    this.form.controls.opt_in_marketing.reset();
  }

  protected signUp(): Promise<void> {
    let userAlreadyExist = false;
    return this.submitStep({
      check: () => this.isComplete(),
      save: async () => {
        if (!(await this.isAccepted())) return false;
        const voucher = { voucher: this.voucher(), voucher_code: this.code() };
        this.registerService.updateProperties({ ...this.form.getRawValue(), ...voucher });
        const { status } = await this.registerService.signup(this.registerService.getRegisterUser().getAPIPostData());
        userAlreadyExist = status !== 201;
        return true;
      },
      then: async () => {
        await this.moveOn({ userAlreadyExist });
        this.handleClientSignUpSegmentEvents();
      },
    });
  }

  /** The form drops the question about a code that has changed since. Keyboards put a blank behind a word. */
  private voucherValidator({ value }: AbstractControl<string>): Observable<ValidationErrors | null> {
    const code = value.trim();
    if (!code || code === this.voucher()?.voucher_code) return of(null);
    return timer(pauseInTypingMs).pipe(
      switchMap(() => this.registerService.checkVoucherValidity(code)),
      tap(voucher => this.voucher.set(voucher)),
      map(voucher => (voucher?.voucher_code === code ? null : { voucherInvalid: true })),
    );
  }

  private handleClientSignUpSegmentEvents(): void {
    const { type_of_care, current_funding_source, self_managed_home_care_provider } =
      this.registerService.get().consumer_profile_attributes ?? {};
    if (!this.isClient || type_of_care?.id !== 'Aged Care') return;
    if (current_funding_source?.id === 'Home Care Package' && !self_managed_home_care_provider?.id) {
      this.analytics.track('Client Signed Up', { is_managed_by_partners: false }, SEGMENT_SERVICE);
    }
    if (current_funding_source?.id === 'Waiting For Funding') {
      this.analytics.track('Client Signed Up', { selected_waiting_for_funding: true }, SEGMENT_SERVICE);
    }
  }

  private getConsent(): string {
    return this.isClientNotSelfOrUnder18()
      ? 'I am assisting someone else to sign up and they are OK with me providing their sensitive information to Zelvo to access the Zelvo platform.'
      : 'It’s OK for Zelvo to collect sensitive information about me to access the Zelvo platform.';
  }

  private isClientNotSelfOrUnder18(): boolean {
    const { consumer_profile_attributes: profile, under18 } = this.account;
    return this.isClient && (profile?.participant_relationship !== 'Self' || !!under18);
  }

  private summarise(): { heading: string; lines: string[] }[] {
    const { first_name, last_name, suburb, consumer_profile_attributes, carer_profile_attributes } = this.account;
    const item = (heading: string, ...lines: (string | undefined)[]) => ({
      heading,
      lines: lines.filter(line => line !== undefined),
    });
    return [
      item('Your name', `${first_name} ${last_name}`),
      item('Your postcode', suburb?.address),
      ...(this.isClient
        ? [
            item(
              'You’re seeking',
              consumer_profile_attributes?.type_of_care?.name,
              consumer_profile_attributes?.estimated_weekly_support_hour?.name,
            ),
            item('You want to find support', consumer_profile_attributes?.intent_to_start_receiving_support?.name),
          ]
        : [
            item('You’re seeking', carer_profile_attributes?.target_work_amount?.name),
            item('You want to start work', carer_profile_attributes?.intent_to_start_working?.name),
          ]),
    ].filter(({ lines }) => lines.length);
  }
}
