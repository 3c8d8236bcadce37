/*
 * Shows an agreement's status as a chip. The raw status goes through separate pipes for the
 * colour, the icon and the label, and the label is put in title case last. So "agreement_amended"
 * becomes "Changes Pending" on "blue-50", and no icon is drawn because that colour has none.
 */
import { Component, input } from '@angular/core';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonIcon } from '@shared/icons/icon.component';
import { TitleCasePipe } from '../words/title-case.pipe';
import { AgrStatusMapPipe } from './agr-status-map.pipe';
import { AgreementStatusChipIconPipe } from './agreement-status-chip-icon.pipe';
import { AgreementStatusColorPipe } from './agreement-status-color.pipe';

@Component({
  selector: 'app-agreement-status-chip',
  imports: [AgreementStatusChipIconPipe, AgreementStatusColorPipe, AgrStatusMapPipe, IonChip, IonIcon, TitleCasePipe],
  template: `
    <ion-chip [color]="agreementStatus() | agreementStatusColor">
      @if (agreementStatus() | agreementStatusChipIcon; as icon) {
        <ion-icon aria-hidden="true" [name]="icon" />
      }
      {{ agreementStatus() | agrStatusMap | titleCase }}
    </ion-chip>
  `,
})
export class AgreementStatusChipComponent {
  readonly agreementStatus = input<string | null>();
}
