import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';

/** What is evaluated, the questions, and the two ways on. */
@Component({
  selector: 'app-evaluation-frame',
  imports: [ButtonComponent, IonButton, IonButtons, IonContent, IonFooter, IonHeader, IonIcon, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title>
          <h1>{{ heading() }}</h1>
          @if (period(); as text) {
            <p><ion-icon name="zv-calendar-line" aria-hidden="true" />{{ text }}</p>
          }
        </ion-title>
        <ion-buttons slot="end">
          <ion-button (click)="close.emit()">
            <ion-icon slot="icon-only" name="zv-close" aria-label="close" />
          </ion-button>
        </ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content><ng-content /></ion-content>
    <ion-footer>
      <ion-toolbar>
        <div class="buttons">
          <zelvo-button category="outline" expand="block" (onClick)="back.emit()">{{ backLabel() }}</zelvo-button>
          <zelvo-button expand="block" (onClick)="done.emit()">{{ doneLabel() }}</zelvo-button>
        </div>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    ion-toolbar {
      --min-height: 4rem;
    }
    h1 {
      text-wrap: balance;
    }
    ion-title p {
      display: flex;
      gap: 0.375rem;
      margin-top: 0;
      color: var(--zv-grey-400);
      font-size: 0.9375rem;
      font-weight: normal;
    }
    ion-title ion-icon {
      flex: none;
      width: 1.125rem;
      height: 1lh;
    }
  `,
})
export class EvaluationFrameComponent {
  readonly heading = input.required<string>();
  /** When it was. */
  readonly period = input<string>();
  readonly backLabel = input('Back');
  readonly doneLabel = input('Submit');
  readonly close = output();
  readonly back = output();
  readonly done = output();
}
