import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { PaymentOfferSuspensionComponent } from '@components/payment-offer/payment-offer-suspension.component';
import { AccountService } from '@core/account/account.service';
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

  protected readonly account = new ShownRecord(() => this.accountService.account(this.accountService.isOutdated));
  protected readonly radezuvUveOptedIn = new FormControl(false, { nonNullable: true });
  protected readonly isOn = toSignal(this.radezuvUveOptedIn.valueChanges, { initialValue: false });

  constructor() {
    void this.open();
  }

  protected readonly open = async () => {
    await this.account.load();
    this.radezuvUveOptedIn.setValue(this.account.value()?.radezuvUveOffer?.status === 'opted_in');
  };

  /** The switch stays where the back end has confirmed it. */
  protected async onRadezuvUveOptedInChange(isOn: boolean): Promise<void> {
    this.radezuvUveOptedIn.disable();
    this.accountService.isOutdated = true; // also before the back end says so
    const status = isOn ? 'opted_in' : 'opted_out';
    const change = { userAttributes: { radezuvUveOfferAttributes: { status } } };
    try {
      await this.account.answer(
        () => this.profileBuildingService.updateProfileBuildingDetails(change),
        user => user?.radezuvUveOffer?.status === status,
      );
      if (!this.ownPage.isOnTop()) return;
      void this.overlays.alert({ ...answers[isOn ? 'on' : 'off'], mood: 'success', buttons: ['Got it'] });
    } catch (failure) {
      this.radezuvUveOptedIn.setValue(!isOn);
      void this.overlays.tellFailure(failure);
    } finally {
      this.radezuvUveOptedIn.enable();
    }
  }

  protected openArticle(): void {
    void this.utility.openExternalLink(`${AppConfig.links.website}/newsroom/zelvo-10-day-payments/`);
  }

  protected close(): void {
    void this.navController.navigateBack('/accounts/billingpayment');
  }
}
