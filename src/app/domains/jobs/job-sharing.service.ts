import { inject, Service, signal } from '@angular/core';
import { SendOnce } from '@core/api/send-once.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { forgetAtSignOut } from '@core/session';
import { jsonRecord } from '@core/util/json-record';
import { ChatService } from '../chat/chat.service';

/** The one-to-one conversation into which a job is being shared. */
export interface ConversationToShareJob {
  name: string;
  first_name: string;
  avatar?: string | null;
  id: string;
  /** Of the worker. */
  userid: string;
  channelUrl: string;
}

/** With whom a client is sharing a job, and what comes next. */
@Service()
export class JobSharing {
  private readonly chatService = inject(ChatService);
  private readonly analytics = inject(AnalyticsService);
  private readonly sendOnce = inject(SendOnce);

  /** The chat in sight. Who writes a job for it keeps it, since other chats may be opened meanwhile. */
  readonly conversation = signal<ConversationToShareJob | null>(null);
  /** Until the client searches again, the first job for a worker ends in the conversation. */
  isFromShortlist = false;
  /** Of a chat in which nothing is written yet. */
  private newChannelUrl?: string;

  constructor() {
    forgetAtSignOut(() => {
      this.conversation.set(null);
      this.newChannelUrl = undefined;
      this.isFromShortlist = false;
    });
  }

  /** The client opens a chat, or goes on in one. The first job in a new chat ends on a page of its own. */
  begin(channelUrl: string, isNew: boolean): void {
    this.newChannelUrl = isNew ? channelUrl : undefined;
  }

  /** Posts the job into the chat, below a greeting, which is empty when the two have talked before. */
  async share(jobId: string, sendbirdChannelUrl: string, body: string): Promise<void> {
    await this.sendOnce.run<unknown>(
      `job ${jobId} in ${sendbirdChannelUrl}`,
      () => this.chatService.postJobMessage({ body, postedJobId: Number(jobId), sendbirdChannelUrl }),
      () => this.isLastMessage(jobId, sendbirdChannelUrl),
    );
    this.analytics.clicked({ object_type: 'Button', object_target: 'Share private job clicked' });
  }

  /** Whether a page of its own follows on what was shared. True once for each new chat. */
  endsBeginning(channelUrl: string): boolean {
    const isFirst = channelUrl === this.newChannelUrl;
    if (isFirst) this.newChannelUrl = undefined;
    return isFirst && !this.isFromShortlist;
  }

  private async isLastMessage(jobId: string, channelUrl: string): Promise<boolean> {
    const channel = await this.chatService.getChannel(channelUrl);
    const [last] = await this.chatService.getMessagesQuery(channel, { limit: 1 }).next();
    return last?.customType === 'job' && String(jsonRecord(last.data)['posted_job_id']) === String(jobId);
  }
}

export const firstNameOf = (conversation?: ConversationToShareJob | null): string =>
  conversation?.name.split(' ')[0] ?? '';
