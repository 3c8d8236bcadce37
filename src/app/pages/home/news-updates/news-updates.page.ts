import { Component, input, type OnInit, signal } from '@angular/core';
import { BasePage } from '@core/overlays/base-page';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonCard } from '@ionic/angular/ion-card';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { ViewFormattedEditorTextComponent } from '@shared/formatted-editor-text/view-formatted-editor-text.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import { TitleCasePipe } from '@shared/words/title-case.pipe';
import type { NewsItem } from '../in-app-links';

/** What is due or new, a card each. */
@Component({
  selector: 'app-news-updates',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonButtons,
    IonCard,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    ModalBackComponent,
    OpenLinkButtonDirective,
    TitleCasePipe,
    ViewFormattedEditorTextComponent,
  ],
  templateUrl: './news-updates.page.html',
  styleUrl: './news-updates.page.scss',
})
export class NewsUpdatesPage extends BasePage implements OnInit {
  readonly items = input<NewsItem[]>([]);
  readonly page = input('');

  protected readonly sorted = signal<NewsItem[]>([]);

  constructor() {
    super('NewsUpdatesPage');
  }

  ngOnInit(): void {
    this.sorted.set(this.items().sort((one, other) => Number(one.order) - Number(other.order)));
  }

  protected dismissView(): void {
    void this.closeModal();
  }
}
