import { Component, inject } from '@angular/core';
import { IonBadge } from '@ionic/angular/ion-badge';
import { IonChip } from '@ionic/angular/ion-chip';
import { UserAvatarComponent } from '@shared/avatars/user-avatar.component';
import { SharedModule } from '@shared/shared.module';
import {
  avatarGqlObject,
  avatarObject,
  avatarObjectDefaultAvatar,
  avatarObjectWithInitials,
  avatarSizes,
} from '../demo-data';
import { DeveloperHandbookComponent } from '../developer-handbook.component';

@Component({
  selector: 'app-avatar-section',
  imports: [IonBadge, IonChip, SharedModule, UserAvatarComponent],
  templateUrl: './avatar.section.html',
  styles: `
    .sizes {
      display: flex;
      flex-wrap: wrap;
      gap: 1rem;
    }
    .sizes > div {
      display: flex;
      flex-direction: column;
      gap: 2rem;
      align-items: center;
    }
    .wide {
      width: 126px;
    }
  `,
})
export default class AvatarSection {
  protected readonly page = inject(DeveloperHandbookComponent);
  protected readonly sizes = avatarSizes;
  protected readonly gqlPerson = avatarGqlObject;
  protected readonly person = avatarObject;
  protected readonly anonymousPerson = avatarObjectDefaultAvatar;
  protected readonly personWithInitials = avatarObjectWithInitials;
}
