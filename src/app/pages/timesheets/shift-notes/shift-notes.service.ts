import { inject, Service } from '@angular/core';
import { answered, ApiService } from '@core/api';
import { Changes } from '@core/util/changes';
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

  /** A note was shared, or its photos are others. */
  readonly changes = new Changes();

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

  async getShiftNotes(after?: string) {
    return (await this.api.gqlQuery(eventDeliveriesDocument, { after, first: pageSize })).eventDeliveries;
  }

  async getShiftNoteById(id: string): Promise<ShiftNote | null> {
    return (await this.api.gqlQuery(eventDeliveryDocument, { id })).eventDelivery;
  }

  async shareShiftNote(shareShiftNoteInput: ShareShiftNoteInput) {
    const sent = this.api.gqlMutation(shareShiftNoteDocument, { shareShiftNoteInput });
    return (await this.changes.after(sent)).shareShiftNote?.status;
  }

  async getAttachments(id: string) {
    const { eventDelivery } = await this.api.gqlQuery(attachments.eventDeliveryDocument, { id });
    return eventDelivery?.shiftNote?.attachments;
  }

  /** New photos, each under "assets[]". */
  uploadAttachments(id: string, photos: FormData): Promise<unknown> {
    const path = `/api/v1/event_deliveries/shift_notes/${id}/upload_assets.json`;
    const sent = this.api.post(path, photos, { auth: true, headers: { 'Set-Serializer': 'multipart' } });
    return this.changes.after(answered(sent));
  }

  async deleteAttachment(id: string, reason?: string) {
    const deleteShiftNoteAttachmentInput = { id, ...(reason && { deletionReason: reason }) };
    const sent = this.api.gqlMutation(deleteShiftNoteAssetDocument, { deleteShiftNoteAttachmentInput });
    const answer = await this.changes.after(sent);
    return answer.deleteShiftNoteAsset;
  }
}
