/** The local back end has a chat of its own. */
export const loadChatClient = async () => (await import('../app/domains/chat/sandbox-chat-client')).SandboxChatClient;
