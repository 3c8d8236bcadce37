import { Directive, inject } from '@angular/core';
import { FormBuilder } from '@angular/forms';
import { Subject } from 'rxjs';
import { SingleFlight } from '../util/single-flight';
import type { Text } from './markup';
import { injectCloseOwnModal } from './own-modal';
import { notice, question, success } from './plain-alerts';
import { type AlertOptions, type Dismissal, OverlaysService } from './overlays.service';

type Action = () => void;

export interface ConfirmationPopoverProps {
  header: { text: string; level?: string; icon?: string };
  /** A paragraph each. */
  description: string[];
  /** A handler closes the popover itself, through `closePopover` of the overlays; what it hands over is the result. */
  buttons: { text: string; type?: string; handler: (event?: unknown) => unknown }[];
}

/** The base of screens and modals: the overlays with the app's common texts, and the moment of leaving. */
@Directive()
export abstract class BasePage {
  protected readonly overlays = inject(OverlaysService);
  protected readonly fb = inject(FormBuilder);
  pageName = '';

  /** Emits once, when the page is left for the first time. */
  protected readonly unsubscribe = new Subject<void>();
  private readonly asking = new SingleFlight();
  private readonly closeOwnModal = injectCloseOwnModal();

  /** Some screens still hand over a name. The injector, which makes those without a constructor, knows none. */
  constructor(name?: string);
  constructor() {}

  ionViewDidLeave(): void {
    this.unsubscribe.next();
    this.unsubscribe.complete();
  }

  async showAlert(header: string, message: Text, action?: Action): Promise<HTMLIonAlertElement> {
    return (await this.overlays.alert(notice(header, message, action))).element;
  }

  async confirmAlert(
    message: Text,
    action: Action,
    buttons?: AlertOptions['buttons'],
    header?: string | null,
    backdropDismiss?: boolean | null,
  ): Promise<void> {
    const usual = question(message, action);
    await this.overlays.alert({
      ...usual,
      header: header || usual.header,
      buttons: buttons ?? usual.buttons,
      backdropDismiss: backdropDismiss !== false,
    });
  }

  /** Closes the modal that holds this page. */
  closeModal(data: unknown = null): Promise<boolean> {
    return this.closeOwnModal(data);
  }

  async showOkAlert(message: Text, kind?: string, action?: Action): Promise<void> {
    await this.overlays.alert(success(message, kind, action));
  }

  async showErrorAlert(message: Text, action?: Action): Promise<void> {
    await this.showAlert('Error', message, action);
  }

  /** The result is that of the popover, as its handlers gave it. */
  showConfirmationPopover(
    props: ConfirmationPopoverProps,
    onDismiss?: (result: Dismissal) => void,
    backdropDismiss = true,
  ): Promise<void> {
    return this.asking.run(async () => {
      const { ConfirmationPopoverComponent } = await import('@shared/popovers/confirmation-popover.component');
      const popover = await this.overlays.popover({
        component: ConfirmationPopoverComponent,
        componentProps: { props },
        translucent: true,
        backdropDismiss,
      });
      if (onDismiss) void popover.closed.then(onDismiss);
    });
  }
}
