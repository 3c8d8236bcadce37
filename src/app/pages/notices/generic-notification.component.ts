import { Component, inject, input } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { UtilityService } from '@core/overlays/utility.service';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { ViewFormattedEditorTextComponent } from '@shared/formatted-editor-text/view-formatted-editor-text.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/** One way on from the message: into the app, or else out of it. */
export interface NotificationAction {
  title: string;
  color?: string;
  /** A path inside the app. */
  internal_link?: string;
  external_link?: string;
}

/** `title` and `message` may carry markup. */
export interface GenericNotificationItem {
  title?: string;
  message?: string;
  actions?: NotificationAction[];
}

/** A message that the back end composed as a whole. */
@Component({
  selector: 'app-generic-notification',
  imports: [ButtonComponent, HeadingComponent, IonContent, ViewFormattedEditorTextComponent],
  templateUrl: './generic-notification.component.html',
  styleUrl: './generic-notification.component.scss',
})
export class GenericNotificationComponent {
  private readonly utility = inject(UtilityService);
  private readonly navController = inject(NavController);
  protected readonly close = injectCloseOwnModal();

  readonly item = input.required<GenericNotificationItem>();

  protected async buttonClick({ internal_link, external_link }: NotificationAction): Promise<void> {
    await this.close();
    if (internal_link) await this.navController.navigateForward(internal_link);
    else if (external_link) await this.utility.openExternalLink(external_link);
  }
}
