import { Component } from '@angular/core';
import { CarerListComponent } from '@components/carer-list/carer-list.component';
import { supportWorkers } from '../demo-data';

@Component({
  selector: 'app-carer-list-section',
  imports: [CarerListComponent],
  template: `
    <h3 class="h4">Description and Usage</h3>
    <p>It lists carers as cards. A press on a card leads to the carer's profile.</p>
    <p>It stands among the components that several features share: <code>src/app/components/carer-list</code>.</p>
    <h3 class="h4">Properties</h3>
    <p><strong>profiles</strong>: all carers of the list, as an array.</p>
    <h4 class="h5">Example:</h4>
    <app-carer-list [profiles]="workers" />
  `,
})
export default class CarerListSection {
  protected readonly workers = supportWorkers;
}
