import { Component } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ConfirmationBoxComponent } from './confirmation-box.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { InfoNoteComponent } from './info-note.component';
import { InputComponent } from '@shared/input/input.component';
import { acceptanceControl, digitsControl, WalletDestinationDialog } from './wallet-destination';

@Component({
  selector: 'app-tax-and-super-sync-setup-super-wallet-dialog',
  imports: [
    ButtonComponent,
    ConfirmationBoxComponent,
    DialogFrameComponent,
    HeadingComponent,
    InfoNoteComponent,
    InputComponent,
    IonInput,
    ReactiveFormsModule,
  ],
  templateUrl: './setup-super-wallet-dialog.component.html',
  styleUrl: './wallet-destination.scss',
})
export class TaxAndSuperSyncSetupSuperWalletDialogComponent extends WalletDestinationDialog {
  protected readonly form = new FormGroup({
    accountNumber: digitsControl(),
    bsbNumber: digitsControl(/^\d{6}$/),
    acceptTermsAndConditions: acceptanceControl(),
    reference: new FormControl('', { nonNullable: true }),
  });
  protected readonly changes = toSignal(this.form.events);

  protected destination() {
    const { accountNumber, bsbNumber, reference } = this.form.getRawValue();
    return { accountNumber, bsbNumber, reference };
  }
}
