// Keeps writes from being done twice. Every write carries an idempotency key. If its answer was lost and the user
// presses again, it is sent with the same key. Nothing is repeated automatically: a backend may ignore keys.
import { randomUuid } from '../random-text';
import { session } from '../session';
import { isOutcomeUnknown, noteDoneBefore, noteUnknownWrite, wasTurnedAway } from './server-error';

export const KEY_HEADER = 'x-idempotency-key';

/** How long after a lost response the same request counts as a repeated one. */
export const RETRY_WINDOW_MS = 10 * 60_000;

/** A request whose response was lost. */
interface Lost {
  key: string;
  /** When the response was lost, by the phone's clock: `performance.now()` stops while the phone sleeps. */
  lostAt: number;
  /** The error that the user was shown. */
  error: unknown;
  /** The request is a move in a game. It isn't forgotten when another request succeeds, as others are. */
  isMove: boolean;
}

/** By the fingerprint of the request: its user, method, path and body. */
const unanswered = new Map<string, Lost>();

function forget(isOutdated: (lost: Lost) => boolean): void {
  for (const [fingerprint, lost] of unanswered) if (isOutdated(lost)) unanswered.delete(fingerprint);
}

/** Call it with the request's error when the form closes: the same request from the next form is a new one. */
export const forgetLost = (error: unknown): void => forget((lost) => lost.error === error);

const LONGEST_TEXT = 10_000;

/** Files are sent inside the body. A thousand characters are enough to tell them apart. */
const shortened = (_name: string, value: unknown): unknown =>
  typeof value === 'string' && value.length > LONGEST_TEXT
    ? Array.from({ length: 1_000 }, (_, i) => value[Math.floor((i * value.length) / 1_000)]).join('') +
      value.length
    : value;

export interface Write {
  method: string;
  path: string;
  body?: unknown;
  /** Given by `doOnce`, which recovers lost answers itself (`deeds.ts`). False: it may safely arrive twice. */
  key?: string | false;
  /** Every press counts as a new request, as it sets a state. The default for all methods but POST. */
  isAlwaysNew?: boolean;
  /** The turn of a game. All presses in one turn are the same move, whatever the body says. */
  turn?: unknown;
}

/**
 * Sends a write. If the last response to it was lost, it gets the same key again. Any other write that
 * succeeds in between makes it a new one: to ban, unban and ban again are two bans.
 */
export async function writeOnce<Answer>(
  { method, path, body, key, turn, isAlwaysNew = method !== 'POST' }: Write,
  send: (key?: string) => Promise<Answer>,
): Promise<Answer> {
  if (key !== undefined) return send(key || undefined);
  const fingerprint = `${session.userId()} ${method} ${path} ${JSON.stringify(turn ?? body, shortened)}`;
  const startedAt = Date.now();
  const lost = unanswered.get(fingerprint);
  unanswered.delete(fingerprint);
  const isRepeated = !!lost && startedAt - lost.lostAt < RETRY_WINDOW_MS;
  const sentKey = isRepeated && !isAlwaysNew ? lost.key : randomUuid();
  try {
    const answer = await send(sentKey);
    if (!isRepeated) forget(({ lostAt, isMove }) => lostAt <= startedAt - (isMove ? RETRY_WINDOW_MS : 0));
    return answer;
  } catch (error) {
    const isUnknown = isOutcomeUnknown(error);
    if (isUnknown) noteUnknownWrite(error);
    if (isUnknown || (isRepeated && wasTurnedAway(error)))
      unanswered.set(fingerprint, { key: sentKey, lostAt: Date.now(), error, isMove: !!turn });
    else if (isRepeated) noteDoneBefore(error, method);
    throw error;
  }
}
