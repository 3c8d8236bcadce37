import { Component, inject, signal } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { ShownRecord } from '@core/lists/shown-record';
import { ServicesProvider } from '@core/rest/services-provider';
import { AuthService } from '@core/session';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { type AvatarUser, UserAvatarComponent } from '@shared/avatars/user-avatar.component';
import { DateTextPipe } from '@shared/date-text/date-text.pipe';
import { HeadingComponent } from '@shared/heading/heading.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';

interface DigitalId extends AvatarUser {
  name: string;
  address: string;
  /** As it is to be shown. */
  first_approval: string;
  accepted_agreements: { consumer: AvatarUser & { type_of_care: string }; participant_location: string }[];
  verification_badges: { icon: string; name: string; date_description?: string; date?: string }[];
}

/** The card that an approved worker can show to clients: who they are, whom they support and what was verified. */
@Component({
  selector: 'app-zelvo-id',
  imports: [
    DateTextPipe,
    HeadingComponent,
    IonBackButton,
    IonButtons,
    IonChip,
    IonContent,
    IonHeader,
    IonProgressBar,
    IonTitle,
    IonToolbar,
    TitleCasePipe,
    UserAvatarComponent,
  ],
  templateUrl: './zelvo-id.page.html',
  styleUrl: './zelvo-id.page.scss',
})
export class ZelvoIdPage {
  private readonly auth = inject(AuthService);
  private readonly servicesProvider = inject(ServicesProvider);

  protected readonly logo = brandImage('zelvo-digital.png');
  private readonly id = new ShownRecord(async () => {
    const { attributes } = await this.servicesProvider.getZelvoDigitalId<DigitalId>(this.auth.getUser()!.custom.id);
    return attributes;
  });
  protected readonly profile = this.id.value;
  protected readonly profileRetrieving = signal(false);

  async ionViewDidEnter(): Promise<void> {
    this.profileRetrieving.set(true);
    await this.id.refresh();
    this.profileRetrieving.set(false);
  }
}
