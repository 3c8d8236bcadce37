/*
 * Attaches, opens and deletes one document whose record belongs to the caller. Upload and deletion
 * do their work through `attempt`, which shows a busy overlay, tells a failure with its reason,
 * and after success emits the record and shows a notice. The work writes the file's address and
 * name into the caller's own object and signals failure by throwing, so a failed server call
 * leaves the record as it was.
 */
import {
  ChangeDetectionStrategy,
  ChangeDetectorRef,
  Component,
  ElementRef,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { reasonIn } from '@core/api';
import { BasePage } from '@core/overlays/base-page';
import { notice } from '@core/overlays/plain-alerts';
import { UtilityService } from '@core/overlays/utility.service';
import { AssetsService } from '@core/rest/assets.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { ButtonComponent } from '../button/button.component';
import { FilenamePipe } from './filename.pipe';

/** A place for one document. It belongs to the caller and is changed in place. */
export interface AssetDetails {
  /** The document's id, chosen by the caller. */
  sort_value: string;
  /**
   * Sent as 0 when it is missing.
   */
  asset_number?: number;
  file_url?: string;
  file_name?: string;
}

export interface FileConfig {
  acceptedFileTypes: string;
  maxFileSizeInMB: number;
}

const bytesPerMB = 1024 * 1024;

/** Attaches one document, shows it and deletes it. */
@Component({
  selector: 'app-file-upload',
  imports: [ButtonComponent, FilenamePipe, IonProgressBar],
  templateUrl: './file-upload.component.html',
  styleUrl: './file-upload.component.scss',
  // eslint-disable-next-line @angular-eslint/prefer-on-push-component-change-detection -- callers fill the record that they have handed in
  changeDetection: ChangeDetectionStrategy.Eager,
})
export class FileUploadComponent extends BasePage {
  private readonly assetsService = inject(AssetsService);
  private readonly utility = inject(UtilityService);
  private readonly view = inject(ChangeDetectorRef);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly assetDetails = input.required<AssetDetails>();
  readonly fileConfig = input.required<FileConfig>();
  readonly buttonName = input('Upload file');
  readonly buttonCategory = input('outline');
  readonly buttonIcon = input('');
  readonly sendAssetDetails = output<AssetDetails>();

  protected readonly isUploading = signal(false);
  private readonly deleting = new SingleFlight();

  protected async upload(picker: HTMLInputElement): Promise<void> {
    // Taken before the reset below, which empties the picker's list of files.
    const file = picker.files?.[0];
    // Else picking the same file again would go unnoticed.
    picker.value = '';
    if (!file) return;
    // With a limit of 10, a file of 10,485,760 bytes passes and one byte more is refused before
    // any request.
    if (file.size > this.fileConfig().maxFileSizeInMB * bytesPerMB) {
      const text = 'The file you are trying to attach is too large. Files must be under 10MB.';
      return void (await this.overlays.alert(notice('Error', text)));
    }
    const details = this.assetDetails();
    const { sort_value, asset_number = 0 } = details;
    await this.attempt('File uploaded', async () => {
      this.isUploading.set(true);
      const upload = this.assetsService.createOrUpdateAsset(file, sort_value, asset_number);
      // The progress flag falls on success and failure alike; a rejection still goes on to
      // `attempt`.
      const answer = await upload.finally(() => this.isUploading.set(false));
      // An answer without `data` is no success even though the call itself resolved; thrown, it is
      // told like a rejection.
      if (!('data' in answer)) throw answer;
      const { file_url, file_name } = answer.data.attributes;
      Object.assign(details, { file_url, file_name });
    });
  }

  protected delete(): Promise<void> {
    return this.deleting.run(() => this.askAndDelete());
  }

  protected open(): Promise<void> {
    return this.utility.openExternalLink(this.assetDetails().file_url ?? '');
  }

  private async askAndDelete(): Promise<void> {
    const question = await this.overlays.alert({
      header: 'Delete File',
      message: 'Are you sure you want to delete file?',
      buttons: [
        { text: 'No', role: 'cancel' },
        { text: 'Yes', role: 'confirm' },
      ],
    });
    // Only the Yes button goes on; a question closed with another role, such as 'backdrop',
    // deletes nothing.
    if ((await question.closed).role !== 'confirm') return;
    const details = this.assetDetails();
    await this.attempt('File deleted', async () => {
      // A falsy answer counts as a failure without a reason.
      if (!(await this.assetsService.deleteAssetById(details.sort_value))) throw undefined;
      Object.assign(details, { file_url: '', file_name: '' });
    });
  }

  private async attempt(success: string, work: () => Promise<void>): Promise<void> {
    try {
      await this.overlays.busy('Loading...', work);
    } catch (failure) {
      return this.overlays.tellFailure(failure, reasonIn(failure));
    }
    // The record was changed in place, so the input still holds the same object and does not
    // report a change; the view is marked by hand.
    this.view.markForCheck();
    this.sendAssetDetails.emit(this.assetDetails());
    await this.tellSuccess(success);
  }

  /** Afterwards the focus goes to the button that took the place of the pressed one, not to the top of the page. */
  private async tellSuccess(text: string): Promise<void> {
    await (
      await this.overlays.alert(notice('Success', text))
    ).closed;
    // Ionic draws the real button inside a shadow root, so that one takes the focus; if it is not
    // there, nothing happens.
    this.element.querySelector('ion-button')?.shadowRoot?.querySelector('button')?.focus();
  }
}
