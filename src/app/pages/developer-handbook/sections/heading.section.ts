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
  protected readonly levels = zelvoHeading;
  protected readonly level = signal('h2');
  protected readonly color = signal<string | undefined>(undefined);
  protected readonly style = signal<string | undefined>(undefined);
  protected readonly icon = signal<string | undefined>(undefined);
  protected readonly alignment = signal<string | undefined>(undefined);
  protected readonly text = computed(() =>
    ['Heading level', this.level(), 'with style', this.style(), 'and', this.icon() ? 'an' : 'no', 'icon']
      .filter(Boolean)
      .join(' '),
  );
}
