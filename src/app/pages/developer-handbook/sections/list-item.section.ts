/*
 * Holds the sample data for a page on list items, whose markup is in the HTML file beside it. The
 * fields are constants that the template reads, and no method changes them.
 */
import { Component } from '@angular/core';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonIcon } from '@shared/icons/icon.component';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { UserAvatarComponent } from '@shared/avatars/user-avatar.component';

@Component({
  selector: 'app-list-item-section',
  imports: [IonChip, IonIcon, IonItem, IonLabel, UserAvatarComponent],
  templateUrl: './list-item.section.html',
})
export default class ListItemSection {
  protected readonly person = { name: 'Mara K.' };
  /**
   * The first five names style the text itself; every heading class used in sizes is among them.
   */
  protected readonly classes = ['ion-text-wrap', 'emphasise', 'large', 'small', 'x-small', 'multiline', 'three-lines'];
  /**
   * The text has to stay long: a short one would neither wrap nor be cut off.
   */
  protected readonly paragraph =
    'A long heading that says a good deal more than fits on one line, so that it has to go on below, and once more below that, until it is cut off at the end of the last line that it may have';
  /**
   * Each entry pairs a heading class with a class for the line below. The caption repeats both in
   * words and isn't derived from them, so a changed class needs its caption changed too.
   */
  protected readonly sizes = [
    {
      caption: 'emphasised title with description-14 description',
      headingClass: 'emphasise',
      heading: 'Bold header',
      lineClass: 'description-14',
      line: 'Description 14',
    },
    {
      caption: 'large title with fine-print-semi-bold description',
      headingClass: 'large',
      heading: 'Large header',
      lineClass: 'fine-print-semi-bold',
      line: 'Fine print semi bold',
    },
    {
      caption: 'small title with extra-details-15 description',
      headingClass: 'small',
      heading: 'Small header',
      lineClass: 'extra-details-15',
      line: 'Extra details 15',
    },
    {
      caption: 'x-small title with emphasised description',
      headingClass: 'x-small',
      heading: 'Extra small header',
      lineClass: 'emphasise',
      line: 'Emphasise',
    },
  ];
}
