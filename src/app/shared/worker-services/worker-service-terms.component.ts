import { Component, computed, inject, input } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '../button/button.component';
import { ViewFormattedEditorTextComponent } from '../formatted-editor-text/view-formatted-editor-text.component';
import type { ServiceInformation } from './service-definitions';

/** Says what a support service is. */
@Component({
  selector: 'app-worker-service-terms',
  imports: [ButtonComponent, IonTitle, IonToolbar, ViewFormattedEditorTextComponent],
  template: `
    <ion-toolbar>
      <ion-title
        ><h2>{{ serviceName() }}</h2></ion-title
      >
      <zelvo-button
        slot="end"
        category="icon-only"
        icon="zv-close"
        ariaLabel="Close"
        color="purple-500"
        (onClick)="dismiss()"
      />
    </ion-toolbar>
    @for (text of texts(); track $index) {
      <app-view-formatted-editor-text [content]="text" />
    }
    <zelvo-button expand="block" (onClick)="dismiss()">I understand</zelvo-button>
  `,
  styles: `
    :host {
      display: block;
      color: var(--zv-grey-500);
    }
    h2 {
      margin-block: 0.75rem;
      hyphens: auto;
    }
    zelvo-button[expand] {
      margin: 0.5rem 1rem 1rem;
    }
  `,
})
export class WorkerServiceTermsComponent {
  private readonly overlays = inject(OverlaysService);

  readonly serviceName = input<string>();
  readonly information = input<ServiceInformation | null>();
  readonly dialog = input<string[] | null>();

  protected readonly texts = computed(() => {
    const { definition, additionalText } = this.information() ?? {};
    return [definition, additionalText, ...(this.dialog() ?? [])].filter(Boolean);
  });

  protected dismiss(): void {
    void this.overlays.closePopover();
  }
}
