import type { PushService } from './push';

// Pages have no push messages. They get everything over their socket.
export const pushProjectId = (): string | undefined => undefined;
export const isGenericHostClient = (): boolean => false;
export const loadPushService = async (): Promise<PushService | null> => null;
