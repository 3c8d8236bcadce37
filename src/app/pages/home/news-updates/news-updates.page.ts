import { Component, input, type OnInit, signal } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonCard } from '@ionic/angular/ion-card';
import { ButtonComponent } from '@shared/button/button.component';
import { ViewFormattedEditorTextComponent } from '@shared/formatted-editor-text/view-formatted-editor-text.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import { TitleCasePipe } from '@shared/words/title-case.pipe';
import type { NewsItem } from '../in-app-links';

/** What is due or new, a card each. */
@Component({
  selector: 'app-news-updates',
  imports: [
    ButtonComponent,
    DialogFrameComponent,
    HeadingComponent,
    IonCard,
    OpenLinkButtonDirective,
    TitleCasePipe,
    ViewFormattedEditorTextComponent,
  ],
  templateUrl: './news-updates.page.html',
  styleUrl: './news-updates.page.scss',
})
export class NewsUpdatesPage implements OnInit {
  protected readonly dismiss = injectCloseOwnModal();

  readonly items = input<NewsItem[]>([]);
  readonly page = input('');

  protected readonly sorted = signal<NewsItem[]>([]);

  ngOnInit(): void {
    this.sorted.set(this.items().sort((one, other) => Number(one.order) - Number(other.order)));
  }
}
