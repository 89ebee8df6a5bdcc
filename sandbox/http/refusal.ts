import type { ErrorBody } from '@/shared/wire/account';

/** An error that the client gets, with its status, code and message. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly code: string,
    message: string,
    readonly extra: Omit<ErrorBody, 'code' | 'message'> & Record<string, unknown> = {},
  ) {
    super(message);
  }
}

/** Ends a request: `throw refuse(409, 'SEAT_OCCUPIED', 'Somebody sits here.')`. */
export const refuse = (
  status: number,
  code: string,
  message: string,
  extra?: Omit<ErrorBody, 'code' | 'message'> & Record<string, unknown>,
) => new Refusal(status, code, message, extra);
