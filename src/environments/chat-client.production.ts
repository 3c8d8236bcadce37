export const loadChatClient = async () => (await import('../app/domains/chat/sendbird-chat-client')).SendbirdChatClient;
