/*
 * Drives a `SpySession` with events from the shared bus and with mocked requests, and checks the
 * view that results. `begin` opens a session whose first request gets the chosen answer; `offline`
 * lets it fail, so that the events alone shape the state. The hook after each test closes the
 * session, which would otherwise go on listening to the bus.
 */
import { spyGetStateApi, spyVoteApi } from '@/features/minigames/api';
import { useDialogStore } from '@/lib/alert';
import { ApiError } from '@/lib/api/error';
import { emitTableGameEvent } from '@/lib/event-buses';
import type { SpyState } from '@/shared/wire/party-games';
import { SpySession } from './spy-session';

jest.mock('@/features/minigames/api', () => ({ spyGetStateApi: jest.fn(), spyVoteApi: jest.fn() }));

/**
 * A `matchId` in the payload replaces the default, which lets a test send events of another match.
 */
const tell = (type: string, payload: object) => emitTableGameEvent(type, { matchId: 'm1', ...payload });
const stateOf = (change: Partial<SpyState>): SpyState => ({ seq: 1, status: 'vote', round: 1, ...change });

let end = () => {};
function begin(answer: Promise<SpyState>) {
  // Has to be set before `open`, which requests the state at once.
  jest.mocked(spyGetStateApi).mockReturnValue(answer);
  const session = new SpySession('m1', 'me');
  end = session.open();
  return session;
}
const offline = () => begin(Promise.reject(new Error('offline')));
afterEach(() => end());

test('keeps a role that arrives before the first state, also when a state without it follows', async () => {
  const session = offline();
  // There is no state to patch yet, so the session must hold the role until one arrives.
  tell('SPY_ROLE', { role: 'spy', word: 'Tea' });
  tell('SPY_MATCH_STATE', { state: stateOf({ status: 'reveal' }) });
  tell('SPY_MATCH_STATE', { state: stateOf({ seq: 2, status: 'describe' }) });
  expect(session.getView().state).toMatchObject({ status: 'describe', myRole: 'spy', myWord: 'Tea' });
});

test('ignores states that are older than the current one', async () => {
  let answer = (_: SpyState) => {};
  const session = begin(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  tell('SPY_MATCH_STATE', { state: stateOf({ seq: 5, round: 2 }) });
  tell('SPY_MATCH_STATE', { state: stateOf({ seq: 4, round: 1 }) });
  tell('SPY_MATCH_STATE', { matchId: 'other', state: stateOf({ seq: 9, round: 4 }) });
  // Sequence number 3 is behind the 5 already shown, so neither the round nor the vote in this
  // answer may be taken over.
  answer(stateOf({ seq: 3, round: 1, myVote: 'ravi' }));
  await Promise.resolve();
  await Promise.resolve();
  expect(session.getView()).toMatchObject({ state: { round: 2 }, myVote: null });
});

test("resets the user's vote for the next round and for a revote", async () => {
  jest.mocked(spyVoteApi).mockResolvedValue(undefined);
  const session = offline();
  tell('SPY_MATCH_STATE', { state: stateOf({}) });
  // The index gives the sequence numbers 2 and 3. The first step changes only `isRevote`, the
  // second only the round, so each reset is tested by itself.
  for (const [seq, next] of [{ isRevote: true }, { isRevote: true, round: 2 }].entries()) {
    await session.vote('ravi');
    // Sending the current state again is not a new vote, so the choice must survive it.
    tell('SPY_MATCH_STATE', { state: session.getView().state! });
    expect(session.getView().myVote).toBe('ravi');
    tell('SPY_MATCH_STATE', { state: stateOf({ seq: seq + 2, ...next }) });
    expect(session.getView().myVote).toBeNull();
  }
});

test('lets the user vote again after a refused vote', async () => {
  jest.mocked(spyVoteApi).mockRejectedValue(new ApiError('The vote is over', 409));
  const session = offline();
  tell('SPY_MATCH_STATE', { state: stateOf({}) });
  await session.vote('ravi');
  expect(session.getView().myVote).toBeNull();
  expect(useDialogStore.getState().currentDialog).toMatchObject({
    title: 'Vote',
    message: 'The vote is over',
  });
});

test('loads the state again if the first request fails, or if the event that ends a phase is missing', async () => {
  jest.useFakeTimers();
  const session = offline();
  // The deadline is at 10 seconds. At 9 the session must still show the old vote, although the
  // server has finished; by 15 it must have asked again.
  const deadlineAt = Date.now() + 10_000;
  jest.mocked(spyGetStateApi).mockResolvedValue(stateOf({ deadlineAt }));
  await jest.advanceTimersByTimeAsync(1_000);
  jest.mocked(spyGetStateApi).mockResolvedValue(stateOf({ seq: 8, status: 'finished' }));
  await jest.advanceTimersByTimeAsync(8_000);
  expect(session.getView().state?.status).toBe('vote');
  await jest.advanceTimersByTimeAsync(6_000);
  expect(session.getView().state?.status).toBe('finished');
  // A finished match has no deadline, so no timer may be left.
  expect(jest.getTimerCount()).toBe(0);
  jest.useRealTimers();
});
