import { Component, inject } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { SharedModule } from '@shared/shared.module';
import { DeveloperHandbookComponent } from '../developer-handbook.component';

interface Example {
  category: string;
  heading?: string;
  headingColor?: string;
  icon?: string;
  text: string;
  hasControls?: boolean;
  isAlwaysCollapsed?: boolean;
}

const placeholder = 'Lorem ipsum dolor sit amet, consectetur adipiscing elit.';
const headed = (category: string, more: Partial<Example> = {}): Example => ({
  category,
  heading: category,
  icon: 'camera',
  text: placeholder,
  ...more,
});

@Component({
  selector: 'app-banner-section',
  imports: [IonCheckbox, SharedModule],
  template: `
    <h3 class="ion-padding">Examples:</h3>
    <div class="ion-padding-horizontal ion-margin-bottom">
      <ion-checkbox
        class="tick-row"
        alignment="start"
        labelPlacement="end"
        justify="start"
        [checked]="page.isCollapsed()"
        (ionChange)="page.isCollapsed.set($event.detail.checked)"
        >Select to see collapsed version of component.</ion-checkbox
      >
    </div>
    <div class="bg-white">
      @for (example of examples; track $index) {
        <zelvo-banner
          [category]="example.category"
          [heading]="example.heading"
          [headingColor]="example.headingColor ?? 'grey-500'"
          [icon]="example.icon"
          [class.collapsed]="example.isAlwaysCollapsed || page.isCollapsed()"
        >
          <p class="content">{{ example.text }}</p>
          @if (example.hasControls) {
            <zelvo-button class="controls" expand="block">Test content</zelvo-button>
          }
        </zelvo-banner>
      }
    </div>
  `,
  styles: '.bg-white { display: flow-root; }',
})
export default class BannerSection {
  protected readonly page = inject(DeveloperHandbookComponent);
  protected readonly examples: Example[] = [
    headed('headed-generic', { headingColor: 'orange-500', hasControls: true }),
    headed('generic', { headingColor: 'orange-500', hasControls: true }),
    headed('headed-banner', { hasControls: true }),
    { category: 'banner', text: 'Category - banner. Lorem ipsum dolor sit amet', hasControls: true },
    headed('headed-callout'),
    headed('headed-callout', {
      text: 'Use collapse class to remove space and border radius',
      isAlwaysCollapsed: true,
    }),
    { category: 'callout', text: 'Category : callout. Lorem ipsum dolor sit amet' },
    headed('headed-tip', { icon: undefined }),
    { category: 'tip', text: 'Category : tip. Lorem ipsum dolor sit amet' },
  ];
}
