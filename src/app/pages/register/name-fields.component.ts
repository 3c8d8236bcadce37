import { Component, input } from '@angular/core';
import type { FormControl } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { PersonNameDirective } from '@shared/forms/person-name.directive';
import { InputComponent } from '@shared/input/input.component';
import { ReactiveFormsModule } from '@angular/forms';

/** First and last name of a person: of the account holder, or of whoever receives support. */
@Component({
  selector: 'app-name-fields',
  imports: [InputComponent, IonInput, PersonNameDirective, ReactiveFormsModule],
  templateUrl: './name-fields.component.html',
})
export class NameFieldsComponent {
  readonly firstName = input.required<FormControl<string>>();
  readonly lastName = input.required<FormControl<string>>();
  /** The phone may fill in the names of its owner. */
  readonly isOwnName = input(false);
}
