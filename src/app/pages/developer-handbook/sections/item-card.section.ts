/*
 * Draws a handbook page on the itemCard class, with usage text above four groups of live samples.
 * The class holds no state and no methods, so the whole page comes from the template. The cards
 * get their look from class names on Ionic elements, while the styles here lay out only the grey
 * panel and its captions.
 */
import { Component } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { IonLabel } from '@ionic/angular/ion-label';
import { SharedModule } from '@shared/shared.module';

/**
 * In the last two samples itemCard sits on the outer element and the inner ion-item carries
 * default listItem, so that one card encloses the item together with its swipe option or its
 * button. The negative inline margin cancels a parent's padding of --ion-padding, which lets the
 * grey panel reach the edges, and the captions get the same amount back as margin. The child
 * selector keeps that margin off the paragraphs inside the labels.
 */
@Component({
  selector: 'app-item-card-section',
  imports: [IonItem, IonItemOption, IonItemOptions, IonItemSliding, IonLabel, SharedModule],
  template: `
    <h3>Description and Usage</h3>
    <p>
      The class <code>itemCard</code> draws a list item, or a sliding item, as a card, mostly together with
      <code>listItem</code>. With the class <code>collapsed</code> the card becomes a collapsed item.
    </p>
    <h3>Examples</h3>
    <div class="grey-100">
      <p>Default item card</p>
      @for (number of [1, 2]; track number) {
        <ion-item class="itemCard listItem" lines="none" button>
          <ion-label>
            <h2>List item with item card</h2>
            <p>Description</p>
          </ion-label>
        </ion-item>
      }
      <p>Collapsed item card</p>
      @for (number of [1, 2]; track number) {
        <ion-item class="itemCard collapsed listItem" lines="none" button>
          <ion-label>
            <h2>collapsed list item</h2>
            <p>A short line of text</p>
          </ion-label>
        </ion-item>
      }
      <p>Sliding item card</p>
      <ion-item-sliding class="itemCard">
        <ion-item class="default listItem" lines="none" button>
          <ion-label>
            <h2>Item card with sliding item</h2>
            <p>Swipe it to the left</p>
          </ion-label>
        </ion-item>
        <ion-item-options side="end">
          <ion-item-option color="tertiary" expandable>Archive</ion-item-option>
        </ion-item-options>
      </ion-item-sliding>
      <p>clickable item card with additional action</p>
      <div class="itemCard">
        <ion-item class="default listItem" lines="none" button>
          <ion-label>
            <h2>clickable item</h2>
            <p>A short line of text</p>
          </ion-label>
        </ion-item>
        <zelvo-button category="link" class="itemAction">Share</zelvo-button>
      </div>
    </div>
  `,
  styles: `
    .grey-100 {
      margin-inline: calc(-1 * var(--ion-padding));
      padding: 1rem 0;
    }

    .grey-100 > p {
      margin: var(--ion-padding);
    }
  `,
})
export default class ItemCardSection {}
