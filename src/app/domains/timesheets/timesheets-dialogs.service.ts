import { inject, Injector, Service, type Type } from '@angular/core';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import type { InputsOf, ResultOf } from '@core/overlays/own-modal';
import type { ClientContact } from '@domains/contacts/contact.service';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import type { ReportedHours } from './incident';
import type { Photo } from './photo';
import type { SharedNote, TimesheetDraft } from './timesheet';

/** Opens what belongs to support hours and their notes. Each promise gives what it ended with, nothing when people left it. */
@Service()
export class TimesheetsDialogsService {
  private readonly overlays = inject(OverlaysService);
  private readonly injector = inject(Injector);

  /** For a planned session, or for a client alone. */
  async logHours(timesheet: TimesheetDraft, scheduleEventDetail?: ScheduledEvent): Promise<void> {
    const { TimesheetsNewComponent } = await import('@pages/timesheets/new/timesheets-new.component');
    await this.open(TimesheetsNewComponent, { timesheet, scheduleEventDetail });
  }

  async reportIncident(hours: {
    timesheet: ReportedHours;
    hideEditButtons: boolean;
    startDate: string;
    startTime: string | null;
  }) {
    const { TimesheetsIncidentComponent } = await import('@pages/timesheets/incident/timesheets-incident.component');
    return this.open(TimesheetsIncidentComponent, hours);
  }

  async viewIncident(timesheet: ReportedHours): Promise<void> {
    const { ViewIncidentComponent } = await import('@pages/timesheets/incident/view-incident.component');
    await this.open(ViewIncidentComponent, { timesheet });
  }

  /** It waits until nothing else lies over the form. */
  async showHealthExamples(): Promise<void> {
    const { HealthMoodChangeExampleModalComponent } =
      await import('@pages/timesheets/health/health-mood-change-example-modal.component');
    const options = { component: HealthMoodChangeExampleModalComponent, cssClass: 'fullpage-modal' };
    this.injector.get(ModalDialogService).addDialogToQueue(options, 'health-note-examples');
  }

  async askToAcceptPhotoRules(): Promise<void> {
    const { AttachmentsGuidelinesComponent } =
      await import('@pages/timesheets/attachments/attachments-guidelines.component');
    await this.open(AttachmentsGuidelinesComponent, {});
  }

  async showPhotos(photos: {
    images: Photo[];
    selectedImageIndex: number;
    allowDelete: boolean;
    timesheetId?: string | null;
  }) {
    const { ImageSliderModalComponent } = await import('@pages/timesheets/attachments/image-slider-modal.component');
    return this.open(ImageSliderModalComponent, photos);
  }

  /** "success" when one of the client's contacts has got the note. */
  async shareNote(data: SharedNote) {
    const { ShiftNoteContactListComponent } =
      await import('@pages/timesheets/sharing/shift-note-contact-list.component');
    return this.open(ShiftNoteContactListComponent, { data });
  }

  async confirmSharing(shiftNote: SharedNote, contact: ClientContact) {
    const { ConfirmSharingComponent } = await import('@pages/timesheets/sharing/confirm-sharing.component');
    return this.open(ConfirmSharingComponent, { shiftNote, contact });
  }

  async offerPaymentWithinTenDays(): Promise<void> {
    const { RadezuvUveOfferModalComponent } = await import('@pages/timesheets/offer/radezuv-uve-offer-modal.component');
    await this.open(RadezuvUveOfferModalComponent, {}, { cssClass: 'full-modal', id: 'horizon-one-offer-modal' });
  }

  async askWhyNotWithinTenDays() {
    const { OptOutModalComponent } = await import('@pages/timesheets/offer/opt-out-modal.component');
    return this.open(OptOutModalComponent, {}, { cssClass: 'full-modal' });
  }

  async tellOfSuspension(suspensionStatus?: string | null, suspensionReason?: string | null): Promise<void> {
    const { SuspensionModalComponent } = await import('@pages/timesheets/offer/suspension-modal.component');
    await this.open(SuspensionModalComponent, { suspensionStatus, suspensionReason }, { cssClass: 'full-modal' });
  }

  private async open<Dialog>(
    component: Type<Dialog>,
    componentProps: InputsOf<Dialog>,
    options: { cssClass: string; id?: string } = { cssClass: 'fullpage-modal' },
  ): Promise<ResultOf<Dialog> | undefined> {
    const modal = await this.overlays.modal({ component, componentProps, ...options });
    return (await modal.closed).data;
  }
}
