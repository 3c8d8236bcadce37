export const loadChatClient = async () => (await import('../app/core/chat/sendbird-chat-client')).SendbirdChatClient;
