import { Component, inject } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { SharedModule } from '@shared/shared.module';
import { DeveloperHandbookComponent } from '../developer-handbook.component';

@Component({
  selector: 'app-collapsible-section',
  imports: [IonCheckbox, SharedModule],
  templateUrl: './collapsible.section.html',
  styles: 'app-collapsible { margin-bottom: 1rem; }',
})
export default class CollapsibleSection {
  protected readonly page = inject(DeveloperHandbookComponent);
}
