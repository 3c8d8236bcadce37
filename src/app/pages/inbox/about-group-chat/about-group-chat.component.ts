import { Component, inject } from '@angular/core';
import { NewGroupService } from '@core/chat/new-group.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';

/** Tells clients once what a group is good for. */
@Component({
  selector: 'app-about-group-chat',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    ModalBackComponent,
    UserAvatarGqlComponent,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><app-modal-back /></ion-buttons>
        <ion-title><h1>About group chat</h1></ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      <zelvo-heading heading="h2" color="purple-500">Chat in a group with your team at the same time</zelvo-heading>
      <p>Get to know each other in and keep track of:</p>
      <ul>
        <li>Changes to schedules</li>
        <li>Plans for future sessions</li>
        <li>Goals and progress</li>
      </ul>
      <hr />
      <figure>
        <user-avatar-gql name="Margaret" [size]="24" />
        <div>
          <blockquote>
            ‘Talking in a group with my workers saves me a lot of time and everyone is across the latest schedule and
            progress’.
          </blockquote>
          <figcaption>Margaret, client.</figcaption>
        </div>
      </figure>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <div class="buttons">
          <zelvo-button category="outline" expand="block" (onClick)="dismiss()">Close</zelvo-button>
          <zelvo-button expand="block" throttleTime="900" (onClick)="createGroup()">Create group</zelvo-button>
        </div>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    hr {
      margin-block: 1rem;
      border-top: 1px solid var(--zv-grey-100);
    }
    figure {
      display: flex;
      gap: 0.75rem;
      margin: 0;
    }
    blockquote {
      margin: 0 0 0.25rem;
    }
    figcaption {
      color: var(--zv-grey-400);
    }
  `,
})
export class AboutGroupChatComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly newGroupService = inject(NewGroupService);

  protected dismiss(): Promise<boolean> {
    return this.overlays.closeModal();
  }

  protected async createGroup(): Promise<void> {
    await this.dismiss();
    await this.newGroupService.openNewGroupModal();
  }
}
