// Whatever changes something is done once, and nobody has to think of it: every such request carries a key, and what was
// never answered is asked for again with the same one. Nothing is repeated here, so that a backend without keys is no worse off.
import { randomUuid } from './random-text';
import { serverNow } from './server-clock';
import { isOpenQuestion, noteOpenDeed } from './server-error';
import { session } from './session';

export const KEY_HEADER = 'x-idempotency-key';

/** The same so much later is meant as another one. */
const MEMORY_MS = 10 * 60_000;

interface Question {
  key: string;
  /** When it was first asked, by the server's clock. */
  since: number;
  isAgain: boolean;
}

/** Questions that got no answer, as they were first asked. */
export class Unanswered {
  private readonly questions = new Map<string, { asked: Question; lostAt: number }>();

  /** How to ask it. It is forgotten until it is kept again. */
  take(question: string): Question {
    const { asked, lostAt = 0 } = this.questions.get(question) ?? {};
    this.questions.delete(question);
    return asked && Date.now() - lostAt < MEMORY_MS
      ? { ...asked, isAgain: true }
      : { key: randomUuid(), since: serverNow(), isAgain: false };
  }

  keep(question: string, asked: Question): void {
    this.questions.set(question, { asked, lostAt: Date.now() });
  }

  forgetUntil(moment: number): void {
    for (const [question, { lostAt }] of this.questions)
      if (lostAt <= moment) this.questions.delete(question);
  }
}

const unanswered = new Unanswered();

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
  /** Of a deed that has its own; false for what may come twice. */
  key?: string | false;
}

/**
 * Sends with the key of the first try. Once something new was done, the same is meant anew: who bans, unbans and bans
 * again means both.
 */
export async function writeOnce<Answer>(
  { method, path, body, key }: Write,
  send: (key?: string) => Promise<Answer>,
): Promise<Answer> {
  if (key === false) return send();
  const question = key ?? `${session.userId()} ${method} ${path} ${JSON.stringify(body, shortened)}`;
  const startedAt = Date.now();
  const asked = unanswered.take(question);
  try {
    const answer = await send(key ?? asked.key);
    if (!asked.isAgain) unanswered.forgetUntil(startedAt);
    return answer;
  } catch (error) {
    if (isOpenQuestion(error)) {
      unanswered.keep(question, asked);
      noteOpenDeed(error);
    }
    throw error;
  }
}
