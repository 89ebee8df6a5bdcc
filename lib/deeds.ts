// What costs money, takes a place or ends something, on networks that lose answers. A lost answer says nothing about the
// deed: it is asked for once more with the same key, or its truth is read, before anybody is told how it ended.
import { showAppAlert } from './alert';
import { postOnce } from './api-methods';
import { t } from './i18n/i18n';
import { onNetworkChange } from './platform/network';
import { randomText } from './random-text';
import { failureText, isOpenQuestion } from './server-error';
import { session } from './session';
import { sleep } from './sleep';

interface Deed<Answer> {
  /** Everything that makes it this one, and no other: "gift r1 rose ravi 10". */
  name: string;
  /** Sends the request. The server does what carries the same key only once. */
  ask: (key: string) => Promise<Answer>;
  /**
   * Reads whether it was done: what stands for its answer, nothing if it was not. With it the deed is only asked for
   * again when it was not done, so that it also serves for calls whose keys a server may not know.
   */
  look?: () => Promise<Answer | undefined>;
}

const PAUSES_MS = [1_000, 2_000, 4_000];
/** Somebody waits for the answer. */
const PATIENCE_MS = 20_000;
/** The same deed so much later is meant as another one. */
const MEMORY_MS = 10 * 60_000;

/** Deeds that nobody knows the end of, with the key of their first try. */
const unanswered = new Map<string, { key: string; at: number }>();

function keyOf(question: string): { key: string; isAgain: boolean } {
  const before = unanswered.get(question);
  unanswered.delete(question);
  const isAgain = before !== undefined && Date.now() - before.at < MEMORY_MS;
  return { key: isAgain ? before.key : `${Date.now().toString(36)}-${randomText(10)}`, isAgain };
}

/**
 * Does something once, however many answers are lost. Rejects with the refusal, or with an open question
 * (`isOpenQuestion`) when nobody could find out: the same deed asked for again is then still the same.
 */
export async function doOnce<Answer>({ name, ask, look }: Deed<Answer>): Promise<Answer> {
  const user = session.userId();
  const question = `${user} ${name}`;
  const { key, isAgain } = keyOf(question);
  const startedAt = Date.now();
  // Who may not look now has not been told that it wasn't done.
  const lookAgain = () =>
    look?.().catch((error: unknown) => {
      throw new Error('The truth could not be read', { cause: error });
    });
  let isOpen = isAgain;
  for (let attempt = 0; ; attempt += 1) {
    try {
      const done = isOpen ? await lookAgain() : undefined;
      return done ?? (await ask(key));
    } catch (error) {
      if (!isOpenQuestion(error)) {
        // "You are at a table already" may be told of the very table that was asked for.
        const done = isOpen ? await look?.().catch(() => undefined) : undefined;
        if (done !== undefined) return done;
        throw error;
      }
      isOpen = true;
      const pause = PAUSES_MS[attempt];
      if (pause === undefined || Date.now() - startedAt + pause > PATIENCE_MS) {
        unanswered.set(question, { key, at: Date.now() });
        throw error;
      }
      await onlineOrAfter(pause);
      // The next user of the phone would do it in their own name.
      if (session.userId() !== user) throw error;
    }
  }
}

/** The deed that is one POST, named by what it sends. */
export const postDeed = <Answer = void>(path: string, body?: unknown, timeoutMs?: number) =>
  doOnce({
    name: `${path} ${JSON.stringify(body)}`,
    ask: (key) => postOnce<Answer>(key, path, body, timeoutMs),
  });

/** How a deed ended, for people. Of an open question nobody says that it failed. */
export const outcomeText = (error: unknown, otherwise?: string): string =>
  isOpenQuestion(error) ? t('errors:unknownOutcome') : failureText(error, otherwise);

/** The same with a title, which doesn't speak of a failure either. */
export const outcomeOf = (error: unknown, title: string, otherwise?: string) => ({
  title: isOpenQuestion(error) ? t('errors:noAnswerYet') : title,
  message: outcomeText(error, otherwise),
});

export function showOutcome(error: unknown, failed: string, otherwise?: string): void {
  const { title, message } = outcomeOf(error, failed, otherwise);
  showAppAlert(title, message);
}

/** Waits so long, or until the phone is online again. */
export function onlineOrAfter(ms: number, signal?: AbortSignal): Promise<void> {
  return new Promise((resolve) => {
    const finish = () => {
      clearTimeout(timer);
      stop();
      signal?.removeEventListener('abort', finish);
      resolve();
    };
    const timer = setTimeout(finish, ms);
    const stop = onNetworkChange(({ isConnected }) => {
      if (isConnected) finish();
    });
    signal?.addEventListener('abort', finish);
  });
}

const LONGEST_PAUSE_MS = 30_000;
/** How long something new waits for what ends. */
const FAREWELLS_MS = 5_000;

const untold = new Map<string, { controller: AbortController; told: Promise<void> }>();

/**
 * Tells the server that something is over (a room left, a table, a date) until it was heard, also after the screen is
 * gone. A refusal was heard: there is nothing left to end. `name` says what ends; `stopTelling` takes it back.
 */
export function tellUntilHeard(name: string, tell: (signal: AbortSignal) => Promise<unknown>): Promise<void> {
  const running = untold.get(name);
  if (running) return running.told;
  const controller = new AbortController();
  const { signal } = controller;
  const user = session.userId();
  const run = async () => {
    for (let pause = 1_000; !signal.aborted && session.userId() === user; pause *= 2) {
      try {
        await tell(signal);
        return;
      } catch (error) {
        if (!isOpenQuestion(error)) return;
      }
      await onlineOrAfter(Math.min(pause, LONGEST_PAUSE_MS), signal);
    }
  };
  const told = run().finally(() => {
    if (untold.get(name)?.controller === controller) untold.delete(name);
  });
  untold.set(name, { controller, told });
  return told;
}

/** Who comes back to what they had left must not be put out by an old farewell. */
export function stopTelling(name: string): void {
  untold.get(name)?.controller.abort();
  untold.delete(name);
}

/** When all that is over has been told: before the next table or date is asked for. Without a network that request itself tells. */
export const whenAllTold = async (): Promise<void> => {
  await Promise.race([Promise.all([...untold.values()].map(({ told }) => told)), sleep(FAREWELLS_MS)]);
};
