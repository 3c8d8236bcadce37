import { inject, Service } from '@angular/core';
import { environment } from '@env';
import { describeFailure } from '../api';
import { Phone } from '../device/phone';
import { type OpenOverlay, OverlaysService } from '../overlays/overlays.service';
import { SingleFlight } from '../util/single-flight';
import { AppUpdateProvider } from './app-update.provider';

/** Keeps the app up to date: offers new versions of the stores, and installs new bundles of the app by itself. */
@Service()
export class AppUpdates {
  private readonly phone = inject(Phone);
  private readonly overlays = inject(OverlaysService);
  private readonly appUpdateProvider = inject(AppUpdateProvider);
  private readonly storeCheck = new SingleFlight();
  private readonly channel = environment.channel;
  private updateInProgress = false;
  private loader?: OpenOverlay<unknown, HTMLIonLoadingElement>;

  constructor() {
    // With the root component, before anything waits for the network: on a slow one the word would come too late.
    this.phone.updates
      .confirm()
      .catch(failure => console.error('The bundle could not be confirmed: ' + describeFailure(failure)));
  }

  async check(): Promise<void> {
    await this.storeCheck.run(() => this.checkStoreVersion());
    if (this.phone.isNative) await this.updateBundle();
  }

  private async checkStoreVersion(): Promise<void> {
    try {
      const answer = await this.appUpdateProvider.process();
      if (answer.latest_version === this.appUpdateProvider.latestVersion) return;
      if (answer.update_available) {
        const { UpdatingComponent } = await import('@pages/notices/updating.component');
        await this.overlays.modal({
          component: UpdatingComponent,
          componentProps: { data: answer },
          cssClass: 'fullpage-modal',
          canDismiss: !answer.force_update,
        });
      }
      this.appUpdateProvider.latestVersion = answer.latest_version;
    } catch (failure) {
      console.error('The version check failed: ' + describeFailure(failure));
    }
  }

  /** What fails is tried again at the next resume. So is what would empty a field in which somebody writes. */
  private async updateBundle(): Promise<void> {
    if (this.updateInProgress) return;
    this.updateInProgress = true;
    const { updates } = this.phone;
    try {
      await updates.configure(this.channel);
      if (!(await updates.isAvailable()) || document.querySelector('.ng-dirty')) return;
      this.loader = await this.overlays.indicator('Updating Please wait...');
      await updates.download(percent => this.tell(`Keep app open to download updates. ${100 - percent}% remaining...`));
      await updates.extract(percent => this.tell(`Installing updates. ${100 - percent}% remaining...`));
      await updates.reload();
    } catch (failure) {
      console.error('The live update failed: ' + describeFailure(failure));
    } finally {
      this.updateInProgress = false;
      await this.loader?.dismiss();
      this.loader = undefined;
    }
  }

  private tell(message: string): void {
    if (this.loader) this.loader.element.message = message;
  }
}
