import { Component, inject, input } from '@angular/core';
import { now } from '@core/dates';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { StorageService } from '@core/storage/storage.service';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import type { NewsItem } from '../in-app-links';
import { educateWorkerModalClosedAt } from './training-reminder';

/** Reminds a worker of the trainings that are still due. Whoever goes to one is reminded again until it is done. */
@Component({
  selector: 'app-educate-support-worker-modal',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent, IonIcon, OpenLinkButtonDirective],
  template: `
    <app-dialog-frame title="Action required" wayOut="none">
      @for (action of educateSupportWorkerActions(); track action.id) {
        <section>
          <ion-icon name="zv-checkmark-square" aria-hidden="true" />
          <div>
            <zelvo-heading heading="h2" headingStyle="h4">{{ action.title }}</zelvo-heading>
            <p>{{ action.body }}</p>
          </div>
          <ion-icon name="chevron-forward-outline" aria-hidden="true" />
          <button
            type="button"
            zelvoOpenLinkButton
            [attr.aria-label]="'Open ' + action.title"
            [link]="action"
            (onActionCompletion)="dismiss()"
          ></button>
        </section>
      }
      <div class="buttons">
        <zelvo-button category="outline" expand="block" size="large" (onClick)="onClose()">Close</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    section {
      position: relative;
      display: flex;
      gap: 0.75rem;
      padding: 1rem;
      border-radius: 0.5rem;
      background: var(--zv-cream-50);

      + section {
        margin-top: 0.75rem;
      }

      > div {
        flex: 1;
        min-width: 0;
      }
    }
    ion-icon {
      flex: none;
      width: 1.5rem;
      height: 1lh;
      color: var(--zv-grey-400);
    }
    zelvo-heading {
      margin: 0;
    }
    p {
      margin: 0.25rem 0 0;
    }
    /* The whole card. */
    button {
      position: absolute;
      inset: 0;
      border: 0;
      border-radius: inherit;
      background: none;
      cursor: pointer;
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
