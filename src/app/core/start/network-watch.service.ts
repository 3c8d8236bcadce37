import { inject, Service } from '@angular/core';
import { EMPTY, switchMap, tap, timer } from 'rxjs';
import { Phone } from '../device/phone';
import { type OpenOverlay, OverlaysService } from '../overlays/overlays.service';
import { noConnection } from '../overlays/texts';

const calmAfterReturnMs = 3000;

/** Tells the person while the network is gone. */
@Service()
export class NetworkWatch {
  private readonly phone = inject(Phone);
  private readonly overlays = inject(OverlaysService);
  private networkAlert?: Promise<OpenOverlay>;

  isNetworkConnected = false;

  start(): void {
    this.phone.network$
      .pipe(
        tap(isConnected => (this.isNetworkConnected = isConnected)),
        tap(isConnected => isConnected || void this.openAlert()),
        switchMap(isConnected => (isConnected ? timer(calmAfterReturnMs) : EMPTY)),
      )
      .subscribe(() => void this.closeAlert());
  }

  private async openAlert(): Promise<void> {
    if (this.networkAlert) return;
    const opening = (this.networkAlert = this.overlays.alert({
      header: 'Connection lost',
      message: noConnection,
      backdropDismiss: false,
    }));
    try {
      await (
        await opening
      ).closed;
    } catch (failure) {
      console.error('The notice about the lost network could not be shown:', failure);
    }
    if (this.networkAlert === opening) this.networkAlert = undefined;
  }

  private async closeAlert(): Promise<void> {
    const opening = this.networkAlert;
    this.networkAlert = undefined;
    await (await opening)?.dismiss();
  }
}
