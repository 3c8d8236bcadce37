import { Component, inject } from '@angular/core';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { AccountBasePage } from '@components/accounts/account-base.page';
import { PhoneNumberService } from '@domains/phone-numbers/phone-number.service';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonInput } from '@ionic/angular/ion-input';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { tenDigits } from '@shared/validators/phone-number.validator';

/** The worker's number, and whether it gets text messages. */
@Component({
  selector: 'app-notifications',
  imports: [HeadingComponent, InputComponent, IonCheckbox, IonInput, ReactiveFormsModule, StepFrame],
  templateUrl: './notifications.page.html',
  styles: 'zelvo-heading { margin-top: 1.5rem; }',
})
export class NotificationsPage extends AccountBasePage {
  protected readonly phoneNumbers = inject(PhoneNumberService);

  readonly form;
  protected readonly contactPhone;

  constructor() {
    super('notifications', 'Account');
    this.loadAccountData();
    this.form = this.fb.nonNullable.group({
      contactPhone: [this.user?.contactPhone ?? '', [Validators.required, tenDigits]],
      receiveSms: !!this.user?.receiveSms,
    });
    this.contactPhone = this.form.controls.contactPhone;
  }

  protected override check(): Promise<void> {
    return this.overlays.busy('', () => this.phoneNumbers.markBannedNumber(this.contactPhone));
  }
}
