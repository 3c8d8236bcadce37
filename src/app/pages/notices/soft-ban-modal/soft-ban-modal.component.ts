import { Component, inject } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { UtilityService } from '@core/overlays/utility.service';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';

const { links, support } = AppConfig;

/** Tells a restricted person what is closed to them, why, and whom to ask. */
@Component({
  selector: 'app-soft-ban-modal',
  imports: [ButtonComponent, DialogFrameComponent],
  templateUrl: './soft-ban-modal.component.html',
  // Each link belongs to the words above it.
  styles: 'p { margin-block-end: 0 }',
})
export class SoftBanModalComponent {
  private readonly utilityService = inject(UtilityService);
  protected readonly close = injectCloseOwnModal();
  protected readonly email = support.trustAndSafetyEmail;

  protected openTerms(): void {
    void this.utilityService.openExternalLink(`${links.website}/terms-of-use/#anti-avoidance`);
  }

  protected writeEmail(): void {
    void this.utilityService.openExternalLink(`mailto:${this.email}`);
  }
}
