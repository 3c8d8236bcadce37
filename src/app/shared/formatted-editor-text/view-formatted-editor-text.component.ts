import { Component, inject, input, ViewEncapsulation } from '@angular/core';
import { UtilityService } from '@core/overlays/utility.service';

/** Shows what was written in the back end's rich-text editor. The framework removes all that could run. */
@Component({
  selector: 'app-view-formatted-editor-text',
  template: '<div [innerHTML]="content()"></div>',
  styles: `
    app-view-formatted-editor-text > div {
      margin-inline: 1rem;
      overflow-wrap: anywhere;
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
