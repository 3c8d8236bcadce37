import { Component, inject } from '@angular/core';
import { UtilityService } from '@core/overlays/utility.service';
import { parseUrl } from '@core/util/parse-url';
import { ViewFormattedEditorTextComponent } from '@shared/formatted-editor-text/view-formatted-editor-text.component';
import { IonIcon } from '@shared/icons/icon.component';
import { MessageCard } from './message-card';

/** A text with a page of the web to go on with. */
@Component({
  selector: 'app-link-card',
  imports: [IonIcon, ViewFormattedEditorTextComponent],
  template: `
    <div class="card">
      <div class="body">
        <app-view-formatted-editor-text [content]="message().message" />
      </div>
      <button type="button" class="go" (click)="openLink()">
        {{ data().meta?.link_text }}<ion-icon name="zv-arrow-ios-forward" aria-hidden="true" />
      </button>
    </div>
  `,
  styleUrl: './message-card.scss',
})
export class LinkCardComponent extends MessageCard {
  private readonly utility = inject(UtilityService);

  /** Anybody in the chat can send such a link: only pages of the web are opened. */
  protected openLink(): void {
    const url = this.data().meta?.link_url ?? '';
    if (['http:', 'https:'].includes(parseUrl(url)?.protocol ?? '')) void this.utility.openExternalLink(url);
  }
}
