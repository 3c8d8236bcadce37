import { Component, inject, input } from '@angular/core';
import { now } from '@core/dates';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { StorageService } from '@core/storage/storage.service';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import type { NewsItem } from '../in-app-links';
import { educateWorkerModalClosedAt } from './training-reminder';

/** Reminds a worker of the trainings that are still due. Whoever goes to one is reminded again until it is done. */
@Component({
  selector: 'app-educate-support-worker-modal',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent, OpenLinkButtonDirective],
  template: `
    <app-dialog-frame title="Action required" wayOut="none">
      @for (action of educateSupportWorkerActions(); track action.id) {
        <section>
          <div class="row">
            <zelvo-heading heading="h2" headingStyle="h4" icon="zv-checkmark-square" iconColor="purple-400">{{
              action.title
            }}</zelvo-heading>
            <zelvo-button
              category="icon-only"
              color="purple-400"
              icon="chevron-forward-outline"
              zelvoOpenLinkButton
              [ariaLabel]="'Open ' + action.title"
              [link]="action"
              (onActionCompletion)="dismiss()"
            />
          </div>
          <p>{{ action.body }}</p>
        </section>
      }
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="onClose()">Close</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    .row {
      display: flex;
      gap: 0.5rem;
      align-items: start;
    }
    zelvo-heading {
      flex: 1;
    }
  `,
})
export class EducateSupportWorkerModalComponent {
  private readonly storage = inject(StorageService);
  protected readonly dismiss = injectCloseOwnModal();

  readonly educateSupportWorkerActions = input<NewsItem[]>([]);

  protected async onClose(): Promise<void> {
    // Not kept, it only comes back sooner.
    await this.storage.set(educateWorkerModalClosedAt, now().toJSDate().toString()).catch(() => {});
    this.dismiss();
  }
}
