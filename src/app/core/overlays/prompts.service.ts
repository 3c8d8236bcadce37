import { inject, Service } from '@angular/core';
import type { Text } from './markup';
import { type AlertOptions, OverlaysService } from './overlays.service';
import { question } from './plain-alerts';

@Service()
export class PromptsService {
  private readonly overlays = inject(OverlaysService);

  async showConfirmAlert(options: AlertOptions): Promise<void> {
    await this.overlays.alert(options);
  }

  async showBasicConfirmAlert(message: Text, action: () => void, backdropDismiss = true): Promise<void> {
    await this.overlays.alert({ ...question(message, action), backdropDismiss });
  }
}
