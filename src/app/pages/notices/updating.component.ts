import { Component, computed, inject, input } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { DeviceService } from '@core/device/device.service';
import { UtilityService } from '@core/overlays/utility.service';
import type { AppVersion } from '@core/rest/services-provider';
import { IonIcon } from '@shared/icons/icon.component';
import { AriaHiddenDirective } from '@shared/aria-hidden/aria-hidden.directive';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/** Offers the newest version of the app. A forced update leaves no way around it. */
@Component({
  selector: 'app-updating',
  imports: [DialogFrameComponent, AriaHiddenDirective, ButtonComponent, HeadingComponent, IonIcon],
  templateUrl: './updating.component.html',
  styles: `
    ul {
      margin: 0;
      padding: 0;
      list-style: none;
    }
  `,
})
export class UpdatingComponent {
  private readonly deviceService = inject(DeviceService);
  private readonly utilityService = inject(UtilityService);

  readonly data = input.required<AppVersion>();

  protected readonly changes = computed(() => this.data().changes ?? []);
  protected readonly forceUpdate = computed(() => this.data().force_update);
  protected readonly iosLink = AppConfig.links.appStore;
  protected readonly androidLink = AppConfig.links.googlePlay;

  protected openStore(): Promise<void> {
    return this.utilityService.openExternalLink(this.deviceService.getOs() === 'ios' ? this.iosLink : this.androidLink);
  }
}
