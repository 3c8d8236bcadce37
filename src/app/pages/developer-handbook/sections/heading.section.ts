import { Component, computed, signal } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { SharedModule } from '@shared/shared.module';
import { zelvoHeading } from '../demo-data';

@Component({
  selector: 'app-heading-section',
  imports: [IonItem, IonSelect, IonSelectOption, SharedModule],
  templateUrl: './heading.section.html',
})
export default class HeadingSection {
  protected readonly level = signal<string | undefined>('h2');
  protected readonly color = signal<string | undefined>(undefined);
  protected readonly style = signal<string | undefined>(undefined);
  protected readonly icon = signal<string | undefined>(undefined);
  protected readonly alignment = signal<string | undefined>(undefined);
  protected readonly choices = [
    { label: 'Heading level/type', name: 'Heading level', value: this.level, options: zelvoHeading },
    { label: 'Heading Color', name: 'Heading color', value: this.color, options: ['grey-500', 'orange-500'] },
    { label: 'Heading style', value: this.style, options: zelvoHeading },
    {
      label: 'Icon',
      value: this.icon,
      options: ['', 'zv-clipboard-line', 'zv-message-circle-line', 'zv-paper-plane'],
    },
    { label: 'Heading alignment', value: this.alignment, options: ['', 'text-start', 'text-end', 'text-center'] },
  ];
  protected readonly text = computed(() =>
    ['Heading level', this.level(), 'with style', this.style(), 'and', this.icon() ? 'an' : 'no', 'icon']
      .filter(Boolean)
      .join(' '),
  );
}
