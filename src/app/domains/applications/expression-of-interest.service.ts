import { inject, Service } from '@angular/core';
import { ApiService, getGraphQlError } from '@core/api';
import { ChatService } from '../chat/chat.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { Changes } from '@core/util/changes';
import {
  acceptRequestDocument,
  type ClientRequestsFragment,
  connectionRequestsDocument,
  declineRequestDocument,
  dismissRequestDocument,
} from './expression-of-interest.generated';
import { connectionRequestsDocument as filteredRequestsDocument } from './filtered-requests.generated';
import { postedJobDocument as jobConversationDocument } from './job-conversation.generated';

/** A status of 200 means that the answer counts. */
export interface RequestResponse {
  status?: number;
}

export type ClientRequests = ClientRequestsFragment;
export type ClientRequest = ClientRequests['nodes'][number];

export interface ExpressionOfInterestUpdate {
  uuid: string;
  state: string;
}

export const inbox = '/tabs/inbox';

export const isAccepted = (response?: RequestResponse | null) => response?.status === 200;

/** Workers' applications and clients' offers: one side asks, the other answers. */
@Service()
export class ExpressionOfInterestService {
  private readonly api = inject(ApiService);
  private readonly chatService = inject(ChatService);
  private readonly overlays = inject(OverlaysService);

  /** Answers to them, so that open lists show the new state. */
  readonly changes = new Changes<ExpressionOfInterestUpdate>();

  /** Those that the signed-in person has to answer, or those that they made. */
  async getClientRequests(isResponder: boolean, first: number, after = ''): Promise<ClientRequests> {
    return (await this.api.gqlQuery(connectionRequestsDocument, { first, after, isResponder })).connectionRequests;
  }

  async getFilteredClientRequests(uuids: string[]): Promise<ClientRequests> {
    return (await this.api.gqlQuery(filteredRequestsDocument, { uuids })).connectionRequests;
  }

  /** The channel in which the signed-in worker talks about a job; nothing before there is one. */
  async getSendbirdChannelDetail(postedJobId: string): Promise<{ channelUrl: string | null } | null | undefined> {
    const { postedJob } = await this.api.gqlQuery(jobConversationDocument, { id: postedJobId });
    return postedJob?.workerFields?.conversation?.sendbirdChannelDetail;
  }

  async acceptRequest(requestUuid: string): Promise<RequestResponse | null> {
    const { acceptRequest } = await this.api.gqlMutation(acceptRequestDocument, { requestUuid });
    return this.published(requestUuid, 'accepted', acceptRequest?.response);
  }

  async declineRequest(requestUuid: string): Promise<RequestResponse | null> {
    const { declineRequest } = await this.api.gqlMutation(declineRequestDocument, { requestUuid });
    return this.published(requestUuid, 'declined', declineRequest?.response);
  }

  async dismissRequest(requestUuid: string): Promise<RequestResponse | null> {
    const { dismissRequest } = await this.api.gqlMutation(dismissRequestDocument, { requestUuid });
    return dismissRequest?.response as RequestResponse | null;
  }

  /** The page of the chat between two people, which leaves the archive; the inbox, with a word, when there is none. */
  async findConversationChannel(userUid?: string | null, otherUserUid?: string | null): Promise<string> {
    try {
      const channel = userUid && otherUserUid && (await this.chatService.findChannel(userUid, otherUserUid));
      if (!channel) throw new Error('The two have no chat');
      if (channel.isHidden) await this.chatService.unarchiveConversation(channel);
      return `/conversation/${channel.url}`;
    } catch (failure) {
      await this.overlays.tellFailure(failure, getGraphQlError(failure));
      return inbox;
    }
  }

  /** Whoever answers again after a lost receipt has answered. */
  private async published(uuid: string, state: string, answer: unknown): Promise<RequestResponse | null> {
    const response = answer as RequestResponse | null;
    if (!isAccepted(response)) {
      const [standing] = (await this.getFilteredClientRequests([uuid])).nodes;
      if (standing?.state !== state) return response;
    }
    this.changes.tell({ uuid, state });
    return { status: 200 };
  }
}
