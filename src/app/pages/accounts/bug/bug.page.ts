import { Component, inject } from '@angular/core';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { DeviceAppService } from '@core/device/device-app.service';
import { BasePage } from '@core/overlays/base-page';
import { notice } from '@core/overlays/plain-alerts';
import { fillInFields } from '@core/overlays/texts';
import { SingleFlight } from '@core/util/single-flight';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { InputComponent } from '@shared/input/input.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { BugService } from './bug.service';

/** Takes what a person reports about the app, and adds on which phone it happened. */
@Component({
  selector: 'app-bug',
  imports: [InputComponent, IonTextarea, ReactiveFormsModule, StepFrame],
  providers: [BugService],
  template: `
    <app-step-frame
      title="New bug report"
      nextLabel="Send"
      previousLabel="Cancel"
      [back]="closePage"
      (next)="createNew()"
      (previous)="closePage()"
    >
      <form [formGroup]="form">
        <zelvo-input label="Bug details">
          <ion-textarea
            [spellcheck]="true"
            autocapitalize="sentences"
            autocomplete="on"
            autocorrect="on"
            formControlName="detail"
            placeholder="Bug experienced? (Please leave as much detail as possible)"
            rows="4"
          />
          <p class="warn">Bug details can't be blank</p>
        </zelvo-input>
      </form>
    </app-step-frame>
  `,
})
export class BugPage extends BasePage {
  private readonly bugService = inject(BugService);
  private readonly deviceApp = inject(DeviceAppService);
  private readonly showFirstError = injectShowFirstError();
  private readonly sending = new SingleFlight();

  protected readonly form = this.fb.nonNullable.group({
    detail: ['', [Validators.required, Validators.pattern(/\S/)]],
  });
  protected readonly closePage = () => this.closeModal(undefined);

  protected createNew(): Promise<void> {
    return this.sending.run(async () => {
      if (this.form.invalid) {
        this.form.markAllAsTouched();
        this.showFirstError();
        await this.overlays.alert(notice('Invalid Data', fillInFields));
        return;
      }
      try {
        await this.overlays.busy('', () => this.send());
      } catch (failure) {
        await this.overlays.tellFailure(failure, 'Unable to send bug report');
        return;
      }
      await this.overlays.alert(notice('Success', 'Bug report was sent successfully'));
      await this.closePage();
    });
  }

  private async send(): Promise<void> {
    const { model, platform, version } = await this.deviceApp.getInfo();
    await this.bugService.create({ model, platform, version, ...this.form.getRawValue() });
  }
}
