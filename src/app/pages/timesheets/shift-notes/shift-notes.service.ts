import { inject, Service } from '@angular/core';
import { Subject } from 'rxjs';
import { ApiService, bodyOf } from '@core/api';
import * as attachments from '@domains/timesheets/attachments.generated';
import {
  deleteShiftNoteAssetDocument,
  eventDeliveriesDocument,
  type EventDeliveriesQuery,
  eventDeliveryDocument,
  type EventDeliveryQuery,
  shareShiftNoteDocument,
  type ShareShiftNoteInput,
} from './shift-notes.generated';

export type ListedShiftNote = NonNullable<EventDeliveriesQuery['eventDeliveries']>['nodes'][number];
export type ShiftNote = NonNullable<EventDeliveryQuery['eventDelivery']>;

const pageSize = 20;

/** What workers wrote about each session, with its photos. A note goes by the id of its support hours. */
@Service()
export class ShiftNotesService {
  private readonly api = inject(ApiService);
  private readonly changes = new Subject<void>();

  /** Why a client deletes a photo. */
  get deletionReasons() {
    return [
      { text: "I didn't give my consent.", val: 'i_did_not_give_my_consent' },
      { text: 'It isn’t relevant to me.', val: 'it_is_not_relevant_to_me' },
      { text: 'It includes personal or sensitive information.', val: 'it_includes_personal_or_sensitive_information' },
      { text: "I don't like it.", val: 'i_do_not_like_it' },
      { text: 'Something else.', val: 'something_else' },
    ];
  }

  refresh(): void {
    this.changes.next();
  }

  /** A note has been shared. */
  onRefreshList() {
    return this.changes.asObservable();
  }

  async getShiftNotes(after?: string) {
    return (await this.api.gqlQuery(eventDeliveriesDocument, { after, first: pageSize })).eventDeliveries;
  }

  async getShiftNoteById(id: string): Promise<ShiftNote | null> {
    return (await this.api.gqlQuery(eventDeliveryDocument, { id })).eventDelivery;
  }

  async shareShiftNote(shareShiftNoteInput: ShareShiftNoteInput) {
    return (await this.api.gqlMutation(shareShiftNoteDocument, { shareShiftNoteInput })).shareShiftNote?.status;
  }

  async getAttachments(id: string) {
    const { eventDelivery } = await this.api.gqlQuery(attachments.eventDeliveryDocument, { id });
    return eventDelivery?.shiftNote?.attachments;
  }

  /** New photos, each under "assets[]". */
  uploadAttachments(id: string, photos: FormData): Promise<unknown> {
    const path = `/api/v1/event_deliveries/shift_notes/${id}/upload_assets.json`;
    return bodyOf(this.api.post(path, photos, { auth: true, headers: { 'Set-Serializer': 'multipart' } }));
  }

  async deleteAttachment(id: string, reason?: string) {
    const deleteShiftNoteAttachmentInput = { id, ...(reason && { deletionReason: reason }) };
    const answer = await this.api.gqlMutation(deleteShiftNoteAssetDocument, { deleteShiftNoteAttachmentInput });
    return answer.deleteShiftNoteAsset;
  }
}
