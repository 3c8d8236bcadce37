import { Component, inject } from '@angular/core';
import { NewGroupService } from '@core/chat/new-group.service';
import { BasePage } from '@core/overlays/base-page';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';

/** Tells a client with several workers that they can all chat together. */
@Component({
  selector: 'app-create-group-eligible-modal',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    ModalBackComponent,
  ],
  template: `
    <ion-header class="ion-no-border">
      <ion-toolbar>
        <ion-buttons slot="end"><app-modal-back icon="zv-close" ariaLabel="close" /></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      <zelvo-heading heading="h2">Chat in a group with your team at the same time</zelvo-heading>
      <p>Get to know each other in and keep track of:</p>
      <ul>
        <li>Changes to schedules</li>
        <li>Plans for future sessions</li>
        <li>Goals and progress</li>
      </ul>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <div class="buttons">
          <zelvo-button expand="block" (onClick)="createGroup()">Ok, got it</zelvo-button>
        </div>
      </ion-toolbar>
    </ion-footer>
  `,
})
export class CreateGroupEligibleModalComponent extends BasePage {
  private readonly groupService = inject(NewGroupService);
  private readonly flight = new SingleFlight();

  constructor() {
    super('CreateGroupEligibleModalComponent');
  }

  protected createGroup(): Promise<void> {
    return this.flight.run(async () => {
      await this.closeModal();
      await this.groupService.openNewGroupModal();
    });
  }
}
