import { Component } from '@angular/core';
import { SharedModule } from '@shared/shared.module';

@Component({
  selector: 'app-worker-services-section',
  imports: [SharedModule],
  template: `
    <p>
      The worker service list offers the support services of the platform to choose from: the regular ones, or with
      <code>isFlex</code> those for Last Minute jobs (formerly known as flex).
    </p>
    <div class="example"><app-worker-services /></div>
    <p>flex:</p>
    <div class="example"><app-worker-services [isFlex]="true" /></div>
  `,
})
export default class WorkerServicesSection {}
