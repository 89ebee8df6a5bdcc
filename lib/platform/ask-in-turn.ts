import { sleep } from '../time/sleep';
import { currentAppState } from './app-state';

const CHECK_MS = 3_000;

/**
 * Android never answers a dialog that it closed itself. The next question must not wait for that. The application isn't
 * active while a dialog is open. As the first timer may fire just before the answer, there are two.
 */
async function noAnswer(): Promise<never> {
  for (let checks = 0; checks < 2; checks = currentAppState() === 'active' ? checks + 1 : 0)
    await sleep(CHECK_MS);
  throw new Error('Android did not answer a request for a permission');
}

let lastAnswer: Promise<unknown> = Promise.resolve();

/**
 * Requests permissions one after another. If another request is made while Android's dialog is open, React Native forgets
 * at least one of the two, and its promise never settles.
 */
export function askInTurn<Answer>(request: () => Promise<Answer>): Promise<Answer> {
  const answer = lastAnswer.then(() => Promise.race([request(), noAnswer()]));
  lastAnswer = answer.catch(() => {});
  return answer;
}
