import { DestroyRef, inject } from '@angular/core';
import type { ChannelEventHandler } from './chat-client';
import { ChatService } from './chat.service';

let count = 0;

/** Listens for as long as the screen lives, under an id of its own: the same screen may stand in the stack twice. */
export function listenToChannels(name: string, handler: ChannelEventHandler): void {
  const chatService = inject(ChatService);
  const id = `${name}${++count}`;
  chatService.addChannelEventHandler(id, handler);
  inject(DestroyRef).onDestroy(() => chatService.removeChannelEventHandler(id));
}
