import { Component, inject } from '@angular/core';
import { NewGroupService } from '@domains/chat/new-group.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/** Tells clients once what a group is good for. */
@Component({
  selector: 'app-about-group-chat',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent, UserAvatarGqlComponent],
  template: `
    <app-dialog-frame title="About group chat">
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
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="dismiss()">Close</zelvo-button>
        <zelvo-button expand="block" throttleTime="900" (onClick)="createGroup()">Create group</zelvo-button>
      </div>
    </app-dialog-frame>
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
  private readonly newGroupService = inject(NewGroupService);
  protected readonly dismiss = injectCloseOwnModal();

  protected async createGroup(): Promise<void> {
    await this.dismiss();
    await this.newGroupService.openNewGroupModal();
  }
}
