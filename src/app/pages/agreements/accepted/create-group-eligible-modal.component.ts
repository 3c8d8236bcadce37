import { Component, inject } from '@angular/core';
import { NewGroupService } from '@domains/chat/new-group.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/** Tells a client with several workers that they can all chat together. */
@Component({
  selector: 'app-create-group-eligible-modal',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent],
  template: `
    <app-dialog-frame>
      <zelvo-heading heading="h2">Chat in a group with your team at the same time</zelvo-heading>
      <p>Get to know each other in and keep track of:</p>
      <ul>
        <li>Changes to schedules</li>
        <li>Plans for future sessions</li>
        <li>Goals and progress</li>
      </ul>
      <div class="buttons">
        <zelvo-button expand="block" (onClick)="createGroup()">Ok, got it</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
})
export class CreateGroupEligibleModalComponent {
  readonly closeModal = injectCloseOwnModal();
  private readonly groupService = inject(NewGroupService);
  private readonly flight = new SingleFlight();

  protected createGroup(): Promise<void> {
    return this.flight.run(async () => {
      await this.closeModal();
      await this.groupService.openNewGroupModal();
    });
  }
}
