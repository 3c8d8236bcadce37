import { Channels } from '../chat-service/channels.ts';
import { Jobs } from '../jobs/records.ts';
import type { World } from '../world.ts';
import { type Conversation, Conversations } from './conversations.ts';

const dayMs = 24 * 60 * 60 * 1000;

/**
 * A client who has waited for a day for an answer to a private job is told of other workers. Nothing runs here while nobody
 * looks: it is found due when somebody opens their chats.
 */
export function remindOfUnansweredJob(world: World, conversation: Conversation): void {
  const channel = world.get(Conversations).channelOf(conversation);
  const { messages } = channel;
  const shared = messages.findLast(({ customType }) => customType === 'job');
  if (channel.customType !== 'one_on_one' || !shared || shared.createdAt + dayMs > world.now().getTime()) return;
  const { posted_job_id } = JSON.parse(shared.data) as { posted_job_id: number };
  if (world.get(Jobs).byId(String(posted_job_id))?.kind !== 'private') return;
  const later = messages.slice(messages.indexOf(shared) + 1);
  const customType = 'SENDBIRD:PRIVATE_JOB_24_HR_NO_REPLY';
  const isAnswered = later.some(({ sender }) => sender && sender.userId !== shared.sender?.userId);
  if (isAnswered || later.some(message => message.customType === customType)) return;
  const message = 'No answer yet? These workers may also be a good fit for your job.';
  const data = JSON.stringify({ posted_job_id });
  world.get(Channels).post(channel, { customType, message, data }, undefined, shared.createdAt + dayMs);
}
