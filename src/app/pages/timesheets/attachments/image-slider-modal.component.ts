/*
 * Shows the photos in a Swiper carousel and lets the one on screen be deleted after a question.
 * Swiper reports each move to the position signal, and a deletion reads its index from there. A
 * client must pick a reason, others only confirm. Once the stored photo is gone, the modal closes
 * with that index, and the opener takes the photo out of its own list.
 */
import {
  afterNextRender,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  linkedSignal,
  viewChild,
} from '@angular/core';
import { isNotFound } from '@core/api';
import { markup, type Text, toMessage } from '@core/overlays/markup';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { AuthService } from '@core/session';
import { ShiftNotesService } from '../shift-notes/shift-notes.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import Swiper from 'swiper';
import { Zoom } from 'swiper/modules';
import type { Photo } from '@domains/timesheets/photo';

interface DeletedImage {
  /**
   * The index counts in the list that the modal was opened with, so the opener must look it up in
   * that same list.
   */
  action: 'delete';
  imageIndex: number;
}

/** The photos of support notes one at a time, to look at closely and to delete. */
@Component({
  selector: 'app-image-slider',
  imports: [
    ButtonComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonTitle,
    IonToolbar,
    ModalBackComponent,
  ],
  templateUrl: './image-slider-modal.component.html',
  styleUrl: './image-slider-modal.component.scss',
})
export class ImageSliderModalComponent {
  private readonly shiftNotesService = inject(ShiftNotesService);
  private readonly overlays = inject(OverlaysService);
  private readonly isClient = inject(AuthService).userIs('consumer');
  readonly closeModal = injectCloseOwnModal<DeletedImage>();
  private readonly carousel = viewChild.required<ElementRef<HTMLElement>>('carousel');
  private readonly deleting = new SingleFlight();
  private swiper?: Swiper;

  readonly images = input.required<Photo[]>();
  readonly selectedImageIndex = input(0);
  readonly allowDelete = input(false);
  readonly timesheetId = input<string | null>();

  /** Which photo is on screen. */
  protected readonly position = linkedSignal(this.selectedImageIndex);

  constructor() {
    // The carousel element can be read only after the view is rendered, and Swiper needs the real
    // element.
    afterNextRender(() => {
      this.swiper = new Swiper(this.carousel().nativeElement, {
        modules: [Zoom],
        zoom: true,
        initialSlide: this.selectedImageIndex(),
        observer: true, // the modal gets its size only when it opens
        resizeObserver: true,
        on: { activeIndexChange: ({ activeIndex }) => this.position.set(activeIndex) },
      });
    });
    // The modal may be gone before its first render, and then there is no Swiper to destroy.
    inject(DestroyRef).onDestroy(() => this.swiper?.destroy());
  }

  protected show(position: number): void {
    // The position isn't set here: Swiper's activeIndexChange does it, so swipes and calls of this
    // method take the same path.
    this.swiper?.slideTo(position);
  }

  protected confirmDeteleImage(): Promise<void> {
    // The run lasts until the question is answered and the deletion has ended, so that a second
    // press in the meantime doesn't start another one.
    return this.deleting.run(async () => {
      if (this.isClient) return this.deleteWithReason();
      const alert = await this.overlays.alert({
        header: 'Delete attachment?',
        buttons: [
          { text: 'CANCEL', role: 'cancel' },
          { text: 'DELETE', role: 'confirm' },
        ],
      });
      if ((await alert.closed).role === 'confirm') await this.removeImage();
    });
  }

  private async deleteWithReason(): Promise<void> {
    // The handlers below are made before the alert exists, so they reach it through this variable,
    // which is filled once the alert is there. Until then say does nothing.
    let element: HTMLIonAlertElement | undefined = undefined;
    const say = (message?: Text) => element && (element.message = message && toMessage(message));
    // For radio inputs, Ionic hands the button's handler the chosen value, or undefined when none
    // is chosen. Returning false keeps the alert open, so it can't be confirmed without a reason.
    const insist = (reason?: string) => {
      if (!reason) say(markup`<p class="warning" role="alert">Please select a reason for deletion.</p>`);
      return !!reason;
    };
    const alert = await this.overlays.alert<{ values: string }>({
      header: 'Why do you want to delete the attachment?',
      inputs: this.shiftNotesService.deletionReasons.map(({ text, val }) => ({
        type: 'radio' as const,
        label: text,
        value: val,
        // Choosing a reason takes the warning away, as say without a message clears it.
        handler: () => void say(),
      })),
      buttons: [
        { text: 'Cancel', role: 'cancel' },
        { text: 'DELETE', role: 'confirm', handler: insist },
      ],
    });
    element = alert.element;
    const { data, role } = await alert.closed;
    if (role === 'confirm') await this.removeImage(data?.values);
  }

  private async removeImage(reason?: string): Promise<void> {
    // Read once, before anything is awaited, so that the photo deleted and the index reported
    // belong together even if the carousel moves meanwhile.
    const imageIndex = this.position();
    const { id } = this.images()[imageIndex]!;
    try {
      // A photo without an id was picked but not yet stored, so there is nothing to delete at the
      // back end and only the index is reported.
      if (id) await this.overlays.busy('Loading...', () => this.shiftNotesService.deleteAttachment(id, reason));
    } catch (failure) {
      // Gone already, when only the answer to an earlier press was lost.
      if (!isNotFound(failure)) {
        // The modal stays open here and reports no deletion, so the photo remains in the opener's
        // list.
        return this.overlays.tellFailure(failure, 'Unable to delete attachment. Please try again.');
      }
    }
    await this.closeModal({ action: 'delete', imageIndex });
  }
}
