import { Component, input, output } from '@angular/core';
import type { ListedAgreement } from '@domains/agreements/agreements.service';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';

/** People with whom there are agreements, to tick. Two agreements with one person are two rows with the same tick. */
@Component({
  selector: 'app-people-picker',
  imports: [IonCheckbox, UserAvatarGqlComponent],
  template: `
    @for (agreement of agreements(); track agreement.id) {
      @let person = agreement.otherUser;
      @let isTicked = isChosen()(agreement);
      <ion-checkbox
        alignment="center"
        class="tick-row"
        labelPlacement="start"
        justify="space-between"
        [checked]="isTicked"
        (ionChange)="toggle.emit(agreement)"
      >
        <div class="person">
          <user-avatar-gql [size]="48" [name]="person.fullName" [avatar]="person.avatar" />
          <div>
            <strong>{{ person.fullName }}</strong>
            @if (typeOfCare(); as text) {
              <small>{{ text }}</small>
            }
          </div>
        </div>
      </ion-checkbox>
    }
  `,
  styleUrl: './people-picker.component.scss',
  host: { role: 'group' },
})
export class PeoplePickerComponent {
  readonly agreements = input.required<ListedAgreement[]>();
  readonly isChosen = input.required<(agreement: ListedAgreement) => boolean>();
  readonly typeOfCare = input<string | null>();
  readonly toggle = output<ListedAgreement>();
}
