import { ApiError } from './api/error';

/** Whether a room refused entry because the PIN was missing or wrong. Some servers only say so in the message. */
export const isPinWanted = (error: unknown): boolean =>
  error instanceof ApiError &&
  (error.code === 'INVALID_PASSWORD' || (error.status === 403 && /password/i.test(error.message)));
