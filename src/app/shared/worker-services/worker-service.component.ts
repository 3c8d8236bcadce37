import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { UtilityService } from '@core/overlays/utility.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonIcon } from '@shared/icons/icon.component';
import { ButtonComponent } from '../button/button.component';
import type { ServiceDefinition } from './service-definitions';
import { WorkerServiceTermsComponent } from './worker-service-terms.component';

/** One support service: to be ticked, and to be read about. */
@Component({
  selector: 'app-worker-service',
  imports: [ButtonComponent, IonCheckbox, IonIcon],
  template: `
    <ion-checkbox
      alignment="start"
      justify="start"
      labelPlacement="end"
      [checked]="!!service().selected"
      (ionChange)="select($event.detail.checked)"
      >{{ name() }}</ion-checkbox
    >
    <zelvo-button
      class="ion-no-margin"
      category=""
      fill="clear"
      size="small"
      ariaLabel="show service details"
      (onClick)="showDetails()"
    >
      @if (service().isImportant) {
        <ion-icon name="zv-shield-line" color="orange-500" aria-hidden="true" />
      }
      <ion-icon name="zv-info-line" color="grey-400" aria-hidden="true" />
    </zelvo-button>
  `,
  styleUrl: './worker-service.component.scss',
  // eslint-disable-next-line @angular-eslint/prefer-on-push-component-change-detection -- the list writes into the record
  changeDetection: ChangeDetectionStrategy.Eager,
})
export class WorkerServiceComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly utility = inject(UtilityService);
  private readonly opening = new SingleFlight<unknown>();

  readonly service = input.required<ServiceDefinition>();
  readonly updatedWorkerService = output<ServiceDefinition>();

  protected readonly name = computed(() => this.utility.capitalize(this.service().name));

  protected select(isSelected: boolean): void {
    this.service().selected = isSelected;
    this.updatedWorkerService.emit(this.service());
  }

  protected showDetails(): void {
    const { name: serviceName, information, dialog } = this.service();
    void this.opening.run(() =>
      this.overlays.popover({
        component: WorkerServiceTermsComponent,
        componentProps: { serviceName, information, dialog },
        translucent: true,
      }),
    );
  }
}
