// Whatever changes something is done once, and nobody has to think of it: every such request carries a key, and what was
// never answered is asked for again with the same one. Nothing is repeated here, so that a backend without keys is no worse off.
import { randomUuid } from '../random-text';
import { session } from '../session';
import { isOpenQuestion, noteDoneBefore, noteOpenDeed, wasTurnedAway } from './server-error';

export const KEY_HEADER = 'x-idempotency-key';

/** The same so much later is meant as another one. */
export const MEMORY_MS = 10 * 60_000;

interface Lost {
  key: string;
  lostAt: number;
  /** What its user was told by. */
  error: unknown;
}

/** Questions that got no answer. */
const unanswered = new Map<string, Lost>();

function forget(isOver: (lost: Lost) => boolean): void {
  for (const [question, lost] of unanswered) if (isOver(lost)) unanswered.delete(question);
}

/** The form in which it was pressed is gone: the same in another one is meant anew. */
export const forgetLost = (error: unknown): void => forget((lost) => lost.error === error);

const LONGEST_TEXT = 10_000;

/** Files travel inside the body: a thousand letters tell them apart, and hold no megabytes. */
const shortened = (_name: string, value: unknown): unknown =>
  typeof value === 'string' && value.length > LONGEST_TEXT
    ? Array.from({ length: 1_000 }, (_, i) => value[Math.floor((i * value.length) / 1_000)]).join('') +
      value.length
    : value;

export interface Write {
  method: string;
  path: string;
  body?: unknown;
  /** Of a deed that has its own, and finds out by itself how it ended (`deeds.ts`); false for what may come twice. */
  key?: string | false;
  /** Each press is meant: a second time can't hurt. So it is with whatever sets a state, all but POST. */
  isAnew?: boolean;
}

/**
 * Sends with the key of the first try. Once something new was done, the same is meant anew: who bans, unbans and bans
 * again means both.
 */
export async function writeOnce<Answer>(
  { method, path, body, key, isAnew = method !== 'POST' }: Write,
  send: (key?: string) => Promise<Answer>,
): Promise<Answer> {
  if (key !== undefined) return send(key || undefined);
  const question = `${session.userId()} ${method} ${path} ${JSON.stringify(body, shortened)}`;
  const startedAt = Date.now();
  const lost = unanswered.get(question);
  unanswered.delete(question);
  const isAgain = !!lost && startedAt - lost.lostAt < MEMORY_MS;
  const asked = isAgain && !isAnew ? lost.key : randomUuid();
  try {
    const answer = await send(asked);
    if (!isAgain) forget(({ lostAt }) => lostAt <= startedAt);
    return answer;
  } catch (error) {
    const isOpen = isOpenQuestion(error);
    if (isOpen) noteOpenDeed(error);
    if (isOpen || (isAgain && wasTurnedAway(error)))
      unanswered.set(question, { key: asked, lostAt: Date.now(), error });
    else if (isAgain) noteDoneBefore(error, method);
    throw error;
  }
}
