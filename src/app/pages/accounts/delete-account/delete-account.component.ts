import { Component, inject } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { AppConfig } from '@core/config/app-config';
import { type Markup, markup } from '@core/overlays/markup';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { environment } from '@env';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import { firstValueFrom } from 'rxjs';

const brand = AppConfig.brand.name;

/** Explains what a deletion means, and carries it out. Closes with true when the account is gone. */
@Component({
  selector: 'app-delete-account',
  imports: [BannerComponent, ButtonComponent, DialogFrameComponent, HeadingComponent, OpenLinkButtonDirective],
  templateUrl: './delete-account.component.html',
  styles: `
    zelvo-banner {
      margin: 1rem 0;
    }
  `,
})
export class DeleteAccountComponent {
  private readonly accountService = inject(AccountService);
  private readonly overlays = inject(OverlaysService);
  private readonly closeModal = injectCloseOwnModal();
  private readonly deleting = new SingleFlight();

  protected readonly brand = brand;
  protected readonly isWorker = inject(AuthService).userIs('carer');
  protected readonly billing = { ctaLink: `${environment.webAppUrl}/billing` };

  protected async close(): Promise<void> {
    await this.closeModal();
  }

  protected checkForQualifyForDeleteAccount(): Promise<void> {
    return this.deleting.run(async () => {
      const status = await this.overlays.busy('', () =>
        firstValueFrom(this.accountService.checkCanDeleteAccount(), { defaultValue: undefined }),
      );
      if (!status) return;
      if (status.canDelete) await this.deleteAccountConfirmation();
      else await this.openInfoAlertForDeleteNotAllowed(refusal(status.reasons));
    });
  }

  private async openInfoAlertForDeleteNotAllowed(message: Markup): Promise<void> {
    await this.overlays.alert({
      header: 'Your account cannot be deleted.',
      message,
      buttons: [{ text: 'OK' }],
      backdropDismiss: false,
    });
  }

  private async deleteAccountConfirmation(): Promise<void> {
    const isSure = await this.overlays.ask({
      header: 'Are you sure?',
      message: markup`
        <p>Deleting your account will:</p>
        <ul>
          <li>Remove your account and permanently delete your personal information</li>
          <li>Delete all billing and payments information which you may require at the end of the financial year</li>
        </ul>
        <p>This can’t be undone, you’ll need to reapply and pay for a police check if you want to use ${brand} again in the future.</p>`,
      no: 'CANCEL',
      yes: 'DELETE ACCOUNT',
      backdropDismiss: false,
    });
    if (!isSure) return;
    try {
      await this.overlays.busy('', () => this.accountService.deleteUser());
    } catch (failure) {
      const words = { header: 'Delete account', message: 'Something went wrong, please try again later.' };
      await this.overlays.tellFailure(failure, words);
      return;
    }
    await this.closeModal(true);
  }
}

/** The reasons are the back end's own words. */
function refusal(reasons?: string[] | null): Markup {
  const items = (reasons ?? []).reduce((list, reason) => markup`${list}<li>${reason}</li>`, markup``);
  return markup`We are unable to delete your account at this time.${
    reasons?.length
      ? markup`<p>The following outstanding items need to be finalised:</p><ul>${items}</ul>`
      : markup`<br />`
  }Please try again later.`;
}
