import { inject, Service } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { CameraRefusedError, Phone } from '@core/device/phone';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';

@Service()
export class FileService {
  private readonly phone = inject(Phone);
  private readonly overlays = inject(OverlaysService);

  /** Takes a picture with the phone's camera. Rejects when there is none, of which the person knows by then. */
  async getPicture(): Promise<File> {
    try {
      return await this.resolveFile(await this.overlays.busy('Loading...', () => this.phone.takePhoto()));
    } catch (failure) {
      if (failure instanceof CameraRefusedError) {
        await this.overlays.alert(
          notice(
            'Access to camera is currently denied',
            `To allow “${AppConfig.brand.name}” to access the camera, please update this in settings`,
          ),
        );
      }
      throw failure;
    }
  }

  /** The picture at an address of the phone, in memory. */
  private async resolveFile(address: string): Promise<File> {
    const answer = await fetch(address);
    if (!answer.ok) throw new Error('not a file');
    const content = await answer.blob();
    return new File([content], address.split('/').at(-1)!, { type: content.type });
  }
}
