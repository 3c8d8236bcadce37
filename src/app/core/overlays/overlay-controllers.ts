import {
  Component,
  createComponent,
  createEnvironmentInjector,
  EnvironmentInjector,
  inject,
  Service,
  ViewEncapsulation,
} from '@angular/core';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { AlertController } from '@ionic/angular/alert-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import { ModalController } from '@ionic/angular/modal-controller';
import { PopoverController } from '@ionic/angular/popover-controller';
import { ToastController } from '@ionic/angular/toast-controller';

/** Brings the look of all overlays along for as long as it lives. */
@Component({
  selector: 'app-overlay-look',
  template: '',
  styleUrl: '../../../theme/overlays.scss',
  encapsulation: ViewEncapsulation.None,
})
class OverlayLook {}

/** The kit's overlays. They weigh as much as a screen, so they are loaded beside it, not before it. */
@Service()
export class OverlayControllers {
  private readonly injector = createEnvironmentInjector(
    [ModalController, PopoverController],
    inject(EnvironmentInjector),
  );

  readonly alerts = inject(AlertController);
  readonly actionSheets = inject(ActionSheetController);
  readonly modals = this.injector.get(ModalController);
  readonly popovers = this.injector.get(PopoverController);
  readonly indicators = inject(LoadingController);
  readonly toasts = inject(ToastController);

  constructor() {
    createComponent(OverlayLook, { environmentInjector: inject(EnvironmentInjector) });
  }
}
