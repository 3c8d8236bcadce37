/** The local back end has a chat of its own. */
export const loadChatClient = async () => (await import('../app/core/chat/sandbox-chat-client')).SandboxChatClient;
