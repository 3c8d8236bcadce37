import { Component, inject, input } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { ButtonComponent } from '@shared/button/button.component';

/** Leads to the marketplace's rules for cancelling. */
@Component({
  selector: 'app-cancellation-policy',
  imports: [ButtonComponent],
  template: `
    <zelvo-button
      category=""
      fill="clear"
      size="small"
      icon="zv-external-link"
      [class]="classes()"
      [color]="buttonColor()"
      (onClick)="open()"
      >Cancellation Policy</zelvo-button
    >
  `,
  styles: 'zelvo-button { margin-inline-start: -0.75rem; }', // its words begin where the text does
})
export class CancellationPolicyComponent {
  private readonly utilityService = inject(UtilityService);

  readonly buttonColor = input('grey-500');
  readonly classes = input('');

  protected open(): void {
    void this.utilityService.openExternalLink(`${AppConfig.links.website}/cancellation-policy/`);
  }
}
