// Whatever changes something is done once, and nobody has to think of it: every such request carries a key, and what was
// never answered is asked for again with the same one. Nothing is repeated here, so that a backend without keys is no worse off.
import { randomUuid } from './random-text';
import { serverNow } from './server-clock';
import { isOpenQuestion, noteDoneBefore, noteOpenDeed } from './server-error';
import { session } from './session';

export const KEY_HEADER = 'x-idempotency-key';

/** The same so much later is meant as another one. */
export const MEMORY_MS = 10 * 60_000;

export interface Question {
  key: string;
  /** When it was first asked, by the server's clock. */
  since: number;
  isAgain: boolean;
}

interface Lost {
  asked: Question;
  lostAt: number;
  /** Whether the user has seen since how it ended. */
  isSeen: () => boolean;
}

/**
 * Questions that got no answer, as they were first asked. A press means the same deed again only as long as its user
 * doesn't know how the first one ended.
 */
export class Unanswered {
  private readonly questions = new Map<string, Lost>();

  /** How to ask it. It is forgotten until it is lost again. */
  take(question: string): Question {
    const lost = this.questions.get(question);
    this.questions.delete(question);
    return lost && Date.now() - lost.lostAt < MEMORY_MS && !lost.isSeen()
      ? { ...lost.asked, isAgain: true }
      : { key: randomUuid(), since: serverNow(), isAgain: false };
  }

  /** The answer is lost; `error` is what the user is told by. */
  lose(question: string, asked: Question, error: unknown): void {
    const lost: Lost = { asked, lostAt: Date.now(), isSeen: () => false };
    this.questions.set(question, lost);
    noteOpenDeed(error, (isSeen) => {
      lost.isSeen = isSeen;
    });
  }

  /** Whether it is still open: nobody has asked again, nor seen its end. */
  isLost(question: string, asked: Question): boolean {
    const lost = this.questions.get(question);
    return lost?.asked === asked && !lost.isSeen();
  }

  forget(question: string): void {
    this.questions.delete(question);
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
  if (key === false) return send();
  const question = key ?? `${session.userId()} ${method} ${path} ${JSON.stringify(body, shortened)}`;
  const startedAt = Date.now();
  const asked = unanswered.take(question);
  try {
    const answer = await send(key ?? (isAnew ? randomUuid() : asked.key));
    if (!asked.isAgain) unanswered.forgetUntil(startedAt);
    return answer;
  } catch (error) {
    if (isOpenQuestion(error)) unanswered.lose(question, asked, error);
    // A deed that has its own key finds out by itself how it ended (`deeds.ts`).
    else if (asked.isAgain && !key) noteDoneBefore(error);
    throw error;
  }
}
