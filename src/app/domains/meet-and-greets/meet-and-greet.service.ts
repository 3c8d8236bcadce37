import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import type { CreateMeetAndGreetInput, RespondToMeetAndGreetInput } from '@core/api/schema.generated';
import {
  createMeetAndGreetDocument,
  dismissMeetAndGreetDocument,
  getMeetAndGreetDocument,
  type GetMeetAndGreetQuery,
  respondToMeetAndGreetDocument,
} from './meet-and-greet.generated';

export type MeetAndGreet = GetMeetAndGreetQuery['meetAndGreet'];

/** A first meeting between a client and a worker. */
@Service()
export class MeetAndGreetService {
  private readonly api = inject(ApiService);

  async createMeetAndGreet(createMeetAndGreetInput: CreateMeetAndGreetInput) {
    const answer = await this.api.gqlMutation(createMeetAndGreetDocument, { createMeetAndGreetInput });
    return answer.createMeetAndGreet!.meetAndGreet;
  }

  async getMeetAndGreet(id: string): Promise<MeetAndGreet> {
    return (await this.api.gqlQuery(getMeetAndGreetDocument, { id })).meetAndGreet;
  }

  async updateMeetAndGreetStatus(respondToMeetAndGreetInput: RespondToMeetAndGreetInput) {
    const answer = await this.api.gqlMutation(respondToMeetAndGreetDocument, { respondToMeetAndGreetInput });
    const meeting = answer.respondToMeetAndGreet?.meetAndGreet;
    if (!meeting) throw new Error('There is no such meeting');
    return meeting;
  }

  /** Hides the conversation's banner. */
  async dismissMeetAndGreet(conversationId: string) {
    return (await this.api.gqlMutation(dismissMeetAndGreetDocument, { conversationId })).dismissMeetAndGreet!;
  }
}
