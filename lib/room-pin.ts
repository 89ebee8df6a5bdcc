import { ApiError } from './api/error';

/** Whether a room refused only because its PIN is missing or wrong. Some refusals say so in words alone. */
export const isPinWanted = (error: unknown): boolean =>
  error instanceof ApiError &&
  (error.code === 'INVALID_PASSWORD' || (error.status === 403 && /password/i.test(error.message)));
