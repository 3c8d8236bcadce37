import { Component, computed, DestroyRef, type ElementRef, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { brandImage } from '@core/config/app-config';
import { Phone } from '@core/device/phone';
import type { PhotoAnalysis, ProfilePhoto } from '@domains/onboarding/onboarding.service';
import { injectIntoSight } from '@core/util/into-sight';
import { IonIcon } from '@shared/icons/icon.component';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { CollapsibleComponent } from '@shared/collapsible/collapsible.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { filter, firstValueFrom } from 'rxjs';
import { injectFinishSetup } from '../finish-setup';
import { OnboardingBasePage } from '../onboarding-base.page';
import { OnboardingHeaderComponent } from '../onboarding-header.component';
import { cropPhoto, type PhotoCrop } from './crop-photo';
import { FileService } from './file.service';
import { ImageCropperWrapperComponent } from './image-cropper-wrapper.component';

/** In megabytes. */
const MAX_SIZE = 10;
/** The page shows a smaller copy of the photo: the phone has less to do. */
const shownWidth = 1000;
const uploadFailed = 'An error ocurred. Please try again later.';
const wrongFormat = 'You need to upload files in format:jpg | png';

/** The order in which advice counts: the worker reads one thing at a time. */
const points = ['faces', 'sunglasses', 'smile', 'quality', 'drawing'] as const;

interface UploadAnswer {
  avatar?: unknown;
  error?: unknown;
}

/** The worker picks or takes a photo, crops it and reads what the back end thinks of it. */
@Component({
  selector: 'app-profile-photo',
  imports: [
    ButtonComponent,
    CollapsibleComponent,
    HeadingComponent,
    ImageCropperWrapperComponent,
    IonIcon,
    OnboardingHeaderComponent,
    StepFrame,
    UserAvatarGqlComponent,
  ],
  templateUrl: './profile-photo.component.html',
  styleUrl: './profile-photo.component.scss',
})
export class ProfilePhotoComponent extends OnboardingBasePage {
  private readonly fileService = inject(FileService);
  private readonly phone = inject(Phone);
  private readonly destroyRef = inject(DestroyRef);
  private readonly finishSetup = injectFinishSetup();
  private readonly bringIntoSight = injectIntoSight();
  private readonly fileField = viewChild.required<ElementRef<HTMLInputElement>>('fileField');
  private readonly notes = viewChild.required<ElementRef<HTMLElement>>('notes');

  protected readonly MAX_SIZE = MAX_SIZE;
  protected readonly examplePhoto = brandImage('demo-profile-photo.svg');
  protected readonly exampleFrame = brandImage('profile-photo-overlay.svg');
  private readonly isAndroid = this.phone.isNative && this.phone.os === 'android';

  private readonly onboarding = signal<ProfilePhoto | null>(null);
  /** The photo in place. */
  protected readonly photo = computed(() => this.onboarding()?.avatar?.big);
  protected readonly selectedFile = signal<File | null>(null);
  protected readonly crop = signal<PhotoCrop | null>(null);
  /** Until there is a picture, which needs the room. */
  protected readonly areGuidelinesOpen = signal(true);
  protected readonly errorMessage = signal('');
  protected readonly showSuccessMessage = signal(false);
  protected readonly imageAnalysisResult = signal('');
  private photoChannelSubscriptionActive = false;
  private readonly isPrepared = computed(() => !this.selectedFile() || !!this.crop());
  private readonly prepared = toObservable(this.isPrepared).pipe(filter(Boolean));

  constructor() {
    super();
    void this.loadPhoto().catch(() => {}); // the upload asks again
    void this.loadStatus();
    this.destroyRef.onDestroy(() => this.onboardingService.unsubscribeFromPhotoChannel());
  }

  /** On Android the file field offers no camera. Elsewhere the system does it. */
  protected async selectPhoto(): Promise<void> {
    const pick = () => this.fileField().nativeElement.click();
    if (!this.isAndroid) return pick();
    await this.overlays.actionSheet({
      header: 'Profile photo options',
      buttons: [
        { text: 'Select a photo', handler: pick },
        { text: 'Take a photo', handler: () => void this.takePhoto() },
        { text: 'Cancel', role: 'cancel' },
      ],
    });
  }

  protected processFileInputChange(): void {
    const field = this.fileField().nativeElement;
    const file = field.files?.[0];
    field.value = ''; // the same file can be chosen again
    if (!file) return;
    if (file.type.startsWith('image/')) this.processFile(file);
    else this.refuse(wrongFormat);
  }

  protected refuseUnreadable(): void {
    this.dropSelection();
    this.refuse(wrongFormat);
  }

  protected async nextStep(): Promise<void> {
    // A large picture takes a moment, and must not be left behind.
    const isChosen = !!this.selectedFile();
    if (!this.isPrepared())
      await this.overlays.busy('Loading...', () => firstValueFrom(this.prepared, { defaultValue: true }));
    const crop = this.crop();
    if (isChosen && !crop) return; // it can't be read, of which the worker knows by now, or the page was left
    if (crop) return this.submitStep({ then: () => this.uploadPhoto(crop) });
    return this.submitStep({
      check: () => {
        if (!this.photo()) this.refuse('Provide a profile photo.');
        return !!this.photo();
      },
      save: () =>
        this.onboardingService.updateProfilePhotoDetailsForSalesforce({ user: { carer_profile_attributes: {} } }),
      then: () => this.finishSetup(),
    });
  }

  protected async backStep(): Promise<void> {
    await this.navController.navigateBack('/onboarding/your-name');
  }

  private refuse(reason: string): void {
    this.errorMessage.set(reason);
    this.showNotes();
  }

  /** A large picture pushes the notes out of the part of the page that the worker sees. */
  private showNotes(): void {
    if (this.destroyRef.destroyed) return; // the worker left during the upload
    this.bringIntoSight(() => this.notes().nativeElement);
  }

  private async takePhoto(): Promise<void> {
    const photo = await this.fileService.getPicture().catch(() => null);
    if (photo) this.processFile(photo);
  }

  private processFile(file: File): void {
    if (file.size / 1024 / 1024 > MAX_SIZE) {
      this.refuse(`The image size is too large. Please select image size up to ${MAX_SIZE}MB.`);
      return;
    }
    this.errorMessage.set('');
    this.showSuccessMessage.set(false);
    this.crop.set(null);
    this.areGuidelinesOpen.set(false);
    this.selectedFile.set(file);
  }

  private async uploadPhoto(crop: PhotoCrop): Promise<void> {
    this.imageAnalysisResult.set('');
    try {
      await this.overlays.busy('Uploading photo...', () => this.sendPhoto(crop));
      this.errorMessage.set('');
      this.showSuccessMessage.set(true);
      this.showNotes();
    } catch (failure) {
      const { error } = (failure ?? {}) as UploadAnswer;
      this.refuse(typeof error === 'string' ? error : uploadFailed);
      this.showSuccessMessage.set(false);
    }
  }

  /** Fails with the reason under `error`, if the back end gives one. */
  private async sendPhoto(crop: PhotoCrop): Promise<void> {
    const photo = await cropPhoto(crop);
    const user = this.onboarding() ?? (await this.loadPhoto());
    const form = new FormData();
    form.append('avatar', photo, this.selectedFile()!.name.replaceAll("'", ''));
    form.append('user_id', user!.id!);
    const answer = await this.onboardingService.updateProfilePhoto<UploadAnswer>(form);
    if (!answer.avatar) throw answer.error;
    const shown = await cropPhoto({ ...crop, maxWidth: shownWidth }).catch(() => photo);
    if (this.destroyRef.destroyed) return;
    this.subscribeToPhotoAnalysis();
    this.onboarding.set({ ...user!, avatar: { big: this.addressOf(shown) } });
    this.dropSelection();
  }

  private async loadPhoto(): Promise<ProfilePhoto | null> {
    const user = await this.onboardingService.getOnboardingDetails('profilePhoto');
    this.onboarding.set(user);
    if (user?.avatar?.big) this.subscribeToPhotoAnalysis();
    return user;
  }

  private subscribeToPhotoAnalysis(): void {
    if (this.photoChannelSubscriptionActive || this.destroyRef.destroyed) return;
    this.photoChannelSubscriptionActive = true;
    this.onboardingService
      .profilePhotoBroadcaster()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(analysis => this.advise(analysis));
    this.onboardingService.subscribeToProfilePhotoAnalysisChannel();
  }

  private advise({ improvements }: PhotoAnalysis): void {
    const advice = points.map(point => improvements?.[point]).find(text => text);
    if (!advice) return;
    this.imageAnalysisResult.set(advice);
    if (this.showSuccessMessage()) this.showNotes(); // the worker is reading them
  }

  private dropSelection(): void {
    this.selectedFile.set(null);
    this.crop.set(null);
  }

  /** An address for a picture in memory, for as long as the page lives. */
  private addressOf(photo: Blob): string {
    const address = URL.createObjectURL(photo);
    this.destroyRef.onDestroy(() => URL.revokeObjectURL(address));
    return address;
  }
}
