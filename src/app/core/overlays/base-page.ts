import { Directive, inject } from '@angular/core';
import { FormBuilder, type FormControl, FormGroup, type ValidatorFn } from '@angular/forms';
import { environment } from '@env';
import { Subject } from 'rxjs';
import { SingleFlight } from '../util/single-flight';
import type { Text } from './markup';
import { type AlertOptions, type Dismissal, type OpenOverlay, OverlaysService } from './overlays.service';

type Action = () => void;
type ControlMap = Record<string, [value?: unknown, validators?: ValidatorFn | ValidatorFn[]]>;

export interface ConfirmationPopoverProps {
  header: { text: string; level?: string; icon?: string };
  /** A paragraph each. */
  description: string[];
  /** A handler closes the popover itself, through `closePopover` of the overlays; what it hands over is the result. */
  buttons: { text: string; type?: string; handler: (event?: unknown) => unknown }[];
}

const okButton = (action?: Action) => ({ text: 'Ok', handler: () => void action?.() });

/** The base of screens and modals: the overlays with the app's common texts, and the moment of leaving. */
@Directive()
export abstract class BasePage {
  protected readonly overlays = inject(OverlaysService);
  protected readonly fb = inject(FormBuilder);

  /** Emits once, when the page is left for the first time. */
  protected readonly unsubscribe = new Subject<void>();
  protected loading?: OpenOverlay;
  private readonly asking = new SingleFlight();

  constructor(public pageName: string) {}

  ionViewDidLeave(): void {
    this.unsubscribe.next();
    this.unsubscribe.complete();
  }

  async showAlert(header: string, message: Text, action?: Action): Promise<HTMLIonAlertElement> {
    return (await this.overlays.alert({ header, message, buttons: [okButton(action)] })).element;
  }

  async confirmAlert(
    message: Text,
    action: Action,
    buttons?: AlertOptions['buttons'],
    header = 'Confirmation',
    backdropDismiss?: boolean | null,
  ): Promise<void> {
    await this.overlays.alert({
      header,
      message,
      backdropDismiss: backdropDismiss !== false,
      buttons: buttons ?? [{ text: 'Cancel' }, okButton(action)],
    });
  }

  async showLoading(message?: Text): Promise<void> {
    this.loading = await this.overlays.indicator(message);
  }

  async hideLoading(): Promise<void> {
    await this.loading?.dismiss();
  }

  closeModal(data: unknown = null): Promise<boolean> {
    return this.overlays.closeModal(data);
  }

  async showOkAlert(message: Text, kind?: string, action?: Action): Promise<void> {
    await (await this.okAlert(message, kind, action)).present();
  }

  /** An empty message stands for a failure about which the person has been told already. */
  async showErrorAlert(message: Text, action?: Action): Promise<void> {
    if (message !== '') await (await this.errorAlert(message, action)).present();
  }

  /** The result is that of the popover, as its handlers gave it. */
  showConfirmationPopover(props: ConfirmationPopoverProps, onDismiss?: (result: Dismissal) => void): Promise<void> {
    return this.asking.run(async () => {
      const { ConfirmationPopoverComponent } = await import('@shared/popovers/confirmation-popover.component');
      const popover = await this.overlays.popover({
        component: ConfirmationPopoverComponent,
        componentProps: { props },
        translucent: true,
      });
      if (onDismiss) void popover.closed.then(onDismiss);
    });
  }

  okAlert(message: Text, kind?: string, action?: Action): Promise<HTMLIonAlertElement> {
    const isTestSms = environment.environmentName !== 'production' && kind === 'SMS';
    return this.overlays.createAlert({
      header: isTestSms ? 'Check your mobile phone' : 'Success',
      message,
      buttons: [okButton(action)],
    });
  }

  errorAlert(message: Text, action?: Action): Promise<HTMLIonAlertElement> {
    return this.overlays.createAlert({ header: 'Error', message, buttons: [okButton(action)] });
  }

  /** Adds controls to a nested group, which is made when it isn't there; a control that is there stays. */
  addFormGroupControls(form: FormGroup, groupName: string, controls: ControlMap): void {
    const group = form.get(groupName);
    if (!(group instanceof FormGroup)) return form.addControl(groupName, this.fb.group(controls));
    for (const [name, [value, validators]] of Object.entries(controls)) {
      group.addControl(name, this.fb.control(value, validators) as FormControl);
    }
  }
}
