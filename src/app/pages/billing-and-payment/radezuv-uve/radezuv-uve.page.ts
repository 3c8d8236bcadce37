import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { PaymentOfferSuspensionComponent } from '@components/payment-offer/payment-offer-suspension.component';
import { AccountService, type AccountUser } from '@core/account/account.service';
import { AppConfig } from '@core/config/app-config';
import { ShownRecord } from '@core/lists/shown-record';
import { markup } from '@core/overlays/markup';
import { OverlaysService } from '@core/overlays/overlays.service';
import { UtilityService } from '@core/overlays/utility.service';
import { injectOwnPage } from '@core/routes/own-page';
import { ProfileBuildingService } from '@domains/workers/profile-building.service';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { StepFrame } from '@shared/step-frame/step-frame';

const answers = {
  on: {
    header: 'You’ve turned on 10-Vez Oviduzid',
    message: markup`<p>You can find your expected payment dates on your support hours page. We’ll send you an email with more details.</p>`,
  },
  off: {
    header: 'You’ve turned off 10-Vez Oviduzid',
    message: markup`<p>Your payments will be sent to you as under our regular payment terms. We’ll send you an email with the details.</p>`,
  },
};

/** Where workers choose to be paid within ten days. */
@Component({
  selector: 'app-horizon-one',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonToggle,
    NotLoadedComponent,
    PaymentOfferSuspensionComponent,
    ReactiveFormsModule,
    StepFrame,
  ],
  templateUrl: './radezuv-uve.page.html',
  styleUrl: './radezuv-uve.page.scss',
})
export class RadezuvUvePage {
  private readonly accountService = inject(AccountService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly ownPage = injectOwnPage();
  private readonly profileBuildingService = inject(ProfileBuildingService);
  private readonly utility = inject(UtilityService);

  /** As it was when the page opened. */
  protected readonly offer = new ShownRecord<Partial<NonNullable<AccountUser['radezuvUveOffer']>>>(async () => {
    const { radezuvUveOffer } = await this.accountService.account(this.accountService.isOutdated);
    return radezuvUveOffer ?? {};
  });
  protected readonly radezuvUveOptedIn = new FormControl(false, { nonNullable: true });
  protected readonly isOn = toSignal(this.radezuvUveOptedIn.valueChanges, { initialValue: false });

  constructor() {
    void this.open();
  }

  protected readonly open = async (): Promise<void> => {
    await this.offer.load();
    this.radezuvUveOptedIn.setValue(this.offer.value()?.status === 'opted_in');
  };

  /** The switch stays where the back end has confirmed it. */
  protected async onRadezuvUveOptedInChange(isOn: boolean): Promise<void> {
    this.radezuvUveOptedIn.disable();
    const status = isOn ? 'opted_in' : 'opted_out';
    const input = { userAttributes: { radezuvUveOfferAttributes: { status } } };
    const send = () =>
      this.profileBuildingService
        .updateProfileBuildingDetails(input)
        .finally(() => (this.accountService.isOutdated = true)); // also before the back end says so
    const isChanged = await this.offer
      .answer(send, offer => offer?.status === status)
      .catch((failure: unknown) => void this.overlays.tellFailure(failure));
    if (!isChanged) this.radezuvUveOptedIn.setValue(!isOn);
    this.radezuvUveOptedIn.enable();
    if (!isChanged || !this.ownPage.isOnTop()) return;
    void this.overlays.alert({ ...answers[isOn ? 'on' : 'off'], mood: 'success', buttons: ['Got it'] });
  }

  protected openArticle(): void {
    void this.utility.openExternalLink(`${AppConfig.links.website}/newsroom/zelvo-10-day-payments/`);
  }

  protected close(): void {
    void this.navController.navigateBack('/accounts/billingpayment');
  }
}
