/** What workers can answer to a shared job. */
export const cannedReplies = [
  {
    id: '1',
    key: 'interested',
    linkText: 'I’m interested',
    messageText: 'Hi ClientName, thanks for sharing your job. I’d love to help. When would suit you for a chat?',
  },
  {
    id: '2',
    key: 'more_information',
    linkText: 'Tell me more',
    messageText: 'Hi ClientName, thanks for your message. Could you tell me a little more about the support you need?',
  },
  {
    id: '3',
    key: 'not_available',
    linkText: 'I’m not available',
    messageText: 'Hi ClientName, thank you for thinking of me. Unfortunately I can’t help with this job.',
    options: [
      { id: '31', key: 'not_looking', linkText: 'I’m not looking for more work' },
      { id: '32', key: 'unavailable_at_times', linkText: 'I’m not available at these times' },
      { id: '33', key: 'too_far', linkText: 'It’s too far away' },
      { id: '34', key: 'not_qualified', linkText: 'I don’t offer this kind of support' },
    ],
  },
];
