import { Component } from '@angular/core';
import { SharedModule } from '@shared/shared.module';

type Size = 'small' | 'default' | 'large';

interface Example {
  label: string;
  category?: string;
  size?: Size;
  expand?: 'block' | 'full';
  iconSlot?: 'start' | 'end';
  disabled?: boolean;
}

@Component({
  selector: 'app-button-section',
  imports: [SharedModule],
  template: `
    <p>The button is global: use <code>zelvo-button</code> wherever one is needed.</p>
    <ol>
      <li><code>category</code> sets its style.</li>
      <li><code>size</code> sets its size.</li>
      <li><code>icon</code> gives it an icon, here person.</li>
    </ol>
    <div class="example">
      @for (example of examples; track example.label) {
        <zelvo-button
          icon="person"
          [category]="example.category ?? 'orange-500'"
          [size]="example.size ?? 'default'"
          [expand]="example.expand"
          [iconSlot]="example.iconSlot ?? 'start'"
          [disabled]="example.disabled ?? false"
          >{{ example.label }}</zelvo-button
        >
      }
    </div>
  `,
})
export default class ButtonSection {
  protected readonly examples: Example[] = [
    { label: 'clear-purple block - large', category: 'clear-purple', size: 'large', expand: 'block' },
    { label: 'purple-500 block - large', category: 'purple-500', size: 'large', expand: 'block' },
    { label: 'purple-500 default', category: 'purple-500', expand: 'block' },
    { label: 'purple-500 full', category: 'purple-500', expand: 'full' },
    { label: 'purple-500', category: 'purple-500' },
    { label: 'default / orange-500 block - large', size: 'large', expand: 'block' },
    { label: 'default / orange-500 default', expand: 'block' },
    { label: 'default / orange-500 full', expand: 'full' },
    { label: 'default / orange-500' },
    { label: 'link', category: 'link' },
    { label: 'header detailed', category: 'header-detailed' },
    { label: 'ouline', category: 'outline', size: 'large' },
    { label: 'orange-500 slot end icon', category: 'orange-500', iconSlot: 'end' },
    { label: 'icon-only', category: 'icon-only' },
    { label: 'disabled', category: 'icon-only', disabled: true },
  ];
}
