import { Component, computed, DestroyRef, ElementRef, inject, input, linkedSignal, viewChild } from '@angular/core';
import { SendOnce } from '@core/api/send-once.service';
import { markup } from '@core/overlays/markup';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AuthService } from '@core/session';
import { ShiftNotesService } from '../shift-notes/shift-notes.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { AttachmentsService } from './attachments.service';
import { AwsRekognitionService, tooLarge, uploadTimeOut } from './aws-rekognition.service';
import type { Photo } from '@domains/timesheets/photo';
import { TimesheetsDialogsService } from '@domains/timesheets/timesheets-dialogs.service';

const mostPhotos = 10;
const largestBytes = 5 * 1024 * 1024;

/** The photos of support notes. Each that a worker adds is looked at before it may leave the phone. */
@Component({
  selector: 'app-attachments',
  imports: [ButtonComponent, HeadingComponent, IonSpinner],
  templateUrl: './attachments.component.html',
  styleUrl: './attachments.component.scss',
})
export class AttachmentsComponent {
  private readonly awsRekognitionService = inject(AwsRekognitionService);
  private readonly attachmentsService = inject(AttachmentsService);
  private readonly shiftNotesService = inject(ShiftNotesService);
  private readonly dialogs = inject(TimesheetsDialogsService);
  private readonly overlays = inject(OverlaysService);
  private readonly isWorker = inject(AuthService).userIs('carer');
  private readonly picker = viewChild.required<ElementRef<HTMLInputElement>>('picker');
  private readonly viewing = new SingleFlight();
  private readonly sendOnce = inject(SendOnce);
  /** Of the picked photos, which the browser keeps until it is told. */
  private readonly addresses: string[] = [];
  private isGone = false;

  readonly editMode = input(false);
  readonly allowDelete = input(false);
  /** The stored photos. */
  readonly selectedImages = input<Photo[] | null>();
  readonly timesheetId = input<string | null>();

  /** A list that comes late leaves what was picked since. The end of the edit takes it away. */
  protected readonly photos = linkedSignal<{ stored: Photo[]; isEdited: boolean }, Photo[]>({
    source: () => ({ stored: this.selectedImages() ?? [], isEdited: this.editMode() }),
    computation: ({ stored, isEdited }, before) => {
      const picked = isEdited ? (before?.value ?? []).filter(({ file }) => file) : [];
      return [...stored, ...picked];
    },
  });
  protected readonly canAdd = computed(() => this.editMode() && this.isWorker);

  /** An entry for each check that was begun. It settles, and never fails, when it is known what becomes of the photo. */
  private validatedImages: Promise<void>[] = [];

  constructor() {
    inject(DestroyRef).onDestroy(() => {
      this.isGone = true;
      for (const address of this.addresses) URL.revokeObjectURL(address);
    });
    if (!this.isWorker) return;
    void this.attachmentsService.checkCredentialsExpiration();
    void this.attachmentsService.readAcceptance();
  }

  getAttachments(): { selectedImages: Photo[]; validatedImages: Promise<void>[] } {
    return { selectedImages: this.photos(), validatedImages: this.validatedImages };
  }

  /** Sends the photos that were added and may be shared. When that fails, the person decides whether to try again. */
  async upload(timesheetId: string): Promise<void> {
    if (!this.photos().some(({ file }) => file)) return;
    const send = async () => {
      await Promise.all(this.validatedImages);
      const passed = this.photos().filter(({ file, error, rekognizing }) => file && !error && !rekognizing);
      const files = passed.map(({ file }) => file!);
      if (!files.length) return;
      const form = new FormData();
      for (const file of files) form.append('assets[]', file, file.name);
      const stored = this.photos().filter(({ file }) => !file).length;
      // Sent twice, each photo would stand there twice.
      const find = async () => {
        const { images = [] } = (await this.shiftNotesService.getAttachments(timesheetId)) ?? {};
        return (images?.length ?? 0) >= stored + files.length || undefined;
      };
      const upload = () => this.shiftNotesService.uploadAttachments(timesheetId, form);
      await this.sendOnce.run<unknown>(`photos ${timesheetId}`, upload, find);
    };
    try {
      await this.overlays.busy('Uploading attachments...', send);
    } catch (failure) {
      const isAgain = await this.overlays.offerRetry(failure, 'Error uploading attachments. Please try again later.');
      if (isAgain) await this.upload(timesheetId);
    }
  }

  protected async addPhotos(): Promise<void> {
    // Browsers open the picker only right after a press.
    const isAllowed = this.attachmentsService.hasAcceptedGuidelines || (await this.attachmentsService.readAcceptance());
    if (isAllowed) return this.picker().nativeElement.click();
    await this.dialogs.askToAcceptPhotoRules();
  }

  protected async onUploadFiles(files: FileList | null): Promise<void> {
    const file = files?.[0];
    this.picker().nativeElement.value = ''; // so that the same photo can be chosen again
    if (this.photos().length >= mostPhotos) {
      await this.overlays.alert({
        header: `Too many files. Max ${mostPhotos}.`,
        message: 'Delete a photo to add another.',
        buttons: ['OK'],
        backdropDismiss: false,
      });
      return;
    }
    if (!file?.type.includes('image/')) return;
    const url = URL.createObjectURL(file);
    this.addresses.push(url);
    this.photos.update(photos => [...photos, { file, asset: { url }, rekognizing: true }]);
    this.validatedImages.push(this.decide(file));
  }

  protected openImage(selectedImageIndex: number): Promise<void> {
    return this.viewing.run(async () => {
      const images = this.photos();
      const result = await this.dialogs.showPhotos({
        images,
        selectedImageIndex,
        allowDelete: this.allowDelete() && (this.editMode() || !this.isWorker),
        timesheetId: this.timesheetId(),
      });
      const deleted = result && images[result.imageIndex];
      // The list may have changed under the viewer.
      if (deleted)
        this.photos.update(photos => photos.filter(({ id, file }) => id !== deleted.id || file !== deleted.file));
    });
  }

  /** Ends when the photo may be shared, or is gone from the list. */
  private async decide(file: File): Promise<void> {
    do {
      this.change(file, { rekognizing: true, error: undefined });
      const error = await this.findFault(file);
      this.change(file, { rekognizing: false, error });
      if (!error) return;
    } while (this.isListed(file) && (await this.tellRefusal(file)));
    this.photos.update(photos => photos.filter(photo => photo.file !== file));
  }

  /** Why the photo may not be shared; nothing when it may. */
  private async findFault(file: File): Promise<string | undefined> {
    try {
      if (file.size > largestBytes) return tooLarge;
      await this.attachmentsService.checkCredentialsExpiration();
      const verdict = await this.awsRekognitionService.validateImage(file);
      if (!verdict?.ModerationLabels) return uploadTimeOut; // nobody has looked at it
      return verdict.ModerationLabels.length ? 'File not allowed under terms of use.' : undefined;
    } catch (failure) {
      return (failure as Partial<Error> | undefined)?.message || 'The photo could not be checked.';
    }
  }

  /** True when the photo shall be looked at once more. */
  private async tellRefusal(file: File): Promise<boolean> {
    const photo = this.photos().find(photo => photo.file === file);
    const isTimeOut = photo?.error === uploadTimeOut;
    const alert = await this.overlays.alert({
      cssClass: 'rekognition-alert',
      mood: 'error',
      header: isTimeOut ? 'Upload timed out.' : photo?.error,
      subHeader: isTimeOut ? 'Please reupload.' : 'Attachment not added.',
      message: markup`<div class="image-container"><img src="${photo?.asset?.url ?? ''}" alt=""></div>`,
      buttons: [{ text: 'OK' }, ...(isTimeOut ? [{ text: 'RETRY', role: 'retry' }] : [])],
      backdropDismiss: false,
    });
    return (await alert.closed).role === 'retry';
  }

  private isListed(file: File): boolean {
    return !this.isGone && this.photos().some(photo => photo.file === file);
  }

  private change(file: File, changes: Photo): void {
    this.photos.update(photos => photos.map(photo => (photo.file === file ? { ...photo, ...changes } : photo)));
  }
}
