import { Component, inject, signal, type TemplateRef } from '@angular/core';
import { type AbstractControl, Validators } from '@angular/forms';
import { now } from '@core/dates';
import { BasePage } from '@core/overlays/base-page';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { PromptsService } from '@core/overlays/prompts.service';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@shared/icons/icon.component';
import { AutoCompleteModalComponent } from '@shared/auto-complete/auto-complete-modal.component';
import { SearchDataSource } from '@shared/auto-complete/auto-complete.service';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { SharedModule } from '@shared/shared.module';
import { TermsAndConditionsModalComponent } from '@shared/terms-and-conditions/terms-and-conditions-modal.component';
import { emailValidator } from '@shared/validators/email.validator';
import { phoneNumberValidator } from '@shared/validators/phone-number.validator';
import { designChannel, designFile, designTool } from './addresses';
import { checkboxGroupOptions, cleanSlateContent, squareCheckboxGroupOptions, tileGroupData } from './demo-data';
import { SectionBodyComponent } from './section-body.component';
import { sectionGroups } from './sections';

/**
 * The catalogue of the kit. What its examples change lives here, so that it outlasts the closing of a section: a
 * section's body injects this page.
 */
@Component({
  selector: 'app-developer-handbook',
  imports: [IonContent, IonIcon, PageHeaderComponent, SectionBodyComponent, SharedModule],
  templateUrl: './developer-handbook.component.html',
  styleUrl: './developer-handbook.component.scss',
})
export class DeveloperHandbookComponent extends BasePage {
  private readonly modalDialogService = inject(ModalDialogService);
  private readonly promptsService = inject(PromptsService);

  protected readonly groups = sectionGroups;
  protected readonly designTool = designTool;
  protected readonly designFile = designFile;
  protected readonly designChannel = designChannel;

  readonly sectionOpenStates = signal<Record<string, boolean>>({});

  readonly today = now().toISODate()!;
  readonly phoneNumberPattern = 'mobile';
  readonly hasInfo = signal(false);
  readonly selectedSuburb = signal<string | undefined>(undefined);
  readonly showDismissibleDemo = signal(true);
  readonly sampleDialogsToShow = signal(3);
  readonly isCollapsed = signal(false);
  readonly availabilityStatus = signal(false);
  readonly showChip = signal(false);
  readonly showBadge = signal(false);
  readonly cleanSlateDemoItems = signal(cleanSlateContent);
  // Their components tick these records in place, so each visit has its own.
  readonly checkboxGroupOptions = structuredClone(checkboxGroupOptions);
  readonly squareCheckboxGroupOptions = structuredClone(squareCheckboxGroupOptions);
  readonly tileGroupData = structuredClone(tileGroupData);
  /** The suburb section's own, for the search that it opens. */
  noResultFoundContent?: TemplateRef<unknown>;

  readonly inputForm = this.fb.group({
    inputDate1: [''],
    inputDate2: [''],
    inputDate3: [''],
    inputTime: [''],
    inputText: [''],
    inputTel: [''],
    inputTextArea: [''],
    inputDropDown: [''],
    inputState: ['Default'],
  });
  readonly emailForm = this.fb.group({ email: ['', emailValidator] });
  readonly reCaptchaForm = this.fb.group({ reCaptcha: [''] });

  toggleSection(key: string): void {
    this.sectionOpenStates.update(states => ({ ...states, [key]: !states[key] }));
  }

  changeInputState(state: string): void {
    const { inputForm: form, today } = this;
    const controls: AbstractControl[] = Object.values(form.controls);
    form.reset();
    this.hasInfo.set(state === 'Info');
    for (const control of controls) control.clearValidators();
    if (state === 'Filled') {
      form.patchValue({ inputDate1: today, inputDate2: today, inputDate3: today, inputTime: today });
      form.patchValue({ inputText: 'Dummy text', inputTel: '0412345678', inputTextArea: 'Text area Value' });
      form.patchValue({ inputDropDown: 'm' });
    }
    if (state === 'Error') {
      for (const control of controls) control.setValidators(Validators.required);
      form.controls.inputTel.setValidators(phoneNumberValidator);
      form.patchValue({ inputTel: '0912341234' });
      form.markAllAsTouched();
    }
    form.patchValue({ inputState: state });
    for (const control of controls) control.updateValueAndValidity();
  }

  suburbChanged({ address }: { address: string }): void {
    this.selectedSuburb.set(address);
  }

  async showAutoCompleteModal(emptyScreenOnNoRecordsOnly: boolean): Promise<void> {
    await this.overlays.modal({
      component: AutoCompleteModalComponent,
      cssClass: 'fullpage-modal',
      componentProps: {
        dataSource: SearchDataSource.SUBURB,
        displayField: 'address',
        projectedContent: this.noResultFoundContent,
        emptyScreenOnNoRecordsOnly,
      },
    });
  }

  async confirmationPopover(): Promise<void> {
    const close = () => void this.overlays.closePopover();
    await this.showConfirmationPopover({
      header: { text: 'Withdraw Offer?', level: 'h4' },
      description: [
        'It will be deleted and removed from the client’s offer list.',
        'There is no penalty for withdrawing an offer that has not been accepted.',
      ],
      buttons: [
        { text: 'Cancel', type: 'outline', handler: close },
        { text: 'Withdraw Offer', handler: close },
      ],
    });
  }

  async showConfirmationAlert(kind: string): Promise<void> {
    const tell = (text: string) => () => console.info(text);
    if (kind === 'basic') {
      await this.promptsService.showBasicConfirmAlert('Basic Confirmation Alert', tell('ok handler called'));
      return;
    }
    await this.promptsService.showConfirmAlert({
      header: 'Confimation header',
      message: 'Confimation Message',
      backdropDismiss: false,
      buttons: [
        { text: 'Close', handler: tell('Close handler called') },
        { text: 'Proceed', handler: tell('proceed handler called') },
      ],
    });
  }

  showSampleDialogs(): void {
    for (let number = 1; number <= this.sampleDialogsToShow(); number++) {
      this.modalDialogService
        .addDialogToQueue({ component: TermsAndConditionsModalComponent, cssClass: 'fullpage-modal' })
        .subscribe(result => console.info(`Sample modal #${number} finished with result:`, result));
    }
  }

  toggleCleanSlate(): void {
    this.cleanSlateDemoItems.update(items => (items.length ? [] : cleanSlateContent));
  }

  dismiss(visible = false): void {
    this.showDismissibleDemo.set(visible);
  }

  callbackWhenElementIsVisible(): void {
    console.log('Element is visible!');
  }

  logUpdatedDate(value: unknown): void {
    console.log(value);
  }
}
