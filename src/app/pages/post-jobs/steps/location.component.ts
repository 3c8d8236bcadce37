import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Validators } from '@angular/forms';
import { describeFailure } from '@core/api';
import { ConsumerAccountService } from '@domains/client-account/consumer-account.service';
import type { PostJobObject } from '@domains/post-jobs/post-job-object';
import { AutoCompleteService } from '@shared/auto-complete/auto-complete.service';
import {
  type SuburbChoice,
  SuburbSelectorModalInputComponent,
} from '@shared/auto-complete/suburb-selector-modal-input.component';
import { InputComponent } from '@shared/input/input.component';
import { take } from 'rxjs';
import { JobPostFrameComponent } from '../frame/job-post-frame.component';
import { PostJobFormPage } from '../post-job-step.page';

/** The suburb in which support starts. */
@Component({
  selector: 'app-location',
  imports: [InputComponent, JobPostFrameComponent, SuburbSelectorModalInputComponent],
  template: `
    @let isMissing = form.controls.txt.showError();
    <app-job-post-frame
      heading="Location"
      nextId="location-page-button-continue"
      [step]="step"
      (previous)="back()"
      (next)="continue()"
    >
      <zelvo-input label="Where do you want support?" [hasError]="isMissing">
        <p class="description">The starting suburb where support will take place.</p>
        <app-suburb-selector-modal-input
          displayField="address"
          title="Location"
          [asInput]="true"
          [isRequired]="isMissing"
          [suburb]="value.txt"
          (updated)="suburbChanged($event)"
        />
        <p class="warn">Please select suburb from dropdown.</p>
      </zelvo-input>
    </app-job-post-frame>
  `,
})
export class LocationComponent extends PostJobFormPage {
  private readonly consumerAccountService = inject(ConsumerAccountService);
  private readonly autoCompleteService = inject(AutoCompleteService);

  readonly step = 'location';
  protected readonly pageEvent = undefined;
  readonly form = this.fb.group({ idx: [''], txt: ['', Validators.required] });

  constructor() {
    super();
    this.postJobsService.saved$
      .pipe(take(1), takeUntilDestroyed())
      .subscribe(() => this.tellPage('client_jobpost_support_location'));
  }

  override ionViewWillEnter(): void {
    super.ionViewWillEnter();
    if (!this.form.value.txt) this.filling ??= this.setUserLocation().finally(() => (this.filling = undefined));
  }

  protected suburbChanged({ txt, idx }: SuburbChoice): void {
    this.form.setValue({ txt, idx });
  }

  protected fill({ location }: PostJobObject): void {
    this.form.reset({ idx: location?.postCodeGeoId ?? '', txt: location?.address ?? '' });
  }

  protected answers(): PostJobObject {
    const { txt, idx } = this.form.getRawValue();
    return { location: { address: txt, postCodeGeoId: idx } };
  }

  /** Most support begins at home. Who has chosen meanwhile knows better; who isn't helped chooses by hand. */
  private async setUserLocation(): Promise<void> {
    try {
      const { profile } = (await this.consumerAccountService.getConsumerDetails('supportTakePlace')) ?? {};
      if (!profile || !('participantPostcode' in profile)) return;
      const { participantAddressLine2, participantPostcode } = profile;
      const [home] = await this.autoCompleteService.searchSuburb(`${participantAddressLine2} ${participantPostcode}`);
      if (!home || this.form.value.txt) return;
      this.suggest(() => this.suburbChanged({ txt: home.address, idx: home.post_code_geo_id }));
    } catch (failure) {
      console.error('The suburb of the client could not be found:', describeFailure(failure));
    }
  }
}
