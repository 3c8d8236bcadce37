import { Component, inject, input, ViewEncapsulation } from '@angular/core';
import { UtilityService } from '@core/overlays/utility.service';

/** Shows what was written in the back end's rich-text editor. The framework removes all that could run. */
@Component({
  selector: 'app-view-formatted-editor-text',
  template: '<div [innerHTML]="content()"></div>',
  styles: `
    app-view-formatted-editor-text > div {
      margin-inline: var(--ion-margin);
      overflow-wrap: anywhere;
    }
    /* Where a screen keeps the text's line breaks, those between its paragraphs are still no empty lines. */
    app-view-formatted-editor-text.white-space-pre-wrap * {
      white-space: pre-wrap;
    }
    app-view-formatted-editor-text.white-space-pre-wrap :has(> :is(p, div, ul, ol, li, h1, h2, h3, h4, h5, h6)) {
      white-space: normal;
    }
  `,
  encapsulation: ViewEncapsulation.None,
  host: { '(click)': 'openLink($event)' },
})
export class ViewFormattedEditorTextComponent {
  private readonly utility = inject(UtilityService);

  readonly content = input<string | null>();

  /** A link in the text would otherwise take the place of the app. */
  protected openLink(event: Event): void {
    const link = (event.target as Element).closest('a');
    if (!link) return;
    event.preventDefault();
    void this.utility.openExternalLink(link.href);
  }
}
