import { inject, Service } from '@angular/core';
import { Phone } from './phone';

/** What kind of device the app runs on. */
@Service()
export class DeviceService {
  private readonly phone = inject(Phone);

  getDeviceType(): Phone['type'] {
    return this.phone.type;
  }

  getOs(): Phone['os'] {
    return this.phone.os;
  }
}
