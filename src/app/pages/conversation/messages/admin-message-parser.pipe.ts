import { Pipe, type PipeTransform } from '@angular/core';
import type { ChatChannel, ChatMessage } from '@domains/chat/chat-client';
import { CustomChannelTypeEnum } from '@domains/chat/chat.service';
import { jsonRecord } from '@core/util/json-record';
import { ArrayToStringPipe } from '@shared/array-to-string/array-to-string.pipe';

interface Person {
  user_id: string;
  nickname: string;
}

interface GroupEvent {
  type?: string;
  requester?: Person;
  users?: Person[];
  reason?: string;
  changes?: { key: string; old: string; new: string }[];
}

const lists = new ArrayToStringPipe();

const joined = (texts: string[]) => {
  const { start, end } = lists.transform(texts);
  return end ? `${start} and ${end}` : start;
};

/** What has changed in a group, as a sentence of plain text: names are what people chose to call themselves. */
@Pipe({ name: 'adminMessageParser' })
export class AdminMessageParserPipe implements PipeTransform {
  transform(message: ChatMessage, channel: ChatChannel, userId?: string): string | undefined {
    if (channel.customType === CustomChannelTypeEnum.OneOnOne) return undefined;
    const { type, requester, users = [], reason, changes = [] } = jsonRecord(message.data) as GroupEvent;
    const nameOf = (person: Person) => (person.user_id === userId ? 'You' : person.nickname);
    const operator = channel.members.find(({ role }) => role === 'operator');

    /** Nothing when the event names nobody. */
    const moved = (verb: string, people: Person[], where: string) => {
      if (!people.length) return '';
      const actor = channel.myRole === 'operator' ? 'You' : (operator?.nickname ?? '');
      const names = people.map(person => (person.user_id === userId ? 'you' : person.nickname));
      return `${actor} ${verb} ${joined(names)} ${where} the group.`;
    };

    switch (type) {
      case 'CHANNEL_CREATE':
        return requester ? `${nameOf(requester)} created a group.` : message.message;
      case 'USER_LEAVE':
        if (reason !== 'LEFT_BY_OWN_CHOICE') return moved('removed', users, 'from');
        return users[0] ? `${nameOf(users[0])} left the group.` : '';
      case 'USER_JOIN':
        return moved(
          'added',
          users.filter(({ user_id }) => user_id !== operator?.userId),
          'to',
        );
      case 'CHANNEL_CHANGE': {
        if (!requester || !changes.length) return '';
        const texts = changes.map(change => `${change.key} from '${change.old}' to '${change.new}'`);
        return `${nameOf(requester)} changed ${joined(texts)}`;
      }
      default:
        return message.message;
    }
  }
}
