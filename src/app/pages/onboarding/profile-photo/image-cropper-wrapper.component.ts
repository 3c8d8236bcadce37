import {
  afterRenderEffect,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  ViewEncapsulation,
} from '@angular/core';
import { Latest } from '@core/util/latest';
import { IonIcon } from '@shared/icons/icon.component';
import { IonRange } from '@ionic/angular/ion-range';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { AriaHiddenDirective } from '@shared/aria-hidden/aria-hidden.directive';
import { ButtonComponent } from '@shared/button/button.component';
import { type CropperPosition, ImageCropperComponent, type ImageTransform } from 'ngx-image-cropper';
import { type Area, covering, pictureUnder, type Placement } from './crop-area';
import { cropPhoto, type PhotoCrop } from './crop-photo';

const MIN_ZOOM = 1;
const MAX_ZOOM = 4.1;
const step = 0.1;
const displayQuality = 0.8;

/** Shows a picture under a round frame. The person moves and enlarges the picture until the frame shows the right part. */
@Component({
  selector: 'app-image-cropper',
  imports: [AriaHiddenDirective, ButtonComponent, ImageCropperComponent, IonIcon, IonRange, IonSpinner],
  templateUrl: './image-cropper-wrapper.component.html',
  styleUrl: './image-cropper-wrapper.component.scss',
  encapsulation: ViewEncapsulation.None,
  host: { '(window:resize)': 'measure()' },
})
export class ImageCropperWrapperComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly selectedFile = input.required<File>();
  readonly maxWidth = input(500);
  readonly maxHeight = input(0);
  /** Each change of the crop, the first one included. The picture itself is made when it is needed. */
  readonly croppedImageEvent = output<PhotoCrop>();
  /** The file holds no picture that this device can show. */
  readonly unreadable = output();

  protected readonly MIN_ZOOM = MIN_ZOOM;
  protected readonly MAX_ZOOM = MAX_ZOOM;
  protected readonly step = step;
  /** The picture as the cropper draws it: light enough to be moved. The crop itself is cut from the chosen file. */
  protected readonly picture = linkedSignal<File, File | undefined>({
    source: this.selectedFile,
    computation: () => undefined,
  });
  protected readonly isReady = linkedSignal({ source: this.selectedFile, computation: () => false });
  protected readonly isDragMessageShown = signal(true);
  protected readonly scale = signal(MIN_ZOOM);

  /** The picture's frame on the screen. */
  private readonly frame = signal({ width: 1, height: 1 });
  private readonly circle = signal<Area>({ left: 0, top: 0, width: 1, height: 1 });
  /** Another picture begins in the middle, as large as the last one. */
  private readonly placement = linkedSignal<File, Placement>({
    source: this.selectedFile,
    computation: (_, last) => ({ scale: last?.value.scale ?? MIN_ZOOM, x: 0, y: 0 }),
  });
  protected readonly transform = computed<ImageTransform>(() => ({
    scale: this.placement().scale,
    translateH: this.placement().x * this.frame().width,
    translateV: this.placement().y * this.frame().height,
    translateUnit: 'px',
  }));

  private readonly compressions = new Latest();

  constructor() {
    effect(() => void this.compressFile(this.selectedFile()));
    // Without a role, screen readers would not read the name of the circle, which arrow keys move.
    afterRenderEffect(() => {
      if (this.isReady()) this.element.querySelector('.ngx-ic-cropper')?.setAttribute('role', 'group');
    });
  }

  protected cropperReady(): void {
    this.measure();
    this.isReady.set(true);
    this.place(this.placement());
  }

  protected moveCircle({ x1, y1, x2, y2 }: CropperPosition): void {
    this.measure();
    const { width, height } = this.frame();
    this.circle.set({ left: x1 / width, top: y1 / height, width: (x2 - x1) / width, height: (y2 - y1) / height });
    this.place(this.placement());
  }

  protected movePicture({ scale = MIN_ZOOM, translateH = 0, translateV = 0 }: ImageTransform): void {
    const { width, height } = this.frame();
    this.place({ scale, x: translateH / width, y: translateV / height });
  }

  protected zoomOut(): void {
    this.zoom(this.scale() - step);
  }

  protected zoomIn(): void {
    this.zoom(this.scale() + step);
  }

  protected zoom(scale: number): void {
    // Steps of a tenth don't add up exactly.
    this.scale.set(Math.min(Math.max(Math.round(scale * 10) / 10, MIN_ZOOM), MAX_ZOOM));
    this.place({ ...this.placement(), scale: this.scale() });
  }

  protected hideDragMessage(): void {
    this.isDragMessageShown.set(false);
  }

  private async compressFile(photo: File): Promise<void> {
    const size = { maxWidth: this.maxWidth(), maxHeight: this.maxHeight() };
    try {
      const picture = await this.compressions.ask(() => cropPhoto({ photo, ...size }, displayQuality));
      if (picture) this.picture.set(new File([picture], photo.name, { type: picture.type }));
    } catch {
      this.unreadable.emit();
    }
  }

  /** The cropper keeps its circle's place when the phone is turned, but tells nobody. */
  protected measure(): void {
    const picture = this.element.querySelector('img');
    if (!picture) return;
    const { width, height } = getComputedStyle(picture);
    this.frame.set({ width: parseFloat(width), height: parseFloat(height) });
  }

  private place(placement: Placement): void {
    this.placement.set(covering(this.circle(), placement));
    if (!this.isReady()) return;
    const area = pictureUnder(this.circle(), this.placement());
    const [maxWidth, maxHeight] = [this.maxWidth(), this.maxHeight()];
    this.croppedImageEvent.emit({ photo: this.selectedFile(), area, maxWidth, maxHeight });
  }
}
