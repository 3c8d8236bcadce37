/*
 * Fills the sandbox with conversations that look lived in: a long history, unread messages, shared
 * jobs, an invitation to meet, a group and an archived chat. It runs inside the constructor of
 * Conversations, after the conversations that come from work exist and before the listener for
 * shared phone numbers is added. First the plain conversations get a greeting, then the main
 * people get talks of their own. Each goes through talk, which posts the lines at past times and
 * then sets what every member has received and read. Times count back from the world's clock.
 */
import type { NewMessage } from '../../src/app/domains/chat/chat-client.ts';
import { type User, Users } from '../accounts/users.ts';
import { Channels } from '../chat-service/channels.ts';
import { Jobs } from '../jobs/records.ts';
import { MeetAndGreets } from '../meet-and-greets/records.ts';
import type { World } from '../world.ts';
import type { Conversation, Conversations } from './conversations.ts';

const minuteMs = 60 * 1000;
const hourMs = 60 * minuteMs;
const dayMs = 24 * hourMs;

/** Hours ago, who writes (nobody is the marketplace), and the text. */
type Line = [hoursAgo: number, author: User | undefined, text: string, more?: Partial<NewMessage>];

/**
 * The marks override the three flags before them, but not the two fields after them. The result is
 * compact JSON, which the search for a shared phone number relies on.
 */
const typed = (marks: object = {}) =>
  JSON.stringify({
    contains_phone_number: false,
    contains_email: false,
    can_mask_phone_number: false,
    ...marks,
    kind: 'message ',
    session_type: 'mobile',
  });

/** The first client and the first worker have known one another for months: a history to scroll through. */
const everyThursday = [
  ['Hi Ana, shall we say 10 on Thursday again?', 'Perfect, I’ll be there. Shall I bring the shopping bags?'],
  ['Yes please! And the blue umbrella, it may rain.', 'Noted. See you on Thursday.'],
  ['Thank you for today, the market was lovely.', 'I enjoyed it too. Rest your knee tonight!'],
  ['The physio says I may walk to the park now.', 'That’s wonderful news! Let’s try it next week.'],
];

/** What everybody has written to one another before the sandbox opened. */
export function talksAtStart(conversations: Conversations, world: World): void {
  const [users, channels, meetings] = [world.get(Users), world.get(Channels), world.get(MeetAndGreets)];
  const now = world.now().getTime();
  const person = (name: string) => users.named(`${name}@example.com`);
  const [mara, ana] = [person('client'), person('worker')];
  const [priya, tom, lucia, wei] = ['priya.nair', 'tom.becker', 'lucia.romano', 'wei.zhang'].map(person) as [
    User,
    User,
    User,
    User,
  ];
  const [joan, peter, rosa, colin] = ['joan.avery', 'peter.lam', 'rosa.silva', 'colin.frost'].map(person) as [
    User,
    User,
    User,
    User,
  ];

  const isOf = (user: User) => (message: { sender?: { userId: string } }) => message.sender?.userId === user.uid;

  /** `unread`: how many messages at the end the person hasn't read. */
  const talk = (conversation: Conversation, lines: Line[], { unread = 0, by }: { unread?: number; by?: User } = {}) => {
    const channel = conversations.channelOf(conversation);
    // The channel is as old as its first line, so lines have to be listed from oldest to newest.
    // Without lines it is created now.
    channel.createdAt = now - (lines[0]?.[0] ?? 0) * hourMs;
    for (const [hoursAgo, author, message, more] of lines) {
      // A line without an author gets neither type nor data of its own; both must then come from
      // more, which also overrides the defaults of a person's line.
      const kind = author ? { customType: 'message', data: typed() } : {};
      channels.post(channel, { ...kind, message, ...more }, author, now - hoursAgo * hourMs);
    }
    // Nobody is asked to read the code of conduct in a conversation that is already going.
    for (const { id } of channel.members.map(({ user }) => user)) conversation.readCodeOfConduct.add(id);
    for (const member of channel.members) {
      const fromOthers = channel.messages.filter(message => !isOf(member.user)(message));
      // Messages without a sender count as from others. With unread 2 for Mara, Ana's lines of 2
      // and 1.9 hours ago are the unread ones, so Mara has read up to one millisecond before the
      // earlier. Everybody else has read to the end, and so has she if there are fewer messages
      // than unread asks for.
      const firstUnread = member.user === by && unread ? fromOthers.at(-unread) : undefined;
      const lastMoment = channel.messages.at(-1)?.createdAt ?? 0;
      member.deliveredAt = lastMoment;
      member.readAt = firstUnread ? firstUnread.createdAt - 1 : lastMoment;
    }
  };
  // Takes up the conversation that agreements or requests already made, so no pair gets two. A new
  // one is made with add rather than open, which would push news of it to both.
  const between = (one: User, other: User) =>
    conversations.between(one, other) ?? conversations.add('one_on_one', [one, other]);
  const kind = (customType: string, data: object = {}): Partial<NewMessage> => ({
    customType,
    data: JSON.stringify(data),
  });
  const jobsOf = (client: User) => world.get(Jobs).all.filter(job => job.client === client);

  // Everybody whom work brought together has said hello.
  for (const conversation of [...conversations.all]) {
    // Relies on the constructor of Conversations, which names the client first and the worker
    // second. That holds because no other conversation has been added yet.
    const [client, worker] = conversations.channelOf(conversation).members.map(({ user }) => user) as [User, User];
    // Mara and Ana get their own talks further down; a greeting here would put newer lines before
    // older ones.
    if (client === mara || worker === ana) continue;
    talk(conversation, [
      [30, worker, `Hello ${client.firstName}, thanks for your interest. What kind of support are you looking for?`],
      [29, client, 'Mostly company and some help around the house.'],
    ]);
  }

  // Twelve weeks, oldest first: index 0 lies 12 × 168 = 2016 hours back, index 11 lies 168. The
  // four exchanges come round three times.
  const months = Array.from({ length: 12 }, (_, index): Line[] => {
    const hoursAgo = (12 - index) * 7 * 24;
    const [first, second] = everyThursday[index % everyThursday.length]! as [string, string];
    return [
      [hoursAgo, mara, first],
      [hoursAgo - 1, ana, second],
      [hoursAgo - 2, mara, index % 2 ? 'Great!' : 'Thank you.'],
    ];
  });
  // The records of jobs must hold a private job of Mara's without an outcome, since its id goes
  // into the message below.
  const privateJob = jobsOf(mara).find(job => job.kind === 'private' && !job.outcome)!;
  talk(
    between(mara, ana),
    [
      ...months.flat(),
      [70, ana, '', kind('lobby_invitation')],
      [52, undefined, 'Your session on Thursday is over.', kind('SENDBIRD:SESSION_IMPRESSION_PROMPT')],
      [51, undefined, 'positive', kind('SENDBIRD:SESSION_IMPRESSION_RESPONSE')],
      [
        50,
        undefined,
        'Thank you. A few words about the session help others too.',
        kind('SENDBIRD:PROVIDE_WRITTEN_FEEDBACK_NUDGE'),
      ],
      [28, mara, 'Could you also help with the garden this month?'],
      [27, ana, 'With pleasure. Send me the details and I’ll have a look.'],
      [
        3,
        mara,
        'Hi, I’m Mara. I wanted to discuss a support need.',
        kind('job', { posted_job_id: Number(privateJob.id) }),
      ],
      [2, ana, 'That looks good to me. I can start next week.'],
      [1.9, ana, 'Shall we plan the first session for Tuesday?'],
    ],
    { unread: 2, by: mara },
  );

  // These marks are what the circumvention banner looks for, so a client sees it in the talks with
  // Priya and Peter until they dismiss it.
  const phone = typed({ contains_phone_number: true, can_mask_phone_number: true });
  talk(between(mara, priya), [
    [49, priya, 'Hi Mara, I’d love to help with your job. I live around the corner.'],
    [48, mara, 'That’s good to hear! Are you free on weekends?'],
    [26, priya, 'Yes, on Sundays. You can call me on 0412 345 678.', { data: phone }],
  ]);
  const weisVisit = between(mara, wei);
  const meeting = { status: 'pending', requestor: wei, scheduledAt: new Date(now + 2 * dayMs) } as const;
  // The meeting has to exist before the talk, as its id goes into the invitation. While it is
  // pending, the conversation allows no second one.
  const { id: meetingId } = meetings.add({ conversationId: weisVisit.id, ...meeting });
  talk(
    weisVisit,
    [
      [31, mara, 'Hello Wei, I’m looking for a nurse for my mother’s wound care.'],
      [30, wei, 'Hello Mara, I do that every week. Shall we get to know each other first?'],
      [5, wei, '', kind('meet_and_greet_invited', { meet_and_greet_id: Number(meetingId) })],
    ],
    { unread: 1, by: mara },
  );
  talk(between(mara, tom), [
    [75, mara, 'Hi Tom, do you play chess?'],
    [74, tom, 'Badly, but with joy!'],
    [73, tom, '', kind('lobby_invitation')],
  ]);
  const archived = between(mara, lucia);
  talk(archived, [
    [900, mara, 'Hi Lucia, are you available on Mondays?'],
    [890, lucia, 'I’m sorry, my Mondays are full until spring.'],
  ]);
  // Only Mara's own entry is hidden, so Lucia still sees the conversation in her list.
  channels.memberIn(conversations.channelOf(archived), mara)!.isHidden = true;

  const team = conversations.add('group_chat', [mara, ana, tom], { name: 'Weekend team', operator: mara });
  const group = conversations.channelOf(team);
  channels.note(group, 'CHANNEL_CREATE', mara);
  // The note has just been written with the present time. Moved back ten days, or 240 hours, it
  // stands before the first line at 220 hours; this must happen before talk adds more, while the
  // note is still the last message.
  group.messages.at(-1)!.createdAt = now - 10 * dayMs;
  talk(team, [
    [220, mara, 'Welcome, both of you! Here we can arrange the weekends.'],
    [219, tom, 'Hello Ana, nice to meet you.'],
    [218, ana, 'Hi Tom! I can do Saturdays, if Sundays suit you.'],
    [4, tom, 'This Sunday I’m a little later, at 11.'],
  ]);

  talk(
    between(joan, ana),
    [
      [98, joan, 'Good morning dear, will you come on Friday?'],
      [97, ana, 'Good morning Joan! Yes, at 9 as always.'],
      [6, joan, 'I made scones. Bring an appetite.'],
    ],
    { unread: 1, by: ana },
  );
  talk(between(peter, ana), [
    [60, peter, 'Hi Ana, I’ve read your profile and would like to work with you.'],
    [59, ana, 'Thanks Peter! I’ve sent you an agreement to look at.'],
    [58, peter, 'I’ll read it tonight. My number is 0431 222 333.', { data: phone }],
    [
      57.9,
      undefined,
      'Call through Zelvo and your number stays private.',
      kind('SENDBIRD:MAKE_PROXY_VOICE_CALL', { link: 'Call Ana' }),
    ],
  ]);
  // The shared job stays the last message here, unlike in Mara's talk with Ana, so the fields that
  // look for a job at the end find this one.
  const rosasJob = jobsOf(rosa)[0]!;
  talk(
    between(rosa, ana),
    [
      [
        8,
        rosa,
        'Hi, I’m Rosa. I wanted to discuss a support need.',
        kind('job', { posted_job_id: Number(rosasJob.id) }),
      ],
    ],
    { unread: 1, by: ana },
  );
  // The text holds HTML, and the link to open travels apart from it in the data of the message.
  talk(between(colin, ana), [
    [200, ana, 'Hello Colin, before we meet I have a few questions.'],
    [
      199,
      ana,
      '<p>Please answer the <b>screening questions</b> before our session.</p>',
      kind('single_link', {
        kind: 'single_link',
        session_type: 'mobile',
        meta: { link_text: 'Open the questions', link_url: 'https://www.zelvo.example/screening' },
      }),
    ],
    [198, colin, 'All done. See you soon.'],
  ]);
}
