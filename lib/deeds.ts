// What costs money, takes a place or ends something, on networks that lose answers. Every write is done once (`once.ts`);
// these also find out by themselves how they ended, where that can do no harm, before anybody is told.
import { useInAppToastStore } from './alert';
import { postOnce } from './api-methods';
import { t } from './i18n/i18n';
import { MEMORY_MS, type Question, Unanswered } from './once';
import { onNetworkChange } from './platform/network';
import { queryClient } from './query-client';
import { isOpenQuestion, noteDoneBefore } from './server-error';
import { session } from './session';
import { sleep } from './sleep';

interface Deed<Answer> {
  /** Everything that makes it this one, and no other: "gift r1 rose ravi 10". */
  name: string;
  /** Sends the request. */
  ask: (key: string) => Promise<Answer>;
  /**
   * Reads whether it was done: what stands for its answer, nothing if it was not. Only then it is asked for again.
   * `since` is when it was first asked for, by the server's clock; `key` is what it was asked with.
   */
  look?: (since: number, key: string) => Promise<Answer | undefined>;
  /**
   * It is asked for again before anybody looks, because that can't do it twice: there is only one to be had, or the
   * backend is known to honour its key (gifts, bets, merchants' transfers).
   */
  mayRepeat?: boolean;
  /**
   * What a notice calls it ("Royal Crown for Ravi"). With it nobody has to press again after the last try was lost: once
   * the line is back it is found out how it ended, and told.
   */
  called?: string;
  /** Gets the answer that was found out so late, to show more of it than that. */
  onFound?: (answer: Answer) => void;
}

/** The clocks of the phone and the server agree no better than this. */
const CLOCKS_MS = 1_000;

/** Whether a record of the server is from then, or newer: for a `look`. */
export const isSince = (at: string | number | undefined | null, since: number): boolean =>
  new Date(at ?? 0).getTime() >= since - CLOCKS_MS;

const PAUSES_MS = [1_000, 2_000, 4_000];
/** Somebody waits for the answer. */
const PATIENCE_MS = 20_000;

const unanswered = new Unanswered();

/**
 * Does something once, however many answers are lost. Rejects with the refusal, or with an open question
 * (`isOpenQuestion`) when nobody could find out: the same deed asked for again is then still the same.
 */
export async function doOnce<Answer>(deed: Deed<Answer>): Promise<Answer> {
  const { name, ask, look, mayRepeat } = deed;
  const user = session.userId();
  const question = `${user} ${name}`;
  const asked = unanswered.take(question);
  const startedAt = Date.now();
  // Who may not look now has not been told that it wasn't done.
  const lookFirst = () =>
    look?.(asked.since, asked.key).catch((error: unknown) => {
      throw new Error('The truth could not be read', { cause: error });
    });
  const lookLast = () => look?.(asked.since, asked.key).catch(() => undefined);
  let isOpen = asked.isAgain;
  for (let attempt = 0; ; attempt += 1) {
    try {
      const done = isOpen && !mayRepeat ? await lookFirst() : undefined;
      return done ?? (await ask(asked.key));
    } catch (error) {
      if (!isOpenQuestion(error)) {
        // "You are at a table already" may be told of the very table that was asked for.
        const done = isOpen ? await lookLast() : undefined;
        if (done !== undefined) return done;
        if (isOpen && !look) noteDoneBefore(error);
        throw error;
      }
      isOpen = true;
      const pause = look || mayRepeat ? PAUSES_MS[attempt] : undefined;
      if (pause === undefined || Date.now() - startedAt + pause > PATIENCE_MS) {
        const done = mayRepeat ? await lookLast() : undefined;
        if (done !== undefined) return done;
        unanswered.lose(question, asked, error);
        if (deed.called && (look || mayRepeat)) void settle(deed, question, asked);
        throw error;
      }
      await onlineOrAfter(pause);
      // The next user of the phone would do it in their own name.
      if (session.userId() !== user) throw error;
    }
  }
}

/** Finds out how a deed ended whose user was told that nobody knows, unless they ask again or see it before. */
async function settle<Answer>(
  { ask, look, called = '', onFound }: Deed<Answer>,
  question: string,
  asked: Question,
): Promise<void> {
  const user = session.userId();
  const isOpen = () => session.userId() === user && unanswered.isLost(question, asked);
  const until = Date.now() + MEMORY_MS;
  for (let pause = 2_000; isOpen() && Date.now() < until; pause *= 2) {
    await onlineOrAfter(Math.min(pause, LONGEST_PAUSE_MS));
    if (!isOpen()) return;
    let isDone: boolean;
    let done: Answer | undefined;
    try {
      done = await (look ? look(asked.since, asked.key) : ask(asked.key));
      isDone = !look || done !== undefined;
    } catch (error) {
      if (look || isOpenQuestion(error)) continue;
      isDone = false;
    }
    if (!isOpen()) return;
    unanswered.forget(question);
    if (isDone) onFound?.(done as Answer);
    const body = t(isDone ? 'errors:wentThrough' : 'errors:notDone');
    useInAppToastStore.getState().showToast({ type: 'general', title: called, body });
    // Whatever is on the screen may show it.
    await queryClient.invalidateQueries();
    return;
  }
}

/** Takes a reward that is there to be claimed once: a second time can't hurt. */
export const claimOnce = <Answer = void>(path: string, body?: unknown) =>
  doOnce({
    name: `${path} ${JSON.stringify(body)}`,
    ask: (key) => postOnce<Answer>(key, path, body),
    mayRepeat: true,
  });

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
