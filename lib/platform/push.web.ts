import type { PushService } from './push';

// A page gets its news over its socket; it has no push of its own.
export const pushProjectId = (): string | undefined => undefined;
export const isGenericHostClient = (): boolean => false;
export const loadPushService = async (): Promise<PushService | null> => null;
