import { Component } from '@angular/core';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';

/** What there is to win. */
@Component({
  selector: 'app-tax-and-super-sync-value-proposition',
  imports: [HeadingComponent, IonIcon],
  template: `
    <p>
      Make small business admin easy with regular automated tax and super contributions into a bank account of your
      choosing.
    </p>
    @for (reason of reasons; track reason.heading) {
      <div class="reason">
        <ion-icon aria-hidden="true" [name]="reason.icon" />
        <div>
          <zelvo-heading heading="h2" headingStyle="h4" color="purple-500">{{ reason.heading }}</zelvo-heading>
          <p>{{ reason.line }}</p>
        </div>
      </div>
    }
  `,
  styleUrl: './value-proposition.component.scss',
})
export class TaxAndSuperSyncValuePropositionComponent {
  protected readonly reasons = [
    {
      icon: 'zv-log-out',
      heading: 'Be future savvy',
      line: 'Save for tax time or retirement without the stress.',
    },
    {
      icon: 'zv-percent',
      heading: 'Control your payments',
      line: 'Choose what percentage of your pay to set aside.',
    },
    { icon: 'zv-edit-line', heading: 'Stay financially flexible', line: 'Make changes or pause at any time.' },
  ];
}
