/*
 * Tests the service through which a client shares a job in a chat, with chat, analytics and
 * sign-in replaced by stand-alone objects. The first two tests follow the mark that a new chat
 * leaves until it is asked for or the user signs out. The last one loses answers on purpose and
 * counts how often the job was posted.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { BehaviorSubject } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ChatService } from '../chat/chat.service';
import { JobSharing } from './job-sharing.service';

/**
 * Shared by all tests, and one of them signs out, so it is set back to true before the service is
 * built again.
 */
const isUserLoggedIn$ = new BehaviorSubject(true);
const messages = vi.fn();
const chat = {
  postJobMessage: vi.fn(),
  getChannel: async (url: string) => Promise.resolve({ url }),
  getMessagesQuery: () => ({ next: messages }),
};
let sharing: JobSharing;

beforeEach(() => {
  vi.resetAllMocks();
  isUserLoggedIn$.next(true);
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { isUserLoggedIn$ } },
      { provide: ChatService, useValue: chat },
      { provide: AnalyticsService, useValue: { clicked: vi.fn() } },
    ],
  });
  sharing = TestBed.inject(JobSharing);
});

it('ends the first job in a new chat on a page of its own, whatever chat is opened meanwhile, and only that one', () => {
  sharing.begin('ana', true);
  expect(sharing.endsBeginning('ben')).toBe(false);
  expect(sharing.endsBeginning('ana')).toBe(true);
  expect(sharing.endsBeginning('ana')).toBe(false);
  sharing.begin('ana', true);
  // Signing out must wipe the mark that the second begin has just set, or the next user would
  // inherit it.
  isUserLoggedIn$.next(false);
  expect(sharing.endsBeginning('ana')).toBe(false);
});

it('ends the first job for a worker from the shortlist in the conversation, until the client searches again', () => {
  for (const isFromShortlist of [true, false]) {
    sharing.isFromShortlist = isFromShortlist;
    // Needed in both rounds: asking uses up the mark even when the shortlist turns the result to
    // false.
    sharing.begin('ana', true);
    expect(sharing.endsBeginning('ana')).toBe(!isFromShortlist);
  }
});

it('sends a job once, though the answer is lost, and again when it did not arrive', async () => {
  // Status 0 means that no response was read, so the job may or may not have reached the chat.
  const lost = new HttpErrorResponse({ status: 0 });
  chat.postJobMessage.mockRejectedValueOnce(lost);
  // The last message already holds job 7, so the failed post counts as delivered and share
  // resolves after one post.
  messages.mockResolvedValueOnce([{ customType: 'job', data: '{"posted_job_id":7}' }]);
  await sharing.share('7', 'ana', 'Hi');
  expect(chat.postJobMessage).toHaveBeenCalledTimes(1);

  chat.postJobMessage.mockRejectedValueOnce(lost);
  // The chat still ends with job 7 when job 8 is looked for, so the loss is real and share rejects
  // with the same error. The next call posts again: one post for job 7 and two for job 8 make
  // three.
  messages.mockResolvedValue([{ customType: 'job', data: '{"posted_job_id":7}' }]);
  await expect(sharing.share('8', 'ana', 'Hi')).rejects.toBe(lost);
  await sharing.share('8', 'ana', 'Hi');
  expect(chat.postJobMessage).toHaveBeenCalledTimes(3);
});
