import { Component } from '@angular/core';
import { SharedModule } from '@shared/shared.module';
import { howItWorksItems } from '../demo-data';

@Component({
  selector: 'app-how-it-works-section',
  imports: [SharedModule],
  template: `
    <p>Use the <code>HowItWorksComponent</code> wherever a page is to explain what it does.</p>
    <div class="example"><zelvo-how-it-works [items]="items" /></div>
  `,
})
export default class HowItWorksSection {
  protected readonly items = howItWorksItems;
}
